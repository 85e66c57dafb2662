import type {Stripe as StripeKit} from '@stripe/stripe-js';
import {fetchCode} from '../restart/fetchCode';
import type * as adyenLibrary from './adyenLibrary';

export type AdyenKit = typeof adyenLibrary;

declare global {
  interface Window {
    AdyenWeb?: AdyenKit;
  }
}

/** Whether this build has the payment providers' own forms. */
export const hasPaymentKits: boolean = true;

/** The main entry of the package would fetch the provider's script as soon as it is imported. */
export async function loadStripeKit(publishableKey: string): Promise<StripeKit | null> {
  const {loadStripe} = await fetchCode(() => import('@stripe/stripe-js/pure'));
  return loadStripe(publishableKey);
}

/** The page may have brought a kit along. */
export const loadAdyenKit = async (): Promise<AdyenKit | null> =>
  window.AdyenWeb ?? (await fetchCode(() => import('./adyenLibrary')));
