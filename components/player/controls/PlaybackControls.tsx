/*
 * Lays out the main playback row: winding and skipping back, play or pause in the middle, skipping
 * and winding forward. The visibility flags decide which buttons exist, a playback error disables
 * them all, and the winding direction moves both the play icon and the preferred focus. The
 * component keeps no state, so each press only calls a handler and the new look arrives through
 * the props.
 */
import {memo} from 'react';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {LtrView} from '@/components/kit/layout/LtrView';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {RewindDirection} from '@/mw/playback/rewinder/RewindDirection';
import {buttonGap, controlsRowHeight, defaultIconSize, FocusPriority} from './controlsLayout';
import {PlayerButton} from './PlayerButton';
import type {PlayerControlsProps} from './playerControls';

/**
 * Tablets get a slightly larger button around the same icon.
 */
const touchSize = defaultIconSize + (isTablet ? dimensions.margins.xsmall : 0);
const gap = isBigScreen ? buttonGap : 2 * buttonGap;

// Both sides are equally wide whatever they hold, so that play and pause stay in the middle.
const side = {
  flexDirection: 'row',
  alignItems: 'center',
  gap,
  width: isBigScreen ? 2 * controlsRowHeight + gap : touchSize,
  pointerEvents: 'box-none',
} as const;

/**
 * The row and its sides let presses in their empty parts through to what lies behind (box-none),
 * while the buttons still take theirs. The left side packs its buttons towards the middle, so a
 * lone one sits next to play and not at the outer edge.
 */
const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap, pointerEvents: 'box-none'},
  before: {...side, justifyContent: 'flex-end'},
  after: side,
  button: isBigScreen ? {} : {width: touchSize, height: touchSize},
});

export interface PlaybackControlsProps extends PlayerControlsProps {
  paused?: boolean | undefined;
  /**
   * While winding, the middle button shows play even if paused is not set, and the button of that
   * direction gets a focus priority.
   */
  rewindDirection?: RewindDirection | undefined;
  /**
   * Removes the middle button, as ppvMoreInfo does; the sides stay where they are.
   */
  isChannelBlocked?: boolean | undefined;
}

/** Winding, skipping, play and pause: backwards is on the left in every language. */
export const PlaybackControls = memo(function PlaybackControls({
  buttonsVisibility: {playback, ppvMoreInfo},
  handlers,
  playbackError,
  paused,
  rewindDirection,
  isChannelBlocked,
}: PlaybackControlsProps) {
  // The middle button sets disabled again after this spread. When pausePlay is not allowed it
  // therefore stays in place, disabled and without a focus priority, where the other buttons
  // disappear.
  const common = {disabled: playbackError, style: styles.button};
  return (
    <LtrView style={styles.row}>
      <View style={styles.before}>
        {playback.fastBackwards && (
          <PlayerButton
            {...common}
            testID="fastBackwards"
            icon={IconType.FastBackwards}
            onPress={handlers.fastBackwardsHandler}
            focusPriority={
              rewindDirection === RewindDirection.FastBackwards ? FocusPriority.fastBackwards : undefined
            }
          />
        )}
        {playback.skipBack && (
          <PlayerButton
            {...common}
            testID="skip_back_10"
            icon={IconType.SkipBack10}
            onPress={handlers.skipBackHandler}
          />
        )}
      </View>
      {!isChannelBlocked && !ppvMoreInfo && (
        <PlayerButton
          {...common}
          testID="play_pause"
          icon={paused || rewindDirection ? IconType.Play : IconType.Pause}
          onPress={handlers.playPauseHandler}
          focusPriority={playback.pausePlay ? FocusPriority.pausePlay : undefined}
          disabled={playbackError || !playback.pausePlay}
        />
      )}
      <View style={styles.after}>
        {playback.skipForward && (
          <PlayerButton
            {...common}
            testID="skip_forward_10"
            icon={IconType.SkipForward10}
            onPress={handlers.skipForwardHandler}
          />
        )}
        {playback.fastForward && (
          <PlayerButton
            {...common}
            testID="fastForward"
            icon={IconType.FastForward}
            onPress={handlers.fastForwardHandler}
            focusPriority={
              rewindDirection === RewindDirection.FastForward ? FocusPriority.fastForward : undefined
            }
          />
        )}
      </View>
    </LtrView>
  );
});
