import {Log} from '@/foundation/core/log';

/** A configured prefix goes before these names, so events travel as texts. */
export enum GTMEvent {
  LoginAfterRegistrationSuccessful = 'LoginAfterRegistrationSuccessful',
  Navigation = 'Navigation',
  SelectPackage = 'SelectPackage',
  Payment = 'Payment',
  PaymentSuccessful = 'PaymentSuccessful',
  RegistrationComplete = 'RegistrationComplete',
  RegistrationFailed = 'RegistrationFailed',
}

type TagEvent = Record<string, unknown>;

/** Read by the tag's script, also what was pushed before the script had arrived. */
let dataLayer: TagEvent[] | undefined;

/** Loads the tag once; without an id, or outside of a browser, there is none. */
export const initializeGoogleTagManager = (tagId: string): void => {
  if (!tagId || dataLayer || typeof document === 'undefined') return;
  dataLayer = [{'gtm.start': Date.now(), event: 'gtm.js'}];
  Object.assign(globalThis, {dataLayer});
  const script = document.createElement('script');
  script.async = true;
  script.src = `https://www.googletagmanager.com/gtm.js?id=${encodeURIComponent(tagId)}`;
  document.head.append(script);
};

/** Never fails; does nothing without a tag. */
export const sendGTMEvent = (name: string, payload: TagEvent = {}): void => {
  try {
    dataLayer?.push({...payload, event: name});
  } catch (error) {
    Log.warn('TagManager', 'sendGTMEvent failed', error);
  }
};
