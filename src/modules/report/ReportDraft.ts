import { action, observableRef } from 'mobx';

/** What the user writes in the form about a problem. */
export abstract class ReportDraft {
  @observableRef accessor description = '';
  /** An e-mail to the support is to follow. */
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
