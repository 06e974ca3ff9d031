import { action, observableRef } from 'mobx';

export const DELETE_REASONS = ['interest', 'price', 'expectations', 'other'] as const;
export type DeleteReason = (typeof DELETE_REASONS)[number];

/** The reason that a user gives for deleting their account. */
export class DeleteUserModel {
  @observableRef accessor reason: DeleteReason = 'other';

  readonly setReason = action((reason: DeleteReason): void => {
    this.reason = reason;
  });
}
