import {showSystemToast} from '@/platform/systemToast';

export enum ToasterDuration {
  LONG = 0,
  SHORT = 1,
}

/** Short notices of the system, on Android. */
export class Toaster {
  show(text: string, duration: ToasterDuration): void {
    showSystemToast(text, duration === ToasterDuration.LONG ? 'long' : 'short');
  }
}

export const toaster = new Toaster();
