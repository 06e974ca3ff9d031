import { action, observableRef } from 'mobx';

/** What the user enters in the form for reporting a problem. */
export abstract class ReportDraft {
  @observableRef accessor description = '';
  /** The user also wants to write an e-mail to the support. */
  @observableRef accessor isEmail = true;

  readonly setDescription = action((text: string): void => {
    this.description = text;
  });

  readonly setIsEmail = action((isEmail: boolean): void => {
    this.isEmail = isEmail;
  });

  @action reset(): void {
    this.description = '';
    this.isEmail = true;
  }
}
