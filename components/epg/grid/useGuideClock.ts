import {invalidInterval, useIsScreenFocused, useNowDate} from '@/foundation/hooks';

/** The present, renewed twice a minute while the screen is in front. */
export const useGuideClock = (): Date =>
  useNowDate(useIsScreenFocused().isScreenBlurred ? invalidInterval : 30);
