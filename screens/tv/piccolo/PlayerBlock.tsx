/*
 * Renders the player view with its layers: a swipe area for zapping, in it a tap area that toggles
 * the overlay, and in that the overlay itself. On a tablet in full-screen landscape all of it is
 * wrapped once more, in a swipe view with a guide panel on the left. Holding the progress bar is
 * the state these layers share: it switches off both kinds of swipe and prevents the overlay from
 * hiding, so that dragging along the bar neither zaps nor opens the panel.
 */
import {useState} from 'react';
import {StyleSheet} from 'react-native';
import {ChromecastPlaybackOverlay} from '@/components/chromecast/ChromecastPlaybackOverlay';
import {TabletSwipeView} from '@/components/gestures/TabletSwipeView';
import {TvOverlayTapRecognizer} from '@/components/gestures/TvOverlayTapRecognizer';
import {ZapGestureView} from '@/components/gestures/ZapGestureView';
import {BlackPortal} from '@/components/kit/portals';
import {findChannelByDirection} from '@/components/mediadetails/launcher/tvScreenHelpers';
import {PlayerViewLocation} from '@/components/mediadetails/launcher/tvScreenModes';
import {bottomTabBarBackgroundPortalName} from '@/components/navigation/bottomTabBarPortals';
import {DefaultPlayerView} from '@/components/player/views/DefaultPlayerView';
import {AppBackground} from '@/components/screen/AppBackground';
import {UnavailableChannelMessage} from '@/components/zapper/banners/UnavailableChannelMessage';
import {TabletOneChannelEpg} from '@/components/zapper/lists/TabletOneChannelEpg';
import {useChannelsListTouchableWidth} from '@/components/zapper/overlay/channelsListGeometry';
import {TvOverlayPiccolo} from '@/components/zapper/overlay/TvOverlay.piccolo';
import {Log} from '@/foundation/core/log';
import {isEvent} from '@/foundation/domain/guards';
import {useFunction, useScreenInfo, useToggle} from '@/foundation/hooks';
import {isTablet} from '@/foundation/platform';
import {Direction} from '@/foundation/ui/constants/directions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import type {PlayerLocation} from './usePlayerLocation';
import type {TouchTv} from './useTouchTv';

const TAG = 'TvScreenPiccolo';

interface Props {
  tv: TouchTv;
  /**
   * The list that swipes step through, and the one that the overlay and the left panel show.
   */
  channels: readonly ChannelObject[];
  location: PlayerLocation;
}

