/*
 * Maps a few settings routes to checks that run anew on each question, against the profile that is
 * current then; a route without a rule needs no PIN.
 */
import {AppRoutes} from '@/foundation/ui/routes';
import {isPinSet} from '@/mw/customer/isPinSet';
import {mw} from '@/mw/mw';

/**
 * No current profile counts as having a PIN here, whereas `hasParentalControl` answers false in
 * that case.
 */
const hasOwnPin = () => {
  const profile = mw.customer.currentProfile;
  return !profile || isPinSet(profile.pinState);
};
const hasParentalControl = () => mw.customer.currentProfile?.isPCEnabled === true;

const rules: Partial<Record<string, () => boolean>> = {
  [AppRoutes.SettingsParentalControl]: () => true,
  [AppRoutes.SettingsPin]: hasOwnPin,
  [AppRoutes.SettingsSubscriptions]: hasParentalControl,
  [AppRoutes.PaymentMethods]: hasParentalControl,
};

/** Whether opening that settings route asks for the profile's PIN. */
export const isPinProtected = (route: string): boolean => rules[route]?.() ?? false;
