import {Error, ErrorType} from '@/foundation/core/errors';

export const emailChangeTexts = 'settings.personalData.emailChange';

export class InvalidChangeEmailCode extends globalThis.Error {}
export class InvalidEmail extends globalThis.Error {}

const emailPattern = /^[\w.!#$%&'*+/=?^`{|}~-]+@[a-zA-Z\d-]+(?:\.[a-zA-Z\d-]+)*$/;

export function checkEmail(email: string): void {
  if (!emailPattern.test(email)) throw new InvalidEmail('Email is not valid');
}

/** The back office gives no reason for most refusals of a code. */
export const isCodeRefused = (failure: unknown): boolean =>
  failure instanceof InvalidChangeEmailCode ||
  (failure instanceof Error &&
    [ErrorType.VerificationCodeInvalid, ErrorType.UnknownError].includes(failure.type));
