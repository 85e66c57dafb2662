import {PinState} from './PinState';
import type {Profile} from './Profile';

/** The first one of a profile. It protects what is asked for it, but not the profile itself. */
export async function createPin(profile: Profile, pin: string): Promise<void> {
  await profile.setPin(pin);
  await profile.setPinState(PinState.ProfilePinNotRequired);
}
