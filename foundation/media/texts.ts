/*
 * Builds the texts shown for media: names, episode numbers, ratings, subtitles, metadata lines and
 * recording labels. Several functions first let `getMediaSubtypes` find the title and episode, so
 * an event or a single recording reads like the title it carries. Where there is nothing to show,
 * the result is undefined or an empty string, as the return type tells. Episode numbers are
 * translated by the shared `i18n`, the recording label by the translator passed in.
 */
import type {TFunction} from 'i18next';
import {formatGenres} from '@/foundation/core/functions';
import {formatDuration} from '@/foundation/dates';
import {isChannel, isSeries, RecordingStatus, type Credits, type Metadata} from '@/foundation/domain';
import {i18n} from '@/i18n';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {getMediaSubtypes, isSeriesEpisode, type Maybe} from './subtypes';

/** The series' name comes before the episode's unless the caller asks for the episode's. */
export function getMediaName(media: MediaObject, {showEpisodeTitle = false} = {}): string {
  const {title, episode} = getMediaSubtypes(media);
  if (title && episode) {
    // For the series 'Harbour' and the episode 'Storm' the default gives 'Harbour' and
    // `showEpisodeTitle` gives 'Storm'. If the preferred one is empty, the other steps in before
    // the title's own name.
    const [first, second] = showEpisodeTitle
      ? [episode.title, episode.seriesName]
      : [episode.seriesName, episode.title];
    return first || second || title.name || media.name;
  }
  if (title) return title.name || media.name;
  // A channel shows its long name first here; `prepareChannelData` prefers the short one.
  return (isChannel(media) && media.longName) || media.name;
}

export const getEpisodeTitle = (media: Maybe<MediaObject>): string | undefined =>
  getMediaSubtypes(media).episode?.title;

/**
 * Falls back to the item's own name and never to the series' name, unlike `getMediaName`.
 */
export const getMediaDisplayName = (media: MediaObject): string => getEpisodeTitle(media) || media.name;

export const getSeriesName = (media: Maybe<MediaObject>): string | undefined =>
  isSeries(media) ? media.name : getMediaSubtypes(media).episode?.seriesName;

interface EpisodeNumberOptions {
  /**
   * The least number of digits: with 2, 5 becomes '05' and 120 stays as it is.
   */
  padLength?: number;
  separator?: string;
  showFullText?: boolean;
  showSeason?: boolean;
  showEpisode?: boolean;
}

/** "Season 1, Episode 2" or, short and padded, "S01E02"; zero and unknown numbers are left out. */
export function getEpisodeAndSeasonNumber(
  media: Maybe<MediaObject>,
  {
    padLength = 0,
    separator = ', ',
    showFullText = true,
    showSeason = true,
    showEpisode = true,
  }: EpisodeNumberOptions = {},
): string | undefined {
  // The configuration switch overrules the options: no number is given while it is on.
  if (!media || mw.configuration.hideEpisodeMetadata) return undefined;
  const {episode} = getMediaSubtypes(media);
  if (!episode) return undefined;
  const pad = (number: number) => String(number).padStart(padLength, '0');
  const parts: string[] = [];
  // Season 0 with episode 7 yields the episode part alone, and no separator, since that only
  // stands between two parts.
  if (showSeason && episode.seasonNumber > 0) {
    const key = showFullText ? 'common.seasonNumberFull' : 'common.seasonNumber';
    parts.push(i18n.t(key, {seasonNumber: pad(episode.seasonNumber)}));
  }
  if (showEpisode && episode.number > 0) {
    const key = showFullText ? 'common.episodeNumberFull' : 'common.episodeNumber';
    parts.push(i18n.t(key, {episodeNumber: pad(episode.number)}));
  }
  // With no parts the join gives an empty string, which becomes undefined so that callers have one
  // value for "nothing".
  return parts.join(separator) || undefined;
}

/** The item's first rating, for a profile that has parental control on. */
export const getRatingToDisplay = (
  media: MediaObject,
  profile: Maybe<Profile> = mw.customer.currentProfile,
): string | undefined => (profile?.isPCEnabled && media.pcRatings[0]?.value) || undefined;

/** Rating, then number and title of an episode, or what the sport or the genres are. */
export function getEpisodeSubtitle(event: EventObject): string {
  const {title} = event;
  const isEpisode = isSeriesEpisode(title);
  // Drops the whole subtitle, rating included, but for series episodes only; other events go on.
  if (isEpisode && mw.configuration.hideEpisodeMetadata) return '';
  const code = getEpisodeAndSeasonNumber(event, {separator: '', showFullText: false, padLength: 2});
  const {sportsInfo, genres} = title.metadata;
  // The episode's title is used only along with a code. With both numbers zero there is no code,
  // and the sport or the genres are shown even though the episode has a title.
  const subject =
    isEpisode && title.episode.title && code
      ? [code, title.episode.title]
      : sportsInfo
        ? [sportsInfo]
        : genres.map(({name}) => name);
  // The rating may be undefined and a name empty; filtering before the join avoids stray commas.
  // No rating with 'Drama' and 'Crime' gives 'Drama, Crime'.
  return [getRatingToDisplay(event), ...subject].filter(Boolean).join(', ');
}

/** The texts of a metadata line in the order of the given kinds; kinds without a text are left out. */
export function getMetadataItems(
  kinds: readonly string[],
  _translate: TFunction,
  metadata: Metadata,
  media?: Maybe<MediaObject>,
): string[] {
  const {genres, productionYear, duration} = metadata;
  // Functions rather than values, so that only the kinds asked for are computed.
  const texts: Partial<Record<string, () => string | undefined | false>> = {
    // Shows the first rating whatever the profile says, while `ratings` needs parental control to
    // be on.
    ratingsValue: () => media?.pcRatings[0]?.value,
    ratings: () => (media ? getRatingToDisplay(media) : undefined),
    episodeInfo: () => getEpisodeAndSeasonNumber(media, {showSeason: false}),
    genres: () => genres.length > 0 && formatGenres(genres),
    productionYear: () => productionYear > 0 && String(productionYear),
    duration: () => duration > 0 && formatDuration(duration),
  };
  // `Object.hasOwn` keeps a kind such as 'toString' from reaching a method inherited from
  // `Object.prototype`. The empty array makes `flatMap` drop false, undefined and empty texts, so
  // the result holds no gaps.
  return kinds.flatMap(kind => (Object.hasOwn(texts, kind) && texts[kind]?.()) || []);
}

export const getProductionYear = ({metadata: {productionYear}}: TitleObject): string | undefined =>
  productionYear > 0 ? String(productionYear) : undefined;

export const getSportTeamsInfo = (media: Maybe<MediaObject>): string | undefined =>
  getMediaSubtypes(media).title?.metadata.sportsInfo;

/**
 * The trim removes the space left by an empty name: '' and 'Lee' give 'Lee'.
 */
export const getCreditsFullName = ({firstName, lastName}: Credits): string =>
  `${firstName} ${lastName}`.trim();

const statusLabels: Partial<Record<RecordingStatus, string>> = {
  [RecordingStatus.Recorded]: 'recordings.statusLabels.recorded',
  [RecordingStatus.Scheduled]: 'recordings.statusLabels.scheduled',
  [RecordingStatus.Failed]: 'recordings.statusLabels.failed',
  [RecordingStatus.Recording]: 'recordings.statusLabels.recording',
};

export function getRecordingStatusLabel({status}: RecordingObject, t: TFunction): string {
  // A status without an entry in the table is treated like no status: the label is empty and `t`
  // is not called.
  const label = status === undefined ? undefined : statusLabels[status];
  return label ? t(label) : '';
}
