/*
 * Narrows media objects, playables and unknown values to the kind a caller needs. The basic media
 * guards come from one factory that compares `getType()` with a `MediaType`, and the finer ones
 * add a check on a field. Media classes are imported as types only, so the checks work without
 * loading those classes at run time.
 */
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {ContentObject} from '@/mw/model/media/ContentObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {ReelObject} from '@/mw/model/media/ReelObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {SportEventObject} from '@/mw/model/media/SportEventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {ConsentType} from './consents';
import type {CtaRange} from './cta';
import {MediaType, PlayableType} from './mediaKinds';
import {RecordingType} from './recordings';

type Maybe<T> = T | null | undefined;

/**
 * For null or undefined the optional call gives undefined, which equals no kind, so the guard
 * answers false. The compiler cannot tell whether `T` belongs to `kind`; each pairing below must
 * be kept right by hand.
 */
const ofKind =
  <T extends MediaObject>(kind: MediaType) =>
  (media: Maybe<MediaObject>): media is T =>
    media?.getType() === kind;

export const isChannel = ofKind<ChannelObject>(MediaType.Channel);
export const isEvent = ofKind<EventObject>(MediaType.Event);
export const isLiveEvent = ofKind<LiveEventObject>(MediaType.LiveEvent);
export const isSportEvent = ofKind<SportEventObject>(MediaType.Sport);
export const isTitle = ofKind<TitleObject>(MediaType.Title);
export const isSeries = ofKind<SeriesObject>(MediaType.Series);
/**
 * Seasons and series share a class but not a `MediaType`, so a series is refused here and a season
 * is refused by `isSeries`.
 */
export const isSeason = ofKind<SeriesObject>(MediaType.Season);
export const isReel = ofKind<ReelObject>(MediaType.Reel);
export const isRecording = ofKind<RecordingObject>(MediaType.Recording);

/**
 * A radio channel is still a channel: it fails here but passes `isChannel`.
 */
export const isTvChannel = (media: Maybe<MediaObject>): media is ChannelObject =>
  isChannel(media) && !media.isRadio;

export const isVirtualChannel = (media: Maybe<MediaObject>): media is ChannelObject =>
  isChannel(media) && media.isVirtual;

/**
 * Checks the live event and the event inside it, so callers can read sport fields without a second
 * test.
 */
export const isLiveSportEvent = (
  media: Maybe<MediaObject>,
): media is LiveEventObject & {event: SportEventObject} => isLiveEvent(media) && isSportEvent(media.event);

/**
 * The narrowed type rules out a missing `episode`, which is why the field is tested along with the
 * kind.
 */
export const isEpisode = (
  media: Maybe<MediaObject>,
): media is TitleObject & {episode: NonNullable<TitleObject['episode']>} => isTitle(media) && !!media.episode;

/**
 * A single recording whose event is missing fails, so that callers may read `event` unchecked. It
 * then passes neither this guard nor the one for series.
 */
export const isSingleRecording = (
  media: Maybe<MediaObject>,
): media is RecordingObject & {event: EventObject} =>
  isRecording(media) && media.recordingType === RecordingType.Single && !!media.event;

/**
 * Asks for another recording type than the guard above, so a recording passes at most one of the
 * two.
 */
export const isSeriesRecording = (
  media: Maybe<MediaObject>,
): media is RecordingObject & {series: SeriesObject} =>
  isRecording(media) && media.recordingType === RecordingType.Series && !!media.series;

/** Also takes plain records, which are no downloads. */
export const isDownload = (value: unknown): value is DownloadObject =>
  typeof value === 'object' &&
  value !== null &&
  'getType' in value &&
  typeof value.getType === 'function' &&
  value.getType() === MediaType.Download;

/**
 * Goes by the playable type, which is a separate scale from `MediaType`; a channel answers false.
 */
export const isContent = (playable: Maybe<Playable>): playable is ContentObject =>
  playable?.getPlayableType() === PlayableType.Content;

/**
 * Compares with undefined and null instead of testing truthiness, so that 0 passes. `T` must be an
 * object because `in` throws on primitives.
 */
export const isOrder = <T extends object>(record: T): record is T & {id: string | number} =>
  'id' in record && record.id !== undefined && record.id !== null;

/**
 * Searches the enum's values and not its member names: `MANDATORY` passes, `Mandatory` does not.
 */
export const isConsentType = (value: unknown): value is ConsentType =>
  Object.values<unknown>(ConsentType).includes(value);

/**
 * Both ranges must exist before their times are read. The items are not compared, so different
 * items shown at equal times count as the same range.
 */
export const isTheSameCtaRange = (a: Maybe<CtaRange>, b: Maybe<CtaRange>): boolean =>
  !!a && !!b && a.displayStartTime === b.displayStartTime && a.displayEndTime === b.displayEndTime;
