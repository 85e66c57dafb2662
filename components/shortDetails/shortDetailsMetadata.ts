/*
 * Builds the lines of text that describe a title, episode, event, channel, recording or live
 * event, all in one shape that a view can draw without knowing the kind. The builders are plain
 * functions of their arguments, apart from the configuration in mw, the platform flag and the
 * translations. Most of the event builders share one info line of rating, episode code, duration
 * and genres, which shrinks to the duration when episode metadata are hidden. The builder for
 * recordings goes through the one for the guide and replaces its title.
 */
import type {TFunction} from 'i18next';
import {getEventStart, getEventTimeInfo} from '@/components/kit/tiles/info/eventDates';
import {joinMediaInfoSections} from '@/components/kit/tiles/info/joinMediaInfoSections';
import {formatGenres} from '@/foundation/core/functions';
import {formatDuration} from '@/foundation/dates';
import {isSingleRecording} from '@/foundation/domain';
import {
  getEpisodeAndSeasonNumber,
  getMediaName,
  getRatingToDisplay,
  getShortestSynopsis,
  getSportTeamsInfo,
  isSeriesEpisode,
} from '@/foundation/media';
import {isMobile} from '@/foundation/platform';
import {i18n, PostProcessors} from '@/i18n';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

/**
 * The title alone is sure to be there. A view has to cope with each other line missing, and with a
 * heading that is an empty list.
 */
export interface ShortDetailsMetadata {
  /** Side by side above the title. */
  heading?: readonly string[] | undefined;
  title: string;
  sportTeamsSubtitle?: string | undefined;
  subtitle?: string | undefined;
  description?: string | undefined;
  /** By parental control: the description is not shown. */
  isBlocked?: boolean | undefined;
}

/**
 * The caller hands this rule in. It is asked for guide events and single recordings, and its
 * answer only sets a flag: the description is still filled in.
 */
type IsBlocked = (event: EventObject) => boolean;

/**
 * The parts are padded to two digits and joined without a separator: season 2, number 5 gives
 * S02E05 when the season is shown.
 */
const getEpisodeCode = (title: TitleObject, showSeason: boolean) =>
  getEpisodeAndSeasonNumber(title, {padLength: 2, separator: '', showFullText: false, showSeason});

/**
 * Drops false, undefined and also empty strings, so no separator is left beside a missing part:
 * ['S02E05', false, ''] becomes ['S02E05'].
 */
const present = (parts: (string | false | undefined)[]) => parts.flatMap(part => part || []);

function getInfoLine(title: TitleObject, showSeason: boolean): string {
  // The setting touches episodes only. A title without an episode keeps its rating and genres even
  // when the setting is on.
  const isShown = !(title.episode && mw.configuration.hideEpisodeMetadata);
  // Only the first content counts. A title with no contents, or with a duration of 0, gets no
  // duration in its line.
  const duration = title.contents[0]?.duration;
  return joinMediaInfoSections(
    present([
      isShown && getRatingToDisplay(title),
      isShown && getEpisodeCode(title, showSeason),
      duration ? formatDuration(duration) : undefined,
      isShown && formatGenres(title.metadata.genres),
    ]),
  );
}

export const getTitleMetadata = (title: TitleObject): ShortDetailsMetadata => ({
  title: title.name,
  subtitle: getInfoLine(title, false),
  description: getShortestSynopsis(title.metadata),
});

export function getEpisodeMetadata(title: TitleObject): ShortDetailsMetadata {
  const {name, metadata} = title;
  // Past this check the episode can be read. Any other title is described by its name alone,
  // without a description.
  if (!isSeriesEpisode(title)) return {title: name};
  const {episode} = title;
  const common = {title: episode.title || name, description: metadata.shortSynopsis};
  // The title and description of the episode stay, while the line with series and season and the
  // one with code and genres are left out.
  if (mw.configuration.hideEpisodeMetadata) return {...common, heading: []};
  return {
    ...common,
    heading: [`${episode.seriesName} - ${i18n.t('common.season')} ${episode.seasonNumber}`],
    subtitle: present([getEpisodeCode(title, true), formatGenres(metadata.genres)]).join(' • '),
  };
}

/**
 * The states are asked in the order past, future, now, and the first that holds decides. An event
 * in none of them has no heading. Only past and future events show their start time.
 */
function getTimingHeading(event: EventObject, t: TFunction): string[] | undefined {
  const word = (key: string) => t(key, {postProcess: PostProcessors.ToUpperCase});
  if (event.isPast) return [`${word('common.previous')} - ${getEventStart(event)}`];
  if (event.isFuture) return [`${word('common.next')} - ${getEventStart(event)}`];
  return event.isNow ? [word('common.now')] : undefined;
}

export const getEventMetadata = (
  event: EventObject,
  t: TFunction,
  landscape = false,
): ShortDetailsMetadata => ({
  heading: isMobile && landscape ? undefined : getTimingHeading(event, t),
  title: event.name,
  sportTeamsSubtitle: isMobile ? getSportTeamsInfo(event) : undefined,
  subtitle: getInfoLine(event.title, true),
  description: event.title.metadata.shortSynopsis,
});

export const getVirtualChannelMetadata = ({name, description}: ChannelObject): ShortDetailsMetadata => ({
  title: name,
  description,
});

export function getEPGMetadata(
  event: EventObject,
  t: TFunction,
  isMediaBlocked: IsBlocked,
  rtl: boolean,
  timeFormat?: string,
  channel?: ChannelObject,
): ShortDetailsMetadata {
  // This comes first because a virtual channel is described in place of its event: neither the
  // times nor the parental control rule are then asked for.
  if (channel?.isVirtual) return getVirtualChannelMetadata(channel);
  const time = getEventTimeInfo(event, rtl, timeFormat);
  // An event that is on now has two heading parts, 'Now | ' and the times; any other has the times
  // alone. The bar belongs to the first part, so a view can set the parts side by side as they
  // are.
  return {
    heading: event.isNow ? [`${t('common.now')} | `, time] : [time],
    title: event.name,
    sportTeamsSubtitle: isMobile ? undefined : getSportTeamsInfo(event),
    subtitle: getInfoLine(event.title, true),
    description: getShortestSynopsis(event.title.metadata),
    isBlocked: isMediaBlocked(event),
  };
}

/**
 * Unlike the guide, this marks neither an event that is on now nor a blocked one, and it has no
 * line for sport teams.
 */
export const getZapperMetadata = (
  event: EventObject,
  rtl: boolean,
  timeFormat?: string,
): ShortDetailsMetadata => ({
  heading: [getEventTimeInfo(event, rtl, timeFormat)],
  title: event.name,
  subtitle: getInfoLine(event.title, true),
  description: event.title.metadata.shortSynopsis,
});

/** Nothing for a series recording. */
export const getRecordingMetadata = (
  recording: RecordingObject,
  t: TFunction,
  isMediaBlocked: IsBlocked,
  rtl: boolean,
): ShortDetailsMetadata | undefined =>
  isSingleRecording(recording)
    ? {...getEPGMetadata(recording.event, t, isMediaBlocked, rtl), title: getMediaName(recording)}
    : undefined;

export const getLiveEventMetadata = ({name, metadata}: LiveEventObject): ShortDetailsMetadata => ({
  title: name,
  description: getShortestSynopsis(metadata),
});
