/*
 * Lays out the details of a media item around a synopsis that can take focus. useMediaInfo
 * supplies the texts, and two local states do the rest: focus on the synopsis recolours the lines
 * around it, and pressing it opens the full text in an overlay until that is closed. Without a
 * synopsis neither state can change, so the lines keep their unfocused colour.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {FullScreenOverlay} from '@/components/fullScreenOverlay/FullScreenOverlay';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {getFontStyle, TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {BottomMetadataView} from '@/components/metadata/BottomMetadataView';
import {TopMetadataView} from '@/components/metadata/TopMetadataView';
import {NotEntitledLabel} from '@/components/shortDetails/NotEntitledLabel';
import {ShortDetailsTitle} from '@/components/shortDetails/ShortDetailsTitle';
import {FocusParent} from '@/foundation/focus';
import {dimensions} from '@/foundation/ui/dimensions';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {shouldDisplayNotEntitledLabel} from './displayRules';
import {MiniProgressBarView, RecordingErrorLabel, RecordingLimitationsLabel} from './labels';
import {useMediaInfo, type MediaInfoViewProps} from './useMediaInfo';

const {margins, infoView} = dimensions;
/**
 * Serves both as the cut of the text and as the factor for its fixed height, so the two cannot
 * drift apart: a line height of 30 would reserve 90.
 */
const synopsisLines = 3;
/**
 * Height of the rental line and, when there is no rental, the margin above the progress bar
 * instead. The bar thus starts at the same place in both cases.
 */
const rentalHeight = 30;

/**
 * The title row's negative start margin cancels that of the block, and the channel box is exactly
 * as wide as the margin. With a margin of 80 the icon is centred between 0 and 80 and the titles
 * start at 80, in line with the texts below. Changing one of the three widths alone would break
 * that line. The synopsis has a fixed height, so a short one does not pull up what follows.
 */
const stylesUpdater = new StylesUpdater(({overlayMediaDetails: {text}, mediaDetailsScreen}) =>
  createStyles({
    block: {marginHorizontal: mediaDetailHorizontalMargin},
    titleRow: {flexDirection: 'row', alignItems: 'center', marginStart: -mediaDetailHorizontalMargin},
    channel: {width: mediaDetailHorizontalMargin, alignItems: 'center'},
    titles: {flex: 1},
    // An episode without a line above its title would else move everything below.
    upperLine: {minHeight: getFontStyle(TextType.Subhead).lineHeight},
    focused: {color: text.focused},
    unfocused: {color: text.unfocused},
    synopsisPlace: {marginTop: margins.medium, width: infoView.synopsisWidth},
    synopsis: {height: synopsisLines * (getFontStyle(TextType.Body).lineHeight ?? 0)},
    // Opaque, or the same text would show through.
    overlay: {backgroundColor: mediaDetailsScreen.poster.gradientCore},
    fullSynopsis: {
      color: text.focused,
      textAlign: 'justify',
      maxWidth: 1200,
      marginVertical: margins.xxLarge,
    },
    rental: {height: rentalHeight, color: mediaDetailsScreen.rental.color},
    progress: {marginTop: rentalHeight},
  }),
);

export function MediaInfoViewGrosso(props: MediaInfoViewProps) {
  const {media, playbackProgress = 0, hasTVPreferredFocus} = props;
  const styles = useStyles(stylesUpdater);
  // The title is used twice, here and as the heading of the overlay. An empty synopsis removes its
  // whole focusable block, while the others are left out when they are falsy.
  const {title, metadata, sportTeams, channelId, synopsis, rental, icons} = useMediaInfo(props);
  // Set only by the synopsis, the one element here that reports its focus.
  const [isFocused, setFocused] = useState(false);
  // The overlay is mounted only while this is true, so the full text is not laid out before it is
  // asked for.
  const [isSynopsisOpen, setSynopsisOpen] = useState(false);
  // One style shared by the metadata, the sport teams and the synopsis, so they change together.
  // The title stays out of it, as it is given a constant focused.
  const color = isFocused ? styles.focused : styles.unfocused;

  return (
    <View style={styles.block} testID="top_banner">
      <View style={styles.titleRow}>
        <View style={styles.channel}>
          {channelId && (
            <ChannelIcon
              isSelected
              channelId={channelId}
              type={ChannelIconType.Primary}
              size={ChannelIconSizeType.XL}
              style={props.channelIconStyle}
            />
          )}
        </View>
        <View style={styles.titles}>
          <TopMetadataView media={media} textStyle={color} style={styles.upperLine} />
          <ShortDetailsTitle
            title={title}
            focused
            icons={icons}
            textType={TextType.Title}
            numberOfLines={1}
            testID="title"
          />
          {sportTeams && (
            <ZelvoText numberOfLines={1} textType={TextType.SportTeams} style={color}>
              {sportTeams}
            </ZelvoText>
          )}
        </View>
      </View>
      <BottomMetadataView media={media} metadata={metadata} textStyle={color} />
      {shouldDisplayNotEntitledLabel(media) && <NotEntitledLabel />}
      <RecordingErrorLabel errorCode={props.failedRecordingErrorCode} />
      {synopsis !== '' && (
        <FocusParent rememberLastFocused focusPriority={0.5} style={styles.synopsisPlace}>
          <Interactive
            activeOpacity={1}
            hasTVPreferredFocus={hasTVPreferredFocus}
            onFocusStateChanged={setFocused}
            onPress={() => setSynopsisOpen(true)}
            style={defaultStyles.noOutline}
            testID="description"
          >
            <ZelvoText
              numberOfLines={synopsisLines}
              textType={TextType.Body}
              style={[styles.synopsis, color]}
            >
              {synopsis}
            </ZelvoText>
          </Interactive>
        </FocusParent>
      )}
      <RecordingLimitationsLabel {...props.recordingLimitations} />
      {rental && (
        <ZelvoText textType={TextType.Callout} style={styles.rental}>
          {rental}
        </ZelvoText>
      )}
      <MiniProgressBarView progress={playbackProgress} containerStyle={!rental && styles.progress} />
      {isSynopsisOpen && (
        <FullScreenOverlay
          title={title}
          debugName="overlay_full_synopsis"
          overlayStyle={styles.overlay}
          testID="overlay_full_synopsis"
          onClose={() => setSynopsisOpen(false)}
        >
          <ZelvoText textType={TextType.Body} style={styles.fullSynopsis} testID="synopsis">
            {synopsis}
          </ZelvoText>
        </FullScreenOverlay>
      )}
    </View>
  );
}
