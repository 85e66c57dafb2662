/*
 * Lays out the player controls for phones and tablets as layers over the picture: playback in the
 * middle, options at the top, full screen controls at the bottom. The details have three possible
 * places. In landscape they stand in the top row, or below it if the screen is in fact an upright
 * phone's; otherwise they stand at the bottom, with a limit on the lines of the title. The same
 * props are handed on to each group of controls, and the state of the cast connection is added for
 * the options.
 */
import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {ButtonSize, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {ChromecastContext} from '@/components/kit/contexts';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles} from '@/components/kit/styling';
import {getTextStyle, TextType} from '@/components/kit/text';
import {channelIconDiameter, useChannelsListInset} from '@/components/zapper/overlay/channelsListGeometry';
import {useScreenInfo} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {FullScreenControls} from './FullScreenControls';
import {LiveTVOptions, PlaybackOptions} from './options.piccolo';
import {PlaybackControls} from './PlaybackControls';
import type {PlayerControlsViewProps} from './PlayerControlsViewProps';
import {PpvMessage} from './PpvMessage';
import {TSTVControls} from './TSTVControls';

const {margins} = dimensions;
/**
 * A layer fills the view but takes no touches itself, so that those beside its children reach what
 * lies beneath.
 */
const layer = {...StyleSheet.absoluteFill, pointerEvents: 'box-none'} as const;
const row = {flexDirection: 'row', columnGap: margins.medium, pointerEvents: 'box-none'} as const;

const styles = createStyles({
  view: {
    ...layer,
    justifyContent: 'space-between',
    overflow: 'hidden',
    padding: isTablet ? margins.xxLarge : margins.medium,
  },
  landscape: {padding: margins.xxLarge},
  middle: {...layer, justifyContent: 'center'},
  top: {...row, alignItems: 'flex-start'},
  bottom: {...row, alignItems: 'flex-end', justifyContent: 'flex-end'},
  details: {flex: 1, pointerEvents: 'box-none'},
  belowTop: {marginTop: margins.xxLarge},
  previousEvent: {
    ...layer,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: margins.xxLarge + (isTablet ? 80 : 55),
  },
  offer: {...layer, justifyContent: 'center'},
  offerButton: {minWidth: 150},
});

/** Two lines of title and of subtitle may take less than two fifths of the picture. */
function hasRoomForTwoLines(screenWidth: number): boolean {
  // A text type without a line height counts as 0.
  const getLineHeight = (textType: TextType) => getTextStyle({textType}).lineHeight ?? 0;
  const needed = 2 * (getLineHeight(TextType.Title1) + getLineHeight(TextType.CalloutSmall));
  // The picture is taken to be 16:9 over the full width. At a width of 400 it is 225 high, and two
  // fifths of that are 90, so the four lines must need less than 90.
  return needed < Math.round((0.4 * 9 * screenWidth) / 16);
}

export function PlayerControlsViewPiccolo({
  renderDetails,
  shouldDisplayPlaybackControls = true,
  landscape = false,
  zapperMode = false,
  ...controls
}: PlayerControlsViewProps) {
  const {t} = useTranslation();
  const {connectionState} = useContext(ChromecastContext);
  const {
    size: {width},
    orientation,
  } = useScreenInfo();
  // A browser does not turn a phone for the full screen, and upright its top row has no room for the details.
  const isNarrow = landscape && orientation.isPortrait && !isTablet;
  // Used in zapperMode alone, but a hook has to be called on every render.
  const inset = useChannelsListInset();
  const [titleLines, setTitleLines] = useState(2);
  // Lowered while rendering, so that two lines are not drawn first. The check for more than one
  // line keeps this from repeating without end.
  if (titleLines > 1 && !landscape && !hasRoomForTwoLines(width)) setTitleLines(1);
  // Must stay below the hooks, because React needs the same hooks in the same order on every
  // render.
  if (!shouldDisplayPlaybackControls) return null;

  // The middle layer comes first, so the rows after it lie above it and get their touches. Outside
  // zapperMode the padding is subtracted from the 105 of the details' margin: if LiveTVOptions
  // draws nothing, they begin exactly 105 from the starting edge of the view.
  return (
    <View style={[styles.view, landscape && styles.landscape]} testID="player_controls">
      <View style={styles.middle}>
        <PlaybackControls {...controls} />
      </View>
      <View style={styles.top}>
        <LiveTVOptions {...controls} />
        {landscape && !isNarrow && (
          <View
            style={[
              styles.details,
              {marginStart: zapperMode ? channelIconDiameter + inset : 105 - margins.xxLarge},
            ]}
          >
            {renderDetails?.()}
          </View>
        )}
        <PlaybackOptions {...controls} chromecastConnectionState={connectionState.current} />
      </View>
      {isNarrow && <View style={[styles.details, styles.belowTop]}>{renderDetails?.()}</View>}
      {landscape && (
        <LtrView style={styles.previousEvent}>
          <TSTVControls {...controls} />
        </LtrView>
      )}
      <View style={styles.bottom}>
        {!landscape && <View style={styles.details}>{renderDetails?.(titleLines)}</View>}
        <FullScreenControls {...controls} />
      </View>
      {landscape && controls.buttonsVisibility.ppvMoreInfo && (
        <View style={styles.offer}>
          <PpvMessage>
            <ZelvoButton
              theme={ZelvoButtonTheme.Quinary}
              size={ButtonSize.L}
              text={t('common.moreInfo')}
              onPress={controls.handlers.moreInfoHandler}
              style={styles.offerButton}
            />
          </PpvMessage>
        </View>
      )}
    </View>
  );
}
