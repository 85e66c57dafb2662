/*
 * Builds and updates the record that describes a profile before it exists, and sends it off at the
 * end. startConfiguration fills it from the configured defaults, withPin and withProtection return
 * changed copies that keep pin and pinState in step, and createProfile turns the record into an
 * add request and a wizard result.
 */
import type {WizardStepResult} from '@/components/wizard/WizardStep';
import {Error} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {PinProtectionLevel} from '@/mw/customer/PinProtectionLevel';
import {PinState} from '@/mw/customer/PinState';
import {mw} from '@/mw/mw';
import type {ParentalControlValues} from '../profileEdit/parentalControl/ParentalControlValues';

/** A profile that is yet to be created. */
export interface ProfileConfiguration extends ParentalControlValues {
  name: string;
  pin: string;
  pinState: PinState;
  uiLanguage: string;
  audioLanguage: string;
  subtitleLanguage: string;
}

export function startConfiguration(): ProfileConfiguration {
  const {configuration} = mw;
  const pin = configuration.defaultProfilePin ?? '';
  // A missing default PIN counts as not set only at the Profile protection level; at any other
  // level an empty PIN starts as not required.
  const lacksPin = !pin && configuration.pinProtectionLevel === PinProtectionLevel.Profile;
  return {
    name: '',
    pin,
    pinState: lacksPin ? PinState.ProfilePinNotSet : PinState.ProfilePinNotRequired,
    uiLanguage: configuration.defaultUILanguage,
    audioLanguage: configuration.defaultAudioLanguage,
    subtitleLanguage: configuration.defaultSubtitlesLanguage,
  };
}

export function withPin(record: ProfileConfiguration, pin: string): ProfileConfiguration {
  // Setting a first PIN does not switch protection on: NotSet becomes NotRequired, while Required
  // survives a change of PIN. An emptied PIN always leads back to NotSet.
  const stateWithPin =
    record.pinState === PinState.ProfilePinNotSet ? PinState.ProfilePinNotRequired : record.pinState;
  return {...record, pin, pinState: pin ? stateWithPin : PinState.ProfilePinNotSet};
}

export const withProtection = (record: ProfileConfiguration, isProtected: boolean): ProfileConfiguration =>
  record.pin
    ? {...record, pinState: isProtected ? PinState.ProfilePinRequired : PinState.ProfilePinNotRequired}
    : record;

export async function createProfile(record: ProfileConfiguration, pin: string): Promise<WizardStepResult> {
  // The year is taken out so that an undefined or 0 value is left out of the request altogether,
  // since spreading a falsy value adds no key.
  const {yearOfBirth, ...rest} = record;
  try {
    const {error} = await mw.customer.addProfile({...rest, ...(yearOfBirth && {yearOfBirth})}, pin);
    if (!error) return {ok: true};
    const message = i18n.t('settings.errors.profileCreationError');
    return {ok: false, moveForward: true, error: new Error(error.type, message, error.code)};
  } catch (error) {
    // A thrown error is handed on as it is and without moveForward, unlike an error that
    // addProfile returns.
    return {ok: false, error};
  }
}
