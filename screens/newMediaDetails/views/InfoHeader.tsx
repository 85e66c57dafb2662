/*
 * Draws the head of an item: a row with the channel icon, titles and rating, and beneath it the
 * line of metadata labels. Whether the item belongs to a series decides the shape of the titles.
 * With a season label there are two lines, the series name with the season in a pill and the
 * item's own title below; without one there is a single, larger title. The icons move with that
 * choice, so they appear once.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useEpgIcons} from '@/components/epg/shared/useEpgIcons';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType, TileIconsRow} from '@/components/kit/tiles';
import {LiveEventTag} from '@/components/mediadetails/LiveEventTag';
import {ShortDetailsTitle} from '@/components/shortDetails/ShortDetailsTitle';
import {isEvent, isLiveEvent, isSeries, type Metadata} from '@/foundation/domain';
import {
  getEpisodeAndSeasonNumber,
  getMediaDisplayName,
  getMediaName,
  getMediaTitle,
  getSeriesName,
  isSeriesEpisode,
} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {MetadataLabels} from './MetadataLabels';

const {margins, maxRadius, opacity} = dimensions;

/**
 * Only the titles may shrink, as React Native views do not by default. A long title is thus cut
 * short before it can push the channel icon or the rating out of the row.
 */
const stylesUpdater = new StylesUpdater(({newMediaDetails, button, checkbox}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', columnGap: margins.large},
    titles: {flexShrink: 1, alignItems: 'flex-start'},
    line: {maxWidth: '100%'},
    title: {flexShrink: 1, color: newMediaDetails.title},
    pill: {
      paddingHorizontal: margins.medium,
      paddingVertical: margins.xsmall,
      borderRadius: maxRadius,
      backgroundColor: transparent(button.secondary.background.unfocused, opacity.xxxxlow),
    },
    rating: {
      color: newMediaDetails.tag,
      paddingHorizontal: margins.small,
      borderWidth: 2,
      borderColor: checkbox.icon.unfocused,
      borderRadius: 8,
    },
  }),
);

/**
 * Shows the first rating alone, however many there are, and nothing when there is none or its
 * value is empty.
 */
function MetadataTags({media}: {media: MediaObject}) {
  const styles = useStyles(stylesUpdater);
  const rating = media.pcRatings[0]?.value;
  return rating ? (
    <View>
      <ZelvoText textType={TextType.Title3} style={styles.rating}>
        {rating}
      </ZelvoText>
    </View>
  ) : null;
}

interface Props {
  media: MediaObject;
  metadata: Metadata;
  showSeasonTitle?: boolean | undefined;
  /** Of the row with the title. */
  style?: StyleProp<ViewStyle>;
}

/** Channel, titles, rating and facts of an item. */
export function InfoHeader({media, metadata, showSeasonTitle = true, style}: Props) {
  const styles = useStyles(stylesUpdater);
  // Stays undefined for anything but an event; the icons hook is still called then, since hooks
  // may not be skipped.
  const event = isEvent(media) ? media : undefined;
  const icons = useEpgIcons({event});
  // Passing false for `showSeasonTitle` drops the season line and also switches the title from the
  // display name to the plain media name.
  const isOfSeries = showSeasonTitle && (isSeries(media) || isSeriesEpisode(getMediaTitle(media)));
  // May be empty even for a series. The season line is then left out and the icons return to the
  // title, yet the title still uses the display name, because that depends on `isOfSeries`.
  const season = isOfSeries ? getEpisodeAndSeasonNumber(media, {showEpisode: false}) : undefined;

  return (
    <>
      <View style={[styles.row, style]}>
        {event?.channelId && !mw.configuration.oneChannelUIEnabled ? (
          <ChannelIcon
            isSelected
            channelId={event.channelId}
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.XL}
          />
        ) : null}
        <View style={styles.titles}>
          {isLiveEvent(media) && <LiveEventTag isBroadcastedNow={media.isNow} />}
          {season && (
            <View style={[styles.row, styles.line]}>
              <ZelvoText numberOfLines={1} textType={TextType.Title1} style={styles.title}>
                {getSeriesName(media)}
              </ZelvoText>
              <View style={styles.pill}>
                <ZelvoText upperCase textType={TextType.SearchHistoryPhrase} style={styles.title}>
                  {season}
                </ZelvoText>
              </View>
              <TileIconsRow mediaIcons={icons} />
            </View>
          )}
          <ShortDetailsTitle
            title={isOfSeries ? getMediaDisplayName(media) : getMediaName(media)}
            icons={season ? undefined : icons}
            textType={season ? TextType.ProfileSelectorItemFocused : TextType.Title}
            textStyle={styles.title}
            style={styles.line}
            testID="title"
          />
        </View>
        <MetadataTags media={media} />
      </View>
      <MetadataLabels media={media} metadata={metadata} />
    </>
  );
}
