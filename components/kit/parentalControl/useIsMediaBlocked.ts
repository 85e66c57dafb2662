/*
 * Combines two answers of the parental control context into one, where missing media and kinds
 * that are not checked count as free.
 */
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {useParentalControl} from './useParentalControl';

/** Whether parental control hides the item now. */
export const useIsMediaBlocked = (media: MediaObject | undefined): boolean => {
  const {shouldBeCheckedForPC, isMediaBlocked} = useParentalControl();
  return media !== undefined && shouldBeCheckedForPC(media) && isMediaBlocked(media);
};
