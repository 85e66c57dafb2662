/*
 * Gives every caller the same parental control object. Unless the control is disabled, a channel
 * counts as blocked whatever it says itself, and other media answer through isBlocked().
 */
import {isChannel, isDownload, isEvent, isTitle} from '@/foundation/domain';
import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';

// PORT
const control = {
  shouldBeCheckedForPC: (media: MediaObject) =>
    isDownload(media) || isEvent(media) || isTitle(media) || isChannel(media),
  isMediaBlocked: (media: MediaObject) => !isPCDisabled() && (isChannel(media) || media.isBlocked()),
  unlockedMedia: [] as readonly unknown[],
};
export const useParentalControl = () => control;
