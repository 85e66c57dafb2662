export enum UnlockModalRejectionReason {
  /** The user has closed the modal. */
  Cancel = 0,
  /** Refused before anything was asked. */
  Error = 1,
}

/** Why no PIN came. */
export class UnlockModalRejection extends globalThis.Error {
  constructor(
    readonly reason: UnlockModalRejectionReason,
    readonly error?: globalThis.Error,
  ) {
    super(error?.message ?? 'The PIN entry was closed');
  }
}

export const isUnlockCancelled = (failure: unknown): boolean =>
  failure instanceof UnlockModalRejection && failure.reason === UnlockModalRejectionReason.Cancel;
