/*
 * Decides which optional buttons the player controls offer and passes that set, with the remaining
 * view props untouched, to PlayerControlsView in landscape. The answer depends on the media, the
 * ad flag, the fullscreen state, the cast devices and the configuration.
 */
import {memo, useContext, useMemo} from 'react';
import {ChromecastContext} from '@/components/kit/contexts';
import type {PlaybackControlsVisibility} from '@/components/player/controls/playerControls';
import {PlayerControlsView} from '@/components/player/controls/PlayerControlsView';
import type {PlayerControlsViewProps} from '@/components/player/controls/PlayerControlsViewProps';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {isRecording, isTitle} from '@/foundation/domain/guards';
import {isSeriesEpisode} from '@/foundation/media/subtypes';
import {isBigScreen} from '@/foundation/platform';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';

/**
 * buttonsVisibility is taken out of the view's props because it is worked out here, so a caller
 * cannot pass its own.
 */
interface Props extends Omit<PlayerControlsViewProps, 'buttonsVisibility'> {
  media: MediaObject | undefined;
  playbackControls: PlaybackControlsVisibility;
  isAd: boolean;
}

/** The controls, with the optional buttons that the media player has for its media. */
export const MediaOverlayPlayerControls = memo(function MediaOverlayPlayerControls({
  media,
  playbackControls,
  isAd,
  ...view
}: Props) {
  const {enabled, fullScreenModeActive} = useFullScreenControl();
  // Platform support alone is not enough: with no device in the list the button stays away.
  const chromecast = useContext(ChromecastContext).availableDevices.length > 0 && isChromecastSupported();
  // The memo keeps the object's identity between renders with equal inputs. While fullscreen
  // control is enabled, exactly one of fullscreen and backFromFullscreen is true; otherwise both
  // are false.
  const buttonsVisibility = useMemo(
    () => ({
      playback: playbackControls,
      episodes: isTitle(media) && isSeriesEpisode(media) && !isAd,
      chromecast,
      options: !!media && !isBigScreen && !isRecording(media),
      fullscreen: enabled && !fullScreenModeActive,
      backFromFullscreen: enabled && fullScreenModeActive,
      shareMedia: mw.configuration.shareMediaEnabled,
    }),
    [playbackControls, media, isAd, chromecast, enabled, fullScreenModeActive],
  );
  return <PlayerControlsView {...view} buttonsVisibility={buttonsVisibility} landscape />;
});
