/*
 * Supplies the two ends of the bottom row on big screens: LiveTVOptions before the playback
 * controls and PlaybackOptions after them. Each button appears only if its visibility flag is set,
 * and its focus priority decides how strongly it attracts a focus that enters the row. For a
 * programme still to be bought, PlaybackOptions draws a single offer instead of its usual buttons.
 * Both components are memoised, so a change reaches them only through new props, not through
 * objects altered in place.
 */
import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {iconTypeForRecordingButtonState} from '@/components/recording/RecordingButtonState';
import {dimensions} from '@/foundation/ui/dimensions';
import {buttonGap, FocusPriority} from './controlsLayout';
import {FullScreenControls} from './FullScreenControls';
import {PlayerButton} from './PlayerButton';
import type {PlayerControlsProps} from './playerControls';
import {PlayerVolumeButton} from './PlayerVolumeButton';

const iconSize = dimensions.icon.small;
/**
 * Both ends have flex 1 and so get equal widths, which keeps what stands between them in the
 * centre, however many buttons each side has.
 */
const row = {
  flex: 1,
  flexDirection: 'row',
  alignItems: 'center',
  gap: buttonGap,
  pointerEvents: 'box-none',
} as const;

/**
 * The offer lies over the whole row and not in the trailing part, so that its button is centred on
 * the screen's width.
 */
const styles = createStyles({
  leading: row,
  trailing: {...row, justifyContent: 'flex-end'},
  offer: {...row, position: 'absolute', width: '100%', height: '100%', justifyContent: 'center'},
  offerButton: {width: 420},
});

export const LiveTVOptions = memo(function LiveTVOptions({
  buttonsVisibility,
  handlers,
  playbackError,
}: PlayerControlsProps) {
  const {playback, recordingButtonState, recordingStateLoading} = buttonsVisibility;
  // The order here is also the order in which the arrow keys reach the buttons: to the left of
  // pause comes the last one shown, and go to live is the farthest. The record button needs both a
  // state and a handler. Go to live passes true, which asks for a question first.
  return (
    <View style={styles.leading}>
      {playback.goToLive && (
        <PlayerButton
          testID="go_to_live"
          icon={IconType.GoToLive}
          onPress={() => handlers.goToLiveHandler?.(true)}
        />
      )}
      {playback.restart && (
        <PlayerButton
          testID="restart"
          icon={IconType.Restart}
          onPress={handlers.restartHandler}
          focusPriority={FocusPriority.restart}
          disabled={playbackError}
        />
      )}
      {recordingButtonState && handlers.recordHandler && (
        <PlayerButton
          testID="record"
          icon={iconTypeForRecordingButtonState[recordingButtonState]}
          onPress={handlers.recordHandler}
          focusPriority={FocusPriority.record}
          loading={recordingStateLoading}
        />
      )}
      {playback.volume && (
        <PlayerVolumeButton
          testID="volume"
          iconSize={iconSize}
          onPress={handlers.mutePlayerHandler}
          focusPriority={FocusPriority.volume}
          disabled={playbackError}
        />
      )}
    </View>
  );
});

export const PlaybackOptions = memo(function PlaybackOptions(props: PlayerControlsProps) {
  const {buttonsVisibility: shown, handlers, playbackError} = props;
  const {t} = useTranslation();
  const {enabled: isFullScreenEnabled} = useFullScreenControl();

  // The empty trailing view keeps its share of the width, so the leading buttons stay where they
  // are. The offer has the priority of pausePlay, as it stands in for that button and should get
  // the focus in its place.
  if (shown.ppvMoreInfo) {
    return (
      <>
        <View style={styles.trailing} />
        <View style={styles.offer}>
          <ZelvoButton
            size={ButtonSize.M}
            text={t('common.moreInfo')}
            onPress={handlers.moreInfoHandler}
            focusPriority={FocusPriority.pausePlay}
            style={styles.offerButton}
          />
        </View>
      </>
    );
  }

  // Subtitles have priority 2, the channel list 1 and more info 0. Without a stream the subtitles
  // are gone, so of the last two the channel list ranks higher, although it comes later in the
  // row. The full screen controls get all the props, since they choose their buttons themselves.
  return (
    <View style={styles.trailing}>
      {shown.episodes && (
        <PlayerButton
          testID="episodes"
          icon={IconType.Episodes}
          iconSize={iconSize}
          onPress={handlers.episodesHandler}
        />
      )}
      {shown.playback.subtitles && (
        <PlayerButton
          testID="subtitle"
          icon={IconType.CCSubtitle}
          iconSize={iconSize}
          onPress={handlers.subtitleHandler}
          focusPriority={FocusPriority.subtitles}
          disabled={playbackError}
        />
      )}
      {shown.moreInfo && (
        <PlayerButton
          testID="moreInfo"
          icon={IconType.MoreInfo}
          iconSize={iconSize}
          onPress={handlers.moreInfoHandler}
          focusPriority={FocusPriority.moreInfo}
        />
      )}
      {shown.channelList && (
        <PlayerButton
          testID="channels_list"
          icon={IconType.ChannelsList}
          iconSize={iconSize}
          onPress={handlers.channelListHandler}
          focusPriority={FocusPriority.channelList}
        />
      )}
      {isFullScreenEnabled && <FullScreenControls {...props} />}
    </View>
  );
});
