/*
 * Gathers short facts about a media and passes them to MetadataView as one row: content first,
 * then time, then the day until which it is available. The two helpers leave false or undefined in
 * place of a fact that is absent, and the filter on isTruthy removes these before dots are drawn.
 * Without media or metadata the row has no items, but the children are still rendered.
 */
import type {TFunction} from 'i18next';
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {TextType, useTextStyle} from '@/components/kit/text';
import {EmojiFlagText} from '@/components/kit/tiles/info/EmojiFlagText';
import {eventDateString, getEventTimeInfo, getLiveEventLabels} from '@/components/kit/tiles/info/eventDates';
import {formatGenres} from '@/foundation/core/functions/collections';
import {isTruthy} from '@/foundation/core/functions/values';
import {formatDuration} from '@/foundation/dates';
import {isEvent, isLiveEvent} from '@/foundation/domain/guards';
import type {Metadata} from '@/foundation/domain/metadata';
import {useRtl} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media/subtypes';
import {getEpisodeAndSeasonNumber} from '@/foundation/media/texts';
import {isBigScreen} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {MetadataView, type MetadataItem, type MetadataViewProps} from './MetadataView';

/**
 * The texts, the flag and the measured line height share this type. Changing it in one place only
 * would make the clipped row on big screens too high or too low.
 */
const textType = isBigScreen ? TextType.Callout : TextType.CalloutSmall;

type Item = MetadataItem | false | undefined;

function getContentItems(media: MediaObject, {genres, productionYear}: Metadata): Item[] {
  // The setting drops the whole group for episodes, rating, genres and year included, and not just
  // the episode number. The time items stay.
  if (getMediaSubtypes(media).episode && mw.configuration.hideEpisodeMetadata) return [];
  return [
    media.pcRatings[0]?.value,
    getEpisodeAndSeasonNumber(media, {padLength: 2, separator: '', showFullText: false}),
    formatGenres(genres),
    productionYear > 0 && String(productionYear),
  ];
}

/**
 * The kind of media picks one set of facts. Events give their start date and time info; anything
 * that is neither an event nor a live event gives its duration, or nothing if that is 0. A live
 * event gives its labels only while it is not on now.
 */
function getTimeItems(media: MediaObject, {duration}: Metadata, t: TFunction, isRtl: boolean): Item[] {
  if (isEvent(media)) return [eventDateString(media.start, t), getEventTimeInfo(media, isRtl)];
  if (!isLiveEvent(media)) return [duration > 0 && formatDuration(duration)];
  if (media.isNow) return [];
  // The flag is an element, which MetadataView places without its own text style, so it is given
  // the text type directly.
  const {mainLabels, country, language} = getLiveEventLabels(media);
  return [
    ...mainLabels,
    country && <EmojiFlagText key="flag" countryCode={country} textType={textType} />,
    language,
  ];
}

interface Props extends Pick<MetadataViewProps, 'style' | 'textStyle' | 'children'> {
  media: MediaObject | null | undefined;
  metadata: Metadata | null | undefined;
  /**
   * Shown as a day without a time, in the time zone of the device.
   */
  availableUntil?: Date | undefined;
  /** Any change of it has the media read again. */
  updateTrigger?: unknown;
}

/** The line below a title: rating, episode, genres, year and time. */
export const BottomMetadataView = memo(function BottomMetadataView({
  media,
  metadata,
  availableUntil,
  style,
  textStyle,
  children,
}: Props) {
  const {t} = useTranslation();
  const isRtl = useRtl();
  // Big screens fix the row to the height of one line and hide the overflow, so items that wrap
  // disappear instead of pushing down what lies below.
  const {lineHeight} = useTextStyle(textType);
  const items =
    media && metadata
      ? [
          ...getContentItems(media, metadata),
          ...getTimeItems(media, metadata, t, isRtl),
          availableUntil?.toDateString(),
        ]
      : [];

  return (
    <MetadataView
      items={items.filter(isTruthy)}
      textType={textType}
      textStyle={textStyle}
      style={[isBigScreen && {height: lineHeight, overflow: 'hidden'}, style]}
    >
      {children}
    </MetadataView>
  );
});
BottomMetadataView.displayName = 'BottomMetadataView';
