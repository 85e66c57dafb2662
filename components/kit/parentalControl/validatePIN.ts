import {Error, ErrorType} from '@/foundation/core/errors';

/** Throws unless the PIN may be a new one. */
export function validatePIN(pin: string): void {
  if (!/^[0-9]{4}$/.test(pin)) throw new Error(ErrorType.ProfilePINTooShort);
}
