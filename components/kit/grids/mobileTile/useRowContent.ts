/*
 * Gathers all that a phone row shows for one media item, so the row itself only has to draw it.
 * The item's kind decides nearly every field: channels, series, reels and live events each switch
 * some of them off. Both info sections are worked out on every render, because hooks may not stand
 * behind a condition, and the returned object then picks what applies. The state of the live event
 * feeds the picture, the icons and the extra line alike.
 */
import {useMemo} from 'react';
import {
  getEventStart,
  MediaTileType,
  prepareEventIcons,
  prepareMediaIcons,
  useMediaInfoSection,
  type InfoSection,
} from '@/components/kit/tiles';
import {
  isChannel,
  isEvent,
  isLiveEvent,
  isLiveSportEvent,
  isReel,
  isSeries,
  PictureMode,
  pictureFilters,
  PictureType,
} from '@/foundation/domain';
import {useLiveEventUpdater} from '@/foundation/hooks';
import {getMediaName, getMediaSubtypes} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {logoSize, posterSize} from './mobileTileSizes';

export enum MobileMediaTileType {
  Default = 0,
  Episode = 1,
}

interface Options {
  media: MediaObject;
  tileType: MobileMediaTileType;
  showEpisodeTitle: boolean | undefined;
  isBlocked: boolean;
  maxTags: number | undefined;
  extraData: unknown;
}

/** A third line has room only where nothing stands below. */
const getTitleLines = (media: MediaObject, hasSubtitle: boolean): number => {
  if (isLiveEvent(media)) return 1;
  // A film without subtitle gets 3 lines, the same film with one gets 2; a live event has returned
  // with 1 before.
  return isEvent(media) || isChannel(media) || hasSubtitle ? 2 : 3;
};

/** What a row tells of its item. */
export const useRowContent = (options: Options) => {
  const {media, tileType, showEpisodeTitle = false, isBlocked, maxTags, extraData} = options;
  const {event} = getMediaSubtypes(media);
  const isDefault = tileType === MobileMediaTileType.Default;
  const liveEvent = useLiveEventUpdater(media);
  const infoSection = useMediaInfoSection({
    media,
    tileType: isDefault ? MediaTileType.Default : MediaTileType.Episode,
    showEventStart: false,
  });
  const liveEventLine = useMediaInfoSection({
    media,
    tileType: MediaTileType.Default,
    showLiveEventStart: liveEvent.isInactive,
  });

  const poster = useMemo(() => {
    const uri = isChannel(media)
      ? mw.catalog.getPictureUrl(media, PictureType.Logo, logoSize.width, logoSize.height, PictureMode.FIT)
      : mw.catalog.getPictureUrl(
          media,
          PictureType.Tile,
          posterSize.width,
          posterSize.height,
          PictureMode.FIT,
          [...(liveEvent.pictureFilter ?? []), pictureFilters.fillBlur],
        );
    // An empty address becomes undefined, so the row never gets a source without an address. The
    // memo keeps the same object between renders while its inputs stay.
    return uri ? {uri} : undefined;
  }, [media, liveEvent.pictureFilter]);

  // Read on each render and listed below, so that the icons follow when an event starts or ends
  // although the event object is the same.
  const isNow = event?.isNow ?? false;
  const mediaIcons = useMemo(
    () =>
      event
        ? prepareEventIcons(event, {isBlocked, maxTags})
        : prepareMediaIcons(media, {maxTags, isActiveLiveEvent: liveEvent.isActive}),
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- the rest decides on what the item answers
    [media, event, isNow, media.isOnWatchList, extraData, isBlocked, maxTags, liveEvent.isActive],
  );

  const subtitle: InfoSection = isChannel(media) || isSeries(media) ? '' : infoSection;
  const startTime = isDefault && event && !isChannel(media) ? getEventStart(event) : '';
  // Channels and reels are never playable here. Anything else is when it runs now, when the item
  // itself allows it, or when its event is over and was recorded.
  return {
    event: isChannel(media) ? undefined : event,
    poster,
    title: isChannel(media) ? media.name : getMediaName(media, {showEpisodeTitle}),
    titleLines: getTitleLines(media, subtitle.length > 0),
    subtitle,
    startTime,
    // A match tells when and where in its subtitle.
    liveEventLine: liveEvent.isInactive && !isLiveSportEvent(media) ? liveEventLine : '',
    mediaIcons,
    isPlayable:
      !isChannel(media) &&
      !isReel(media) &&
      (isNow || media.isPlayAllowed() || Boolean(event?.isRecorded && event.isPast)),
    isFinished: Boolean(liveEvent.isFinished),
  };
};
