/*
 * Supplies the top row of the controls on phones and tablets: LiveTVOptions holds the collapse
 * button at the start, and PlaybackOptions lines up the others at the end. Both build their
 * buttons from Option, which gives them a common size. The visibility flags decide what is shown,
 * while a playback error only disables subtitles and restart. The state of the cast connection
 * merely selects an icon.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {iconTypeForRecordingButtonState} from '@/components/recording/RecordingButtonState';
import {ChromecastConnectionState} from '@/foundation/domain/playback';
import {dimensions} from '@/foundation/ui/dimensions';
import {buttonGap} from './controlsLayout';
import {PlayerButton, type PlayerButtonProps} from './PlayerButton';
import type {PlayerControlsProps} from './playerControls';

const {small, xxsmall} = dimensions.icon;
const {Disconnected, Connecting} = ChromecastConnectionState;

/**
 * Each square leaves (small - xxsmall) / 2 empty on both sides of its icon, so two neighbours add
 * small - xxsmall to the gap. This is subtracted to keep the icons themselves buttonGap apart.
 * With sizes of 24 and 16 and a buttonGap of 24, the gap is 16, and 4 from each square makes 24
 * again.
 */
const styles = createStyles({
  // The squares are wider than their icons.
  row: {
    flexDirection: 'row',
    gap: buttonGap - (small - xxsmall),
    marginStart: 'auto',
    pointerEvents: 'box-none',
  },
  square: {width: small, height: small},
});

/**
 * States without an entry are shown as connected, through the fallback in PlaybackOptions.
 */
const castIcons: Partial<Record<ChromecastConnectionState, IconType>> = {
  [Disconnected]: IconType.CastDisconnected,
  [Connecting]: IconType.CastConnecting,
};

/**
 * The props are spread last, so a caller can replace the defaults, as the collapse button does
 * with its icon size of 15.
 */
const Option = (props: PlayerButtonProps) => (
  <PlayerButton iconSize={xxsmall} style={styles.square} {...props} />
);

export const LiveTVOptions = memo(function LiveTVOptions({buttonsVisibility, handlers}: PlayerControlsProps) {
  if (!buttonsVisibility.collapse) return null;
  return (
    <Option testID="collapse" icon={IconType.Collapse} iconSize={15} onPress={handlers.collapseHandler} />
  );
});

interface Props extends PlayerControlsProps {
  chromecastConnectionState?: ChromecastConnectionState | undefined;
}

export const PlaybackOptions = memo(function PlaybackOptions({
  buttonsVisibility: shown,
  handlers,
  playbackError,
  chromecastConnectionState = Disconnected,
}: Props) {
  const {playback, recordingButtonState} = shown;
  const castIcon = castIcons[chromecastConnectionState] ?? IconType.CastConnected;
  // The automatic start margin of the row pushes it to the end, also when neither the collapse
  // button nor the details are there. The button for more actions needs its handler as well as its
  // flag, so it does not appear where nothing would happen.
  return (
    <View style={styles.row}>
      {shown.shareMedia && (
        <Option testID="share_media" icon={IconType.Share} onPress={handlers.shareMediaHandler} />
      )}
      {shown.showEPG && <Option testID="epg" icon={IconType.Epg} onPress={handlers.showEPGHandler} />}
      {playback.goToLive && (
        <Option
          testID="go_to_live"
          icon={IconType.GoToLive}
          onPress={() => handlers.goToLiveHandler?.(true)}
        />
      )}
      {shown.episodes && (
        <Option testID="episodes" icon={IconType.Episodes} onPress={handlers.episodesHandler} />
      )}
      {shown.chromecast && <Option testID="cast" icon={castIcon} onPress={handlers.castHandler} />}
      {playback.subtitles && (
        <Option
          testID="subtitle"
          icon={IconType.SubtitleMobile}
          onPress={handlers.subtitleHandler}
          disabled={playbackError}
        />
      )}
      {playback.restart && (
        <Option
          testID="restart"
          icon={IconType.Restart}
          onPress={handlers.restartHandler}
          disabled={playbackError}
        />
      )}
      {recordingButtonState && (
        <Option
          testID="record"
          icon={iconTypeForRecordingButtonState[recordingButtonState]}
          onPress={handlers.recordHandler}
          loading={shown.recordingStateLoading}
        />
      )}
      {shown.options && handlers.toggleHandler && (
        <Option testID="more_actions" icon={IconType.Toggle} onPress={handlers.toggleHandler} />
      )}
    </View>
  );
});
