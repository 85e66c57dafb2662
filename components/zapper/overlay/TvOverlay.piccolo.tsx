/*
 * Stacks what is shown over the video: banners, shade, player controls, parental lock, channel
 * list and the popup of further actions. What is drawn follows from the `visible` prop, the local
 * scrolling flag and whether playback is blocked or failed. Scrolling the channel list hides the
 * controls; picking a channel or a change of `visible` lets them back. The controls open the popup
 * through the handler that is replaced here.
 */
import {memo, useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {ChannelBanners} from '@/components/zapper/banners/ChannelBanners';
import {ZapOverlay} from '@/components/zapper/lists/ZapOverlay';
import {EventMoreActionsPopup} from '@/components/zapper/popups/EventMoreActionsPopup';
import {
  useChangeEffect,
  useFunction,
  useLazyEffect,
  useSafeAreaInsetsFixed,
  useScreenInfo,
  useToggle,
} from '@/foundation/hooks';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {ParentalOverlay} from './ParentalOverlay';
import {TrickplayOverlayPiccolo, type TrickplayOverlayProps} from './TrickplayOverlay.piccolo';

const stylesUpdater = new StylesUpdater(({playerScreen}) =>
  createStyles({
    layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
    shade: {backgroundColor: playerScreen.overlay},
  }),
);

interface Props extends TrickplayOverlayProps {
  blockedByParentalControl: boolean;
  channels: readonly ChannelObject[];
  currentChannel: ChannelObject | undefined;
  fastChannelBannerVisible: boolean;
  /** Of the channel list. */
  onScroll: () => void;
  onPressChannelIcon: (channel: ChannelObject) => void;
  setHidePrevent: (prevented: boolean) => void;
  openEventDetail: (event: EventObject) => void;
  tuneEvent: (event: EventObject) => void;
}

/** All that the TV screen of phones and tablets draws over the video. */
export const TvOverlayPiccolo = memo(function TvOverlayPiccolo({
  blockedByParentalControl,
  channels,
  currentChannel,
  fastChannelBannerVisible,
  onScroll,
  onPressChannelIcon,
  setHidePrevent,
  openEventDetail,
  tuneEvent,
  ...trickplay
}: Props) {
  const {visible, landscape, currentEvent, leftMenuShowed, isProgressBarHeld} = trickplay;
  const styles = useStyles(stylesUpdater);
  const {orientation} = useScreenInfo();
  const {left, right, bottom} = useSafeAreaInsetsFixed();
  const [isScrolling, setScrolling] = useState(false);
  const [isPopupOpen, {on: openPopup, off: closePopup}] = useToggle();

  const isUnbought = !!currentEvent?.isPPV && !currentEvent.isEntitled;
  const isBlockedOrFailed = blockedByParentalControl || !!trickplay.playbackError;
  // `visible` alone is not enough: scrolling, a parental block or a playback error also takes the
  // controls away, while the shade ignores scrolling.
  const hasControls = visible && !isScrolling && !isBlockedOrFailed;
  // Does not look at a block or an error, so another channel can be picked when the current one
  // cannot be watched. A held progress bar hides the list.
  const hasChannelList =
    visible && landscape && !leftMenuShowed && !isProgressBarHeld && !mw.configuration.oneChannelUIEnabled;

  // Otherwise an overlay that was hidden in mid-scroll would come back without its controls.
  useChangeEffect(() => setScrolling(false), [visible]);
  // While the overlay is visible, an event that must still be bought keeps it from hiding. Nothing
  // is reported while it is hidden.
  useLazyEffect(() => {
    if (visible) setHidePrevent(isUnbought);
  }, [visible, isUnbought]);

  // Opens the popup in place of the handler passed in. The memo keeps the object the same between
  // renders, which the memoised overlay needs to skip its own.
  const handlers = useMemo(
    () => ({...trickplay.handlers, toggleHandler: openPopup}),
    [trickplay.handlers, openPopup],
  );
  const handleScroll = useFunction(() => {
    setScrolling(true);
    onScroll();
  });
  const handleChannelPress = useFunction((channel: ChannelObject) => {
    setScrolling(false);
    onPressChannelIcon(channel);
  });

  // `visible={hasControls}` comes after the spread, so it wins over the `visible` inside
  // `trickplay`. The insets go to the layer of the controls, in landscape only. The parental lock
  // falls back to the channel when there is no event.
  return (
    <>
      <ChannelBanners
        channel={currentChannel}
        event={currentEvent}
        inEpgGap={fastChannelBannerVisible}
        isBlockedOrFailed={isBlockedOrFailed}
        shouldRenderPpvMessage={!hasControls}
      />
      <View style={[styles.layer, visible && !isBlockedOrFailed && styles.shade]}>
        <View style={[styles.layer, landscape && {left, right, bottom}]}>
          <DeferredMount until={hasControls}>
            <TrickplayOverlayPiccolo {...trickplay} handlers={handlers} visible={hasControls} />
          </DeferredMount>
        </View>
        {blockedByParentalControl && currentChannel?.isAvailableByPolicy && (
          <ParentalOverlay event={currentEvent ?? currentChannel} orientation={orientation} />
        )}
        {landscape && (
          <ZapOverlay
            channels={channels}
            selectedChannel={currentChannel?.id ?? ''}
            visible={hasChannelList}
            onScroll={handleScroll}
            onPressChannelIcon={handleChannelPress}
          />
        )}
      </View>
      <DeferredMount until={isPopupOpen}>
        <EventMoreActionsPopup
          visible={isPopupOpen}
          onClose={closePopup}
          event={currentEvent}
          {...{openEventDetail, tuneEvent}}
          showEpgAction={false}
          showSubtitleAction={false}
        />
      </DeferredMount>
    </>
  );
});
