/*
 * Works out the tags and icons for a media item of whatever kind. The item is first reduced to a
 * single event if it stands for one, and the tags about time and purchase are taken from that
 * event. Live events, the rating and the icons are then judged on the media item itself, and
 * everything goes through one MediaIconsPicker.
 */
import {IconType} from '@/components/kit/icons/IconType';
import {
  isEvent,
  isLiveEvent,
  isRecording,
  isSeries,
  isTitle,
  RecordingType,
  TitleType,
} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {MediaIconsPicker, type MediaIcons, type MediaIconsOptions} from './mediaIcons';
import {Tags} from './Tags';

/** A programme that is shown once is that showing. */
function getOnlyEvent(media: MediaObject): EventObject | undefined {
  if (isEvent(media)) return media;
  // A title with two or more showings yields undefined, since no single showing could speak for
  // it, and so gets no tags about time or purchase.
  return isTitle(media) && media.type === TitleType.EPG && media.events.length === 1
    ? media.events[0]
    : undefined;
}

/** The tags and icons of any media item on a tile. */
export function prepareMediaIcons(media: MediaObject, options: MediaIconsOptions = {}): MediaIcons {
  const picker = new MediaIconsPicker(options);
  const event = getOnlyEvent(media);
  if (event) {
    // An event still to be bought hides its "now" tag: while it runs unentitled, purchasablePpv
    // applies and now does not.
    const isToBuy = event.isPPV && !event.isEntitled;
    const isOn = () => options.isEventLive ?? event.isNow;
    picker
      .tag(event.isLiveBroadcast ? Tags.liveBroadcastNow : Tags.now, () => !isToBuy && isOn())
      .tag(Tags.liveBroadcastFuture, () => event.isFuture && event.isLiveBroadcast)
      .tag(Tags.new, () => event.isFirstShowing)
      .tag(Tags.purchasablePpv, () => isToBuy)
      .tag(Tags.purchasedPpv, () => event.isPPV && event.isEntitled);
  }
  if (isLiveEvent(media)) {
    // The choice lies in the tag itself, so the condition has nothing left to decide.
    picker.tag(options.isActiveLiveEvent ? Tags.liveBroadcastNow : Tags.liveBroadcastFuture, () => true);
  }
  // The first rating alone counts; an empty list or an empty value leaves the tag out.
  const rating = media.pcRatings[0]?.value;
  return picker
    .tag({...Tags.pcRating, customText: rating}, () => Boolean(rating))
    .icon(
      IconType.Series,
      () => isSeries(media) || (isRecording(media) && media.recordingType === RecordingType.Series),
    )
    .icon(IconType.Check, () => media.isOnWatchList)
    .icon(IconType.Restart, () => isEvent(media) && media.hasTstv)
    .icon(IconType.IsDeleteProtected, () => isRecording(media) && media.isDeleteProtected).picked;
}