/** The picture with its gestures and its overlay, wherever it is shown. */
export function PlayerBlock({tv, channels, location}: Props) {
  const {currentChannel, currentEvent, overlayVisible, showOverlay} = tv;
  // Needs both a turned screen and a full-screen picture. A full-screen picture on an upright
  // screen gives false, and with it neither panel nor inset.
  const landscape = useScreenInfo().orientation.isLandscape && location.isFullScreen;
  // While the overlay is visible in landscape, this width at the leading edge is left out of the
  // zap gesture, so that scrolling the channel list there does not change the channel.
  const channelListWidth = useChannelsListTouchableWidth();
  // Stays set when the tablet is turned and the panel goes, which is why the overlay gets it only
  // together with hasPanel.
  const [isPanelOpen, {on: openLeftMenu, off: closeLeftMenu}] = useToggle();
  const [isProgressBarHeld, setProgressBarHeld] = useState(false);
  const hasPanel = isTablet && landscape;

  const zap = (direction: Direction) => {
    Log.debug(TAG, direction === Direction.Up ? 'Swiped up' : 'Swiped down');
    // Counts from the coming channel if there is one. After a swipe from A to B, a second quick
    // swipe starts from B, even if A is still the current channel; otherwise both would end at B.
    const channel = findChannelByDirection(direction, channels, tv.comingChannel ?? currentChannel);
    if (channel) void tv.tuneChannel(channel);
    else Log.error(TAG, 'Found no channel to zap to');
    // Also shown when no channel was found, so the swipe gets a visible answer.
    showOverlay();
  };
  // The bar and the pay-per-view part pass different keys, so letting go of the bar says nothing
  // about the other reason to keep the overlay.
  const onProgressBarHoldChange = useFunction((held: boolean) => {
    tv.setHidePrevented('progressBar', held);
    setProgressBarHeld(held);
  });
  const setHidePrevent = useFunction((prevented: boolean) => tv.setHidePrevented('payPerView', prevented));

  // Used by both returns below. Crossing between them puts it under another parent, so React
  // mounts it afresh and state inside the player view or overlay is lost; what must survive the
  // turn has to live in this component or above. A floating picture gets neither gestures nor
  // overlay, and an embedded one takes taps but no zapping swipes.
  const player = (
    <>
      <DefaultPlayerView
        debugName={TAG}
        type={location.playerView}
        onReady={location.onPlayerViewReady}
        error={tv.errorMessage}
        fingerprintVisible={tv.fingerprintVisible}
        style={StyleSheet.absoluteFill}
      >
        {location.playerLocation !== PlayerViewLocation.Floating && (
          <ZapGestureView
            enabled={location.isFullScreen && !mw.configuration.oneChannelUIEnabled && !isProgressBarHeld}
            leadingInset={overlayVisible && landscape ? channelListWidth : 0}
            onSwipeUp={() => zap(Direction.Up)}
            onSwipeDown={() => zap(Direction.Down)}
          >
            <TvOverlayTapRecognizer
              onTap={overlayVisible ? tv.hideOverlay : showOverlay}
              style={StyleSheet.absoluteFill}
            >
              {tv.isUnavailableByPolicy && <UnavailableChannelMessage />}
              <TvOverlayPiccolo
                {...{channels, currentChannel, currentEvent, landscape}}
                {...{isProgressBarHeld, onProgressBarHoldChange, setHidePrevent}}
                visible={overlayVisible}
                playedMedia={tv.playedMedia}
                paused={tv.paused}
                blockedByParentalControl={tv.isBlocked}
                playbackError={tv.hasFailed}
                buttonsVisibility={tv.buttonsVisibility}
                handlers={tv.handlers}
                leftMenuShowed={hasPanel && isPanelOpen}
                fastChannelBannerVisible={tv.inEpgGap}
                onScroll={showOverlay}
                onPressChannelIcon={tv.tuneChannel}
                openEventDetail={tv.openEventDetail}
                tuneEvent={tv.tuneEvent}
              />
            </TvOverlayTapRecognizer>
          </ZapGestureView>
        )}
      </DefaultPlayerView>
      <ChromecastPlaybackOverlay onPress={tv.onCastPress} />
    </>
  );
  // Phones, and tablets outside full-screen landscape, get the player without the swipe view.
  if (!hasPanel) return player;

  // The guide waits for the channels, and until then only the background shows. A picked event is
  // tuned as an event, anything else as a channel.
  const renderLeftPanel = () => (
    <>
      <AppBackground />
      {channels.length > 0 && (
        <TabletOneChannelEpg
          {...tv.days}
          {...{channels, currentChannel, currentEvent}}
          openEventDetail={tv.openEventDetail}
          showEpg={location.showEpg}
          updateMedia={media => (isEvent(media) ? tv.tuneEvent(media) : tv.tuneChannel(media))}
        />
      )}
    </>
  );
  return (
    <>
      <BlackPortal name={bottomTabBarBackgroundPortalName}>
        <AppBackground />
      </BlackPortal>
      <TabletSwipeView
        leftMenuShowed={isPanelOpen}
        disabled={isProgressBarHeld}
        {...{openLeftMenu, closeLeftMenu, renderLeftPanel}}
      >
        {player}
      </TabletSwipeView>
    </>
  );
}
