import {PinState} from './PinState';

/** Whether the profile has a PIN of its own. */
export const isPinSet = (state: PinState = PinState.ProfilePinNotSet): boolean =>
  state !== PinState.ProfilePinNotSet && state !== PinState.DefaultPin;
