import {useParentalControl} from '@/components/kit/parentalControl/useParentalControl';
import type {MediaObject} from '@/mw/model/media/MediaObject';

export function useIsBlocked(media: MediaObject | undefined): boolean {
  const {shouldBeCheckedForPC, isMediaBlocked} = useParentalControl();
  return media !== undefined && shouldBeCheckedForPC(media) && isMediaBlocked(media);
}
