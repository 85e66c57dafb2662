/*
 * Builds the one-line summary of an item from its kind, its metadata and the configuration.
 * `getMetadataLabels` picks the facts and drops the blank ones; the component joins them and, for
 * a live event, adds the country's flag and the language.
 */
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {
  EmojiFlagText,
  getEventTimeInfo,
  getLiveEventLabels,
  joinMediaInfoSections,
} from '@/components/kit/tiles';
import {formatGenres} from '@/foundation/core/functions';
import {formatDatePrefixOrDate, formatDuration} from '@/foundation/dates';
import {isEvent, isLiveEvent, isSeries, isTitle, type Metadata} from '@/foundation/domain';
import {useRtl} from '@/foundation/hooks';
import {getEpisodeAndSeasonNumber, getMediaSubtypes} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

const stylesUpdater = new StylesUpdater(({newMediaDetails}) =>
  createStyles({line: {color: newMediaDetails.label, marginTop: dimensions.margins.medium}}),
);

/** The facts of an item for one line; of a live event those before its country's flag. */
function getMetadataLabels(media: MediaObject, metadata: Metadata, isRtl: boolean): string[] {
  // Affects episodes only. An event then keeps its time and date, and a title just its duration.
  const isHidden = !!getMediaSubtypes(media).episode && mw.configuration.hideEpisodeMetadata;
  const number = getEpisodeAndSeasonNumber(media, {showFullText: false, separator: '', padLength: 2});
  // Zero stands for unknown here: the result is false, which the filter at the end removes.
  const duration = metadata.duration > 0 && formatDuration(metadata.duration);
  const year = metadata.productionYear > 0 && String(metadata.productionYear);
  const genres = formatGenres(metadata.genres);

  // The kinds are tested in order and the first match decides. A live event yields labels only
  // while it is not on now.
  const getParts = () => {
    if (isEvent(media)) {
      const when = [
        getEventTimeInfo(media, isRtl),
        formatDatePrefixOrDate(media.start, mw.configuration.dateFormat),
      ];
      return isHidden ? when : [...when, number, genres];
    }
    if (isTitle(media)) return isHidden ? [duration] : [number, year, duration, genres];
    if (isSeries(media)) return [year, genres];
    return isLiveEvent(media) && !media.isNow ? getLiveEventLabels(media).mainLabels : [];
  };
  // Drops false, undefined and empty strings. A title with no number, year 1999, duration 0 and
  // genre "Drama" gives ["1999", "Drama"], so no separator is left around a gap.
  return getParts().flatMap(part => part || []);
}

export function MetadataLabels({media, metadata}: {media: MediaObject; metadata: Metadata}) {
  const styles = useStyles(stylesUpdater);
  // `useRtl` runs before the early return, as a hook must.
  const labels = getMetadataLabels(media, metadata, useRtl());
  // Without labels the flag and the language are left out too, so a live event that is on now has
  // no line at all.
  if (labels.length === 0) return null;
  // Only a live event brings these; for the rest the defaults turn both into empty strings, and
  // the text ends after the labels.
  const {country = '', language = ''} = isLiveEvent(media) ? media : {};
  return (
    <ZelvoText numberOfLines={1} textType={TextType.LabelSmall} style={styles.line} testID="metadata">
      {joinMediaInfoSections(labels, 1, country ? 'after' : 'none')}
      {country !== '' && <EmojiFlagText countryCode={country} textType={TextType.LabelSmall} />}
      {language !== '' && joinMediaInfoSections([language], 1, 'before')}
    </ZelvoText>
  );
}
