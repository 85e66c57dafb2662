import {useContext, useMemo} from 'react';
import {ChromecastContext} from '@/components/kit/contexts';
import type {PlayerControlsViewButtonsVisibility} from '@/components/player/controls/playerControls';
import {toPlaybackControls} from '@/components/player/controls/toPlaybackControls';
import {useFullScreenControl} from '@/components/player/fullScreen/FullScreenControl';
import {usePlaybackAbilities} from '@/components/player/hooks/usePlaybackAbilities';
import type {RecordingButtonState} from '@/components/recording/RecordingButtonState';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {PVREvent} from '@/foundation/domain/recordings';
import {useChangeEffect, useEventListener} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {withinBoundaries} from '@/foundation/utils/numbers';
import {isChromecastSupported} from '@/mw/chromecast/isChromecastSupported';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';

/** Only a time-shifted programme shows its ads; their ranges as shares of its length. */
function getAds({adBreak, adBreaksRanges}: PlaybackLimitations, event: EventObject | undefined) {
  if (!event || mw.players.main.contentType !== ContentType.TSTV) return {adBreak: undefined};
  const duration = (event.end.getTime() - event.start.getTime()) / 1000;
  const toShare = (seconds: number) => withinBoundaries(0, 1, seconds / duration || 0);
  return {
    adBreak,
    adBreaksRanges: adBreaksRanges?.map(([start, end]) => [toShare(start), toShare(end)] as const),
  };
}

interface Options {
  recordingButtonState: RecordingButtonState | null | undefined;
  recordingStateLoading: boolean;
  currentEvent: EventObject | undefined;
  /** On phones and tablets: the picture has the whole screen. */
  isFullScreen: boolean;
}

/** Which controls the TV screen shows. */
export function usePlayerControlsViewButtonsVisibility({
  recordingButtonState,
  recordingStateLoading,
  currentEvent,
  isFullScreen,
}: Options) {
  const {limitations, isUnavailable, visualSeek, hasTracks, refresh, onTracksChanged} =
    usePlaybackAbilities();
  const {enabled, fullScreenModeActive} = useFullScreenControl();
  const canCast = useContext(ChromecastContext).availableDevices.length > 0 && isChromecastSupported();
  const ppvMoreInfo = !!currentEvent?.isPPV && !currentEvent.isEntitled;
  const subtitles = hasTracks && !isUnavailable;

  useChangeEffect(refresh, [currentEvent, recordingButtonState]);
  useEventListener(PVREvent.PVRRecordingsChanged, refresh, mw.pvr);

  const playback = useMemo(
    () => ({
      ...toPlaybackControls(limitations, {visualSeek, subtitles}),
      ...getAds(limitations, currentEvent),
    }),
    [limitations, visualSeek, subtitles, currentEvent],
  );

  const playerControlsViewButtonsVisibility = useMemo<PlayerControlsViewButtonsVisibility>(() => {
    const isEmbedded = isMobile && !isFullScreen;
    const fillsTouchScreen = isMobile && isFullScreen;
    return {
      playback,
      recordingButtonState,
      recordingStateLoading,
      ppvMoreInfo,
      moreInfo: true,
      channelList: isBigScreen,
      fullscreen: isEmbedded || (enabled && !fullScreenModeActive),
      backFromFullscreen: fillsTouchScreen || (enabled && fullScreenModeActive),
      collapse: isEmbedded,
      showEPG: fillsTouchScreen,
      options: fillsTouchScreen,
      chromecast: fillsTouchScreen && canCast,
    };
  }, [
    playback,
    recordingButtonState,
    recordingStateLoading,
    ppvMoreInfo,
    isFullScreen,
    enabled,
    fullScreenModeActive,
    canCast,
  ]);

  return {playerControlsViewButtonsVisibility, onPlayerTracksChanged: onTracksChanged};
}
