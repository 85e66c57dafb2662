/*
 * Works out which tags and icons an event in the guide carries. Each candidate is offered to a
 * MediaIconsPicker together with a condition, and the picker's `picked` result is handed back. The
 * recording icon comes either from the flags of the event or from the status cached in `mw.pvr`,
 * as the configuration decides.
 */
import {IconType} from '@/components/kit/icons/IconType';
import {RecordingStatus} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {MediaIconsPicker, type MediaIcons, type MediaIconsOptions} from './mediaIcons';
import {Tags} from './Tags';

/** The icon that tells what becomes of the event's recording. */
function getRecordingIcon(event: EventObject): IconType | undefined {
  // Without kept states the flags of the event and its place in time decide, so this branch has no
  // icon for a failed recording.
  if (!mw.configuration.keepStatesOfRecordings) {
    if (!event.isRecorded) return undefined;
    if (event.isNow) return IconType.RecordingDot;
    return event.isPast ? IconType.CompletedRecordDot : IconType.ScheduledRecordDot;
  }
  // An event without cached data gives undefined here and ends in the default case, with no icon.
  switch (mw.pvr.getCachedData(event.id)?.status) {
    case RecordingStatus.Scheduled:
      // The status may still be Scheduled after the event has begun; being on now then counts as
      // recording.
      return event.isNow ? IconType.RecordingDot : IconType.ScheduledRecordDot;
    case RecordingStatus.Recording:
      return IconType.RecordingDot;
    case RecordingStatus.Recorded:
      return IconType.CompletedRecordDot;
    case RecordingStatus.Failed:
      return IconType.FailedRecording;
    default:
      return undefined;
  }
}

const recordingIcons = [
  IconType.ScheduledRecordDot,
  IconType.RecordingDot,
  IconType.CompletedRecordDot,
  IconType.FailedRecording,
];

/** The tags and icons of a programme in the guide. */
export function prepareEventIcons(event: EventObject, options: MediaIconsOptions = {}): MediaIcons {
  const {isBlocked, isEventLive} = options;
  // An explicit false from the caller wins over the event's own state, which `||` would not allow.
  const isOn = () => isEventLive ?? event.isNow;
  const picker = new MediaIconsPicker(options)
    .tag(Tags.purchasablePpv, () => event.isPPV && !event.isEntitled)
    .tag(Tags.purchasedPpv, () => event.isPPV && event.isEntitled)
    .tag(event.isLiveBroadcast ? Tags.liveBroadcastNow : Tags.now, isOn)
    .tag(Tags.liveBroadcastFuture, () => event.isFuture && event.isLiveBroadcast)
    .tag(Tags.new, () => event.isFirstShowing)
    .icon(IconType.ParentalControl, () => isBlocked)
    .icon(IconType.Check, () => event.isOnWatchList);
  // The four conditions exclude each other, because getRecordingIcon returns one icon or none.
  for (const icon of recordingIcons) picker.icon(icon, () => getRecordingIcon(event) === icon);
  return picker.icon(IconType.Restart, () => event.hasTstv).picked;
}
