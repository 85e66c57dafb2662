import {useBackPressCapture} from '@/foundation/hooks';

/** Offers Back to the handler as long as the caller exists, whatever the focus; the newest handler is asked first. */
export const useZelvoBackCapture = (handler: () => boolean | null | undefined): void =>
  useBackPressCapture(handler);
