/*
 * Draws the layers over the picture and decides which of them may hold the focus. The playback
 * object says what is shown, while the remote control hook gives the overlay state, the typed
 * digits and whether the screen is in front. From these come two flags, one for the controls and
 * one for the parental lock, on which the focus flow and the focus holder depend. Presses and
 * mouse moves lead back into the hook's showControls.
 */
import {useContext, useRef} from 'react';
import {StyleSheet, View} from 'react-native';
import {STBMenuContext} from '@/components/kit/contexts';
import {FocusParent} from '@/components/kit/focus';
import {GradientFill} from '@/components/kit/images/GradientFill';
import {BackButton} from '@/components/kit/inputs/BackButton';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {TvOverlayState} from '@/components/mediadetails/launcher/tvScreenModes';
import {
  controlsPaddingBottom,
  controlsPaddingHorizontal,
  controlsRowHeight,
} from '@/components/player/controls/controlsLayout';
import {FullScreenTouchableView} from '@/components/player/controls/FullScreenTouchableView';
import {PlayerControlsViewGrosso} from '@/components/player/controls/PlayerControlsView.grosso';
import {PlayerProgressBarSmart} from '@/components/player/progress/PlayerProgressBarSmart';
import type {OnDragChange} from '@/components/player/progress/useSeekDrag';
import {ChannelInfo} from '@/components/zapper/grosso/ChannelInfo';
import {ParentalOverlay} from '@/components/zapper/overlay/ParentalOverlay';
import type {FocusParentHandle} from '@/foundation/focus';
import {useFunction, useMouseState, useThrottle} from '@/foundation/hooks';
import {defaultThrottle} from '@/foundation/ui/constants/behaviour';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {useTvOverlayFocusFlow} from '@/screens/tv/hooks/useTvOverlayFocusFlow';
import type {TvPlayback} from '@/screens/tv/hooks/useTvPlayback';
import type {useTvRemoteControl} from './useTvRemoteControl';

const {margins} = dimensions;
/**
 * One stop for each opacity of the shade below, in the same order: 0.94 at 0, 0.78 at 0.62 and 0
 * at 1. Adding a stop needs another opacity as well.
 */
const shadeStops = [0, 0.62, 1];

/**
 * The colours are derived from the background of the theme, so they sit in an updater and not
 * among the fixed styles.
 */
const stylesUpdater = new StylesUpdater(({playerMaskGradient: {background}}) => ({
  shade: [0.94, 0.78, 0].map(opacity => transparent(background, opacity)),
}));

/**
 * With box-none a view takes no touches itself but its children do, so the empty parts of the
 * layer and the panel let a press through to the touchable view around them. The holder takes no
 * touches at all.
 */
const styles = createStyles({
  holder: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'box-none'},
  panel: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    paddingTop: 200,
    paddingHorizontal: controlsPaddingHorizontal,
    paddingBottom: controlsPaddingBottom,
    pointerEvents: 'box-none',
  },
  controls: {height: controlsRowHeight},
  withPreviousEvent: {marginTop: margins.xxxxLarge},
  bar: {marginTop: margins.huge},
});

interface Props {
  tv: TvPlayback;
  remote: ReturnType<typeof useTvRemoteControl>;
}

