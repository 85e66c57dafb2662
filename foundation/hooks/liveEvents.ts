import {isLiveEvent, LiveEventNotification, pictureFilters} from '@/foundation/domain';
import {useComparedMemo, useForceUpdate} from './identity';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {useEventListener} from './useEventListener';

const inactiveFilter = [pictureFilters.grayscale];

type LiveEventProps = {
  isActive?: boolean;
  isInactive?: boolean;
  isNow?: boolean;
  isFinished?: boolean;
  pictureFilter?: typeof inactiveFilter;
};

/** The status of a live event, shown in grey while it is not active; nothing for other media. */
export const getLiveEventProps = (media: MediaObject | null | undefined): LiveEventProps => {
  if (!isLiveEvent(media)) return {};
  const isActive = media.getIsActive();
  return {
    isActive,
    isInactive: media.getIsInactive(),
    isNow: media.isNow,
    isFinished: media.isPast,
    ...(!isActive && {pictureFilter: inactiveFilter}),
  };
};

/** The same, kept current while the event is on the screen. */
export const useLiveEventUpdater = (media: MediaObject | null | undefined): LiveEventProps => {
  const {forceUpdateState, forceUpdate} = useForceUpdate();
  const notifier = isLiveEvent(media) ? media.liveStatusNotifier : undefined;
  useEventListener(LiveEventNotification.LiveStatusUpdate, forceUpdate, notifier);
  return useComparedMemo(() => getLiveEventProps(media), [media, forceUpdateState]);
};
