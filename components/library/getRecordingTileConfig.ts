/*
 * Turns a recording into the title and info line of its tile. A series shows its season and its
 * counts; other recordings show episode number, rating, status with date, and duration. Both
 * branches list their parts in display order and leave it to join to drop what is missing. The
 * settings come from mw at each call, so mw must be set up by then.
 */
import type {TFunction} from 'i18next';
import {IconType} from '@/components/kit/icons';
import {joinMediaInfoSections, type TileConfig} from '@/components/kit/tiles';
import {DateUtils} from '@/foundation/core/dates';
import {formatDuration} from '@/foundation/dates';
import {isSeriesRecording, isSingleRecording} from '@/foundation/domain';
import {
  getEpisodeAndSeasonNumber,
  getEpisodeTitle,
  getMediaName,
  getRatingToDisplay,
  getRecordingStatusLabel,
} from '@/foundation/media';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {mw} from '@/mw/mw';

/**
 * A count of zero in front of && yields 0 itself, and a missing field yields undefined, so the
 * parts are not just strings.
 */
type Part = string | number | false | null | undefined;

/**
 * Keeps non-empty strings only, so that no separator is spent on an absent part.
 */
const join = (parts: Part[]) =>
  joinMediaInfoSections(parts.flatMap(part => (part && typeof part === 'string' ? [part] : [])));

export function getRecordingTileConfig(
  recording: RecordingObject,
  t: TFunction,
  isFolderTile = false,
): TileConfig {
  const {event, series, seasonsCount, episodesCount, duration} = recording;
  const {showEpisodeTitleInsteadOfSeriesTitle, hideEpisodeMetadata, dateFormat} = mw.configuration;
  const name = getMediaName(recording, {showEpisodeTitle: showEpisodeTitleInsteadOfSeriesTitle});
  // With the annotation TypeScript does not narrow the recording by this flag, so it keeps its
  // declared type below the branch.
  const isSeries: boolean = isSeriesRecording(recording);
  if (isSeries) {
    return {
      title: name,
      infoSection: join([
        series?.seasonNumber && t('common.seasonNumberFull', {seasonNumber: series.seasonNumber}),
        seasonsCount && t('common.seasonsAmount', {count: seasonsCount}),
        episodesCount && t('common.episodesAmount', {count: episodesCount}),
      ]),
      customPlaceholderIcon: IconType.PlaceholderTV,
      hideProgress: true,
    };
  }
  // A folder tile prefers the title of the episode and falls back to the common name when there is
  // none.
  return {
    title: (isFolderTile && getEpisodeTitle(recording)) || name,
    infoSection: join([
      !hideEpisodeMetadata &&
        getEpisodeAndSeasonNumber(recording, {padLength: 2, separator: '', showFullText: false}),
      getRatingToDisplay(recording),
      event &&
        `${getRecordingStatusLabel(recording, t)} ${DateUtils.formatDate(event.start, dateFormat)}`.trim(),
      isSingleRecording(recording) && duration && formatDuration(duration),
    ]),
    hideProgress: true,
  };
}
