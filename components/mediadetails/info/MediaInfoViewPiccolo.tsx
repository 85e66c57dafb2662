/*
 * Stacks the details of a media item in one column, from play icon and channel down to a synopsis
 * that expands on tap. useMediaInfo supplies the texts, and useLiveEventUpdater tells whether a
 * live event is on now. Playback is handed to the parent, and whether the synopsis is open is
 * known to ExpandableText alone.
 */
import {View} from 'react-native';
import {PlayIcon} from '@/components/kit/grids';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ChannelIcon, ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles';
import {BottomMetadataView} from '@/components/metadata/BottomMetadataView';
import {TopMetadataView} from '@/components/metadata/TopMetadataView';
import {NotEntitledLabel} from '@/components/shortDetails/NotEntitledLabel';
import {ShortDetailsTitle} from '@/components/shortDetails/ShortDetailsTitle';
import {isLiveEvent, isTitle} from '@/foundation/domain';
import {useLiveEventUpdater, useRtl} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {LiveEventTag} from '../LiveEventTag';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';
import {shouldDisplayNotEntitledLabel} from './displayRules';
import {ExpandableText} from './ExpandableText';
import {MiniProgressBarView, RecordingErrorLabel, RecordingLimitationsLabel} from './labels';
import {useMediaInfo, type MediaInfoViewProps} from './useMediaInfo';

const {margins, infoView} = dimensions;

/**
 * The top box has a fixed height and packs its content at the bottom, so the lines below start at
 * the same place with or without an icon. fadeColor is a bare colour for ExpandableText, and it
 * has to equal what lies behind the synopsis or the fade would show as a band.
 */
const stylesUpdater = new StylesUpdater(({mediaDetailsScreen, mediaInfoView, overlayMediaDetails}) =>
  createStyles({
    block: {marginHorizontal: mediaDetailHorizontalMargin},
    top: {height: infoView.channelIconBoxHeight, justifyContent: 'flex-end', paddingBottom: margins.small},
    rental: {color: mediaDetailsScreen.rental.color},
    progress: {marginTop: margins.xsmall, marginBottom: margins.small},
    teams: {color: overlayMediaDetails.text.mobile},
    synopsisPlace: {marginTop: margins.medium},
    synopsis: {color: mediaDetailsScreen.synopsis.text, textAlign: 'justify'},
    // Browsers begin the last line where its own script does.
    synopsisFromRight: {textAlign: 'justify', ...(isWeb && {textAlignLast: 'right'})},
    fadeColor: mediaInfoView.background,
  }),
);

export function MediaInfoViewPiccolo(props: MediaInfoViewProps) {
  // The caller decides whether the play icon appears, whereas EpisodeTile asks
  // shouldDisplayPlayIcon itself. A press does nothing for media that is not a title, or when no
  // onStartPlayback was given; the isTitle check also narrows the type for that call.
  const {media, shouldDisplayWatchButton, onStartPlayback} = props;
  const styles = useStyles(stylesUpdater);
  // Matters on the web only: elsewhere the extra style repeats the justified alignment and adds
  // nothing, because spreading false yields no properties.
  const isRtl = useRtl();
  const {title, metadata, sportTeams, channelId, synopsis, rental, icons} = useMediaInfo(props);
  // Called for whatever media is shown, since a hook may not be conditional; the tag itself is
  // drawn for live events only. A missing isNow counts as not on air. The value also goes to
  // BottomMetadataView as updateTrigger, so that view gets a changed prop when the event starts or
  // ends.
  const {isNow = false} = useLiveEventUpdater(media);

  return (
    <View style={styles.block}>
      <View style={styles.top}>
        {shouldDisplayWatchButton && (
          <PlayIcon iconSize={83} onPress={() => isTitle(media) && onStartPlayback?.(media)} />
        )}
        {channelId && (
          <ChannelIcon
            isSelected
            channelId={channelId}
            type={ChannelIconType.Primary}
            size={ChannelIconSizeType.XL}
          />
        )}
      </View>
      <RecordingLimitationsLabel {...props.recordingLimitations} />
      {rental && (
        <ZelvoText textType={TextType.Callout} style={styles.rental}>
          {rental}
        </ZelvoText>
      )}
      <MiniProgressBarView progress={props.playbackProgress} containerStyle={styles.progress} />
      <TopMetadataView media={media} />
      <ShortDetailsTitle
        title={title}
        icons={icons}
        textType={TextType.Title}
        numberOfLines={0}
        testID="main_title"
      />
      {sportTeams && (
        <ZelvoText textType={TextType.SportTeams} style={styles.teams}>
          {sportTeams}
        </ZelvoText>
      )}
      <BottomMetadataView media={media} metadata={metadata} updateTrigger={isNow}>
        {isLiveEvent(media) && <LiveEventTag isBroadcastedNow={isNow} />}
      </BottomMetadataView>
      {shouldDisplayNotEntitledLabel(media) && <NotEntitledLabel />}
      <RecordingErrorLabel errorCode={props.failedRecordingErrorCode} />
      {synopsis !== '' && (
        <View style={styles.synopsisPlace}>
          <ExpandableText
            numberOfLines={3}
            textType={TextType.Body}
            fadeColor={styles.fadeColor}
            style={[styles.synopsis, isRtl && styles.synopsisFromRight]}
            testID="media_description"
          >
            {synopsis}
          </ExpandableText>
        </View>
      )}
    </View>
  );
}
