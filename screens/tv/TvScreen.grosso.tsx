/*
 * Chooses between a notice that there are no channels and the live picture, by what useChannels
 * reports of the lineup. For the picture, one playback object feeds the player view, the banners
 * and the overlay. The remote control hook is built on that same object, so its keys act on what
 * is shown. Its overlay state goes back into the banners and the overlay, and its back handler
 * into the screen.
 */
import {StyleSheet} from 'react-native';
import {InactivityPopup} from '@/components/inactivity/InactivityPopup';
import {useInactivityListener} from '@/components/inactivity/useInactivityListener';
import {STBMenuState} from '@/components/kit/contexts';
import {useAnyModalVisible} from '@/components/kit/portals';
import {TvOverlayState} from '@/components/mediadetails/launcher/tvScreenModes';
import {NoChannelsAvailableScreen} from '@/components/player/errors/NoChannelsAvailableScreen';
import {useEnableFullScreenControlOnAppear} from '@/components/player/fullScreen/FullScreenControl';
import {DefaultPlayerView} from '@/components/player/views/DefaultPlayerView';
import {RcuPressReporter} from '@/components/player/views/RcuPressReporter';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {ChannelBanners} from '@/components/zapper/banners/ChannelBanners';
import {UnavailableChannelMessage} from '@/components/zapper/banners/UnavailableChannelMessage';
import {useIsScreenFocused, useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {PlayerViews} from '@/platform/player/PlayerViews';
import {TvOverlayGrosso} from './grosso/TvOverlayGrosso';
import {useTvRemoteControl} from './grosso/useTvRemoteControl';
import {useRewindListener} from './hooks/timeShiftEnds';
import {useChannels, type Channels} from './hooks/useChannels';
import {usePlayerViewReadyCallback} from './hooks/usePlayerViewReadyCallback';
import {useTvPlayback} from './hooks/useTvPlayback';

/**
 * Kept outside the component, so that the playback hook is handed the same function on each
 * render.
 */
const getPlayerView = () => PlayerViews.Zapper;

function LiveTv({channels, loadingChannels}: Channels) {
  const navigation = useNavigation();
  const {isScreenFocused} = useIsScreenFocused();
  // A modal seen while another screen has the focus is passed on as none.
  const modalVisible = useAnyModalVisible() && isScreenFocused;
  const tv = useTvPlayback({channels, loadingChannels, getPlayerView, modalVisible});
  const remote = useTvRemoteControl(tv, channels, modalVisible);
  const onPlayerViewReady = usePlayerViewReadyCallback(PlayerViews.Zapper);

  // When winding reaches the present, the channel of the programme is handed to
  // updateCurrentChannel, which takes the viewer from time shift to live.
  useRewindListener(tv.updateCurrentChannel);
  useEnableFullScreenControlOnAppear();
  useInactivityListener(() => navigation?.navigate(AppRoutes.Home), isScreenFocused);

  return (
    <ZelvoScreen
      testID="screen_tv"
      menuState={STBMenuState.Hidden}
      stopPlaybackOnAppear={false}
      enablePlayerStateRestoring
      onBackButtonPressed={remote.onBack}
    >
      <DefaultPlayerView
        debugName="TvScreenGrosso"
        type={PlayerViews.Zapper}
        onReady={onPlayerViewReady}
        error={tv.errorMessage}
        fingerprintVisible={tv.fingerprintVisible}
        style={StyleSheet.absoluteFill}
      >
        {tv.isUnavailableByPolicy && <UnavailableChannelMessage />}
        <ChannelBanners
          channel={tv.currentChannel}
          event={tv.currentEvent}
          inEpgGap={tv.inEpgGap}
          isBlockedOrFailed={tv.isBlocked || tv.hasFailed}
          shouldRenderPpvMessage={remote.overlayState !== TvOverlayState.Trickplays}
        />
        <TvOverlayGrosso tv={tv} remote={remote} />
      </DefaultPlayerView>
      {tv.popups}
      <RcuPressReporter />
      {isScreenFocused && <InactivityPopup />}
    </ZelvoScreen>
  );
}

/** Live and time-shifted television on big screens. */
function TvScreenGrosso() {
  // While the list loads, isLineupEmpty is false, so LiveTv mounts at once with no channels yet
  // and loadingChannels set. The notice can come only after a load has ended with nothing, a
  // failed first load included. Going from one branch to the other unmounts LiveTv and drops the
  // state of its hooks.
  const lineup = useChannels();
  return lineup.isLineupEmpty ? (
    <NoChannelsAvailableScreen stopPlaybackOnAppear={false} />
  ) : (
    <LiveTv {...lineup} />
  );
}

export default TvScreenGrosso;