/** All that lies over the picture of the TV screen on big screens. */
export function TvOverlayGrosso({tv, remote: {overlayState, digits, showControls, isInFront}}: Props) {
  const {
    overlayVisible,
    currentChannel,
    currentEvent,
    comingChannel,
    playedMedia,
    isBlocked,
    buttonsVisibility,
  } = tv;
  const {shade} = useStyles(stylesUpdater);
  const {mouseEnabled} = useMouseState();
  const menu = useContext(STBMenuContext);
  // Filled by onReady of the button row and undefined until then, hence the optional call when a
  // drag ends.
  const buttons = useRef<FocusParentHandle>(undefined);
  // In the states Zap and ChannelNumberInput the panel shows the channel's information alone,
  // without buttons or progress bar.
  const hasControls = overlayVisible && overlayState === TvOverlayState.Trickplays;
  // The lock gives way as soon as the viewer moves on. If he types 12 on a blocked channel, digits
  // is set and hasLock turns false; the overlay state is then ChannelNumberInput, so hasControls
  // is false too, and FocusPrison is mounted in their place.
  const hasLock = isBlocked && !!currentChannel?.isAvailableByPolicy && !comingChannel && !digits;

  // The focus is asked for on appearing and on hiding only while the screen is in front, so that
  // the overlay does not draw it away from the menu, a modal or another screen.
  const {onParentReady} = useTvOverlayFocusFlow({
    visible: hasControls,
    focusOnAppear: isInFront,
    focusOnHide: isInFront,
    overlayState,
    content: hasLock,
  });

  // The overlay must not hide under a drag, so hiding is prevented under the key progressBar until
  // the call with false releases it. The focus then returns to the buttons, except when a mouse is
  // in use or the details say outright that the bar was not focused; missing details count as
  // focused.
  const onDragChange: OnDragChange = useFunction((isDragging, details) => {
    tv.setHidePrevented('progressBar', isDragging);
    if (!isDragging && !mouseEnabled && details?.focused !== false)
      buttons.current?.focus({enterStrategy: 'byPriority'});
  });
  // Mouse moves come in quick succession, so they are throttled before each one shows the controls
  // again.
  const onMouseMove = useThrottle(() => isInFront && showControls(), defaultThrottle);

  // Once the menu has the focus, the remote control hook counts this screen as inactive and
  // ignores its keys. Without a menu in the context, only the overlay is hidden.
  const openMenu = () => {
    tv.hideOverlay();
    menu?.focusMenu();
    return true;
  };

  return (
    <FullScreenTouchableView
      onPress={showControls}
      {...(mouseEnabled && {onMouseMove})}
      style={StyleSheet.absoluteFill}
    >
      <FocusParent
        debugName="TvOverlay"
        trapFocus
        enterStrategy="byPriority"
        onReady={onParentReady}
        style={styles.layer}
      >
        {!hasControls && !hasLock && <FocusPrison style={styles.holder} testID="tv_focus_holder" />}
        {(overlayVisible || !!digits) && (
          <View style={styles.panel} testID="tv_overlay">
            <GradientFill colors={shade} locations={shadeStops} />
            <ChannelInfo
              channel={comingChannel ?? currentChannel}
              event={currentEvent}
              isLoading={!!comingChannel || !playedMedia}
              adBreak={buttonsVisibility.playback.adBreak}
              {...{isBlocked, digits}}
            />
            {hasControls && (
              <>
                <View
                  style={[
                    styles.controls,
                    buttonsVisibility.playback.goToPreviousEvent && styles.withPreviousEvent,
                  ]}
                >
                  <PlayerControlsViewGrosso
                    mediaOverlayVisible
                    buttonsVisibility={buttonsVisibility}
                    handlers={tv.handlers}
                    paused={tv.paused}
                    rewindDirection={tv.rewindDirection}
                    playbackError={tv.hasFailed}
                    onReady={row => (buttons.current = row)}
                  />
                </View>
                {currentEvent && (
                  <View style={styles.bar}>
                    <PlayerProgressBarSmart
                      media={currentEvent}
                      playedMedia={playedMedia}
                      player={mw.players.main}
                      skipStep={mw.configuration.playbackSkip}
                      onDragChange={onDragChange}
                    />
                  </View>
                )}
              </>
            )}
          </View>
        )}
        {hasLock && <ParentalOverlay event={currentEvent ?? currentChannel} />}
        {mouseEnabled && isInFront && overlayVisible && (hasControls || isBlocked) && (
          <BackButton isOverVideo onPress={openMenu} />
        )}
      </FocusParent>
    </FullScreenTouchableView>
  );
}
