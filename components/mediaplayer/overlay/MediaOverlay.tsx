/*
 * Puts the controls, details, progress bar and back button over the picture and moves the focus
 * between them and a holder while they are hidden. Props bring the state of the player and the
 * binge; hooks add the focus handling and the watch and purchase actions. From these it derives
 * the handlers and the set of controls, then renders one of two layouts: controls with details, or
 * on phones and tablets an episode overlay that takes their place. The overlay stays mounted when
 * hidden, merely transparent, so its state survives.
 */
import {useMemo, useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {BackButton} from '@/components/kit/inputs/BackButton';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {FocusPrison} from '@/components/kit/swimlanes/standalone/FocusPrison';
import {toMedia} from '@/components/mediaplayer/PlayerSource';
import {AdBreakShortDetailsView} from '@/components/player/controls/AdBreakShortDetailsView';
import {controlsPaddingBottom, controlsPaddingHorizontal} from '@/components/player/controls/controlsLayout';
import {FullScreenTouchableView} from '@/components/player/controls/FullScreenTouchableView';
import {toPlaybackControls} from '@/components/player/controls/toPlaybackControls';
import {attempt} from '@/components/player/hooks/transport';
import {PlayerProgressBarSmart} from '@/components/player/progress/PlayerProgressBarSmart';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {Log} from '@/foundation/core/log';
import {isLiveEvent, isSingleRecording, isTitle} from '@/foundation/domain/guards';
import {highestFocusPriority} from '@/foundation/focus/FocusParentContext';
import {
  useChangeEffect,
  useFunction,
  useMouseState,
  useNavigation,
  useSafeAwait,
  useThrottle,
} from '@/foundation/hooks';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {defaultThrottle} from '@/foundation/ui/constants/behaviour';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {MediaOverlayPlayerControls} from './MediaOverlayPlayerControls';
import type {MediaOverlayProps} from './MediaOverlayProps';
import {TouchDetails} from './TouchDetails';
import {useOverlayFocus} from './useOverlayFocus';
import {useOverlayWatching} from './useOverlayWatching';

/**
 * Both this and the component below are imported when needed: this one is rendered where isMobile
 * is false, the other where it is true, so a device need not load the code of both.
 */
const DetailsGrosso = loadOnDemand(
  async () => (await import('./MediaOverlay.grosso')).MediaOverlayDetailsGrosso,
);
const OverlaysPiccolo = loadOnDemand(
  async () => (await import('./MediaOverlay.piccolo')).MediaOverlayPiccolo,
);

const {margins, player} = dimensions;
/**
 * `box-none` lets touches through the layer itself while its children still receive them.
 */
const layer = {...StyleSheet.absoluteFill, pointerEvents: 'box-none'} as const;

const stylesUpdater = new StylesUpdater(({playerScreen}) =>
  createStyles({
    overlay: {...layer, backgroundColor: playerScreen.overlay},
    layer,
    unseen: {opacity: 0},
    holder: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
    area: {
      ...layer,
      ...(isBigScreen && {
        top: player.bigScreenPadding.top,
        bottom: controlsPaddingBottom,
        marginHorizontal: controlsPaddingHorizontal,
      }),
    },
    controls: {flex: 1, pointerEvents: 'box-none'},
    bar: isBigScreen
      ? {marginTop: margins.huge}
      : {position: 'absolute', bottom: controlsPaddingBottom, width: '90%', alignSelf: 'center'},
    backButton: isMobile ? {top: margins.large, start: margins.xxLarge} : {start: controlsPaddingHorizontal},
  }),
);

/** The controls, the details and the progress bar over the media player. There is one for each source. */
export function MediaOverlay(props: MediaOverlayProps) {
  const {source, visible, binge, abilities, paused, playbackError, isProgressBarHeld, contentLocation, show} =
    props;
  const {main} = mw.players;
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const safeAwait = useSafeAwait();
  const {mouseEnabled} = useMouseState();
  const media = toMedia(source);
  const focus = useOverlayFocus(props);
  const {detailButtonsHandlers, goToLiveHandler, renderPaymentFlow, purchases} = useOverlayWatching(props);
  // A moving mouse fires in quick succession; the throttle limits how often that calls `show`.
  const heartbeat = useThrottle(show, defaultThrottle);

  const [isEpisodeListOpen, setEpisodeListOpen] = useState(false);
  // Opening the list while the media plays also pauses it. Closing the list does not resume, and
  // opening it when already paused leaves the playback as it is.
  const episodesHandler = useFunction(() => {
    if (!isEpisodeListOpen && !paused) props.handlers.playPauseHandler?.();
    setEpisodeListOpen(!isEpisodeListOpen);
  });
  // Resuming playback, by whatever control, closes the list.
  useChangeEffect(() => paused || setEpisodeListOpen(false), [paused]);
  // Brings up the overlay when the second of the two flags turns true, as the binge offer could
  // not be seen in a hidden one.
  useChangeEffect(
    () => binge.shouldShowBinge && binge.bingeActive && show(),
    [binge.shouldShowBinge, binge.bingeActive],
  );

  // The nearest button, to which the focus would fall, is the one that restarts.
  const hasStrip = isEpisodeListOpen || binge.bingeActive;
  useChangeEffect(() => hasStrip || focus.focusButtons(), [hasStrip]);

  const {limitations, visualSeek, hasTracks: subtitles} = abilities;
  const {adBreak} = limitations;
  // `episodesHandler` and `goToLiveHandler` come last and replace handlers of the same name from
  // the props.
  const handlers = useMemo(
    () => ({...props.handlers, episodesHandler, goToLiveHandler}),
    [props.handlers, episodesHandler, goToLiveHandler],
  );
  // With both limits undefined a big screen gets pause and restart. Once allowPause arrives as
  // false, isUnknown is false and the value from toPlaybackControls counts again. Restart
  // disappears on an explicit false, and the button for the previous event is off in every case.
  const playbackControls = useMemo(() => {
    const controls = toPlaybackControls(limitations, {visualSeek, subtitles});
    // Else the focus would have to wait for the stream on the button that restarts it.
    const isUnknown = limitations.allowPause === undefined && limitations.allowRestart === undefined;
    return {
      ...controls,
      pausePlay: controls.pausePlay || (isBigScreen && isUnknown),
      restart: isBigScreen && (limitations.allowRestart ?? true),
      goToPreviousEvent: false,
    };
  }, [limitations, visualSeek, subtitles]);

  // The screen is left after the stop has gone through. While a call to action plays it stays,
  // because the stop handler in useCtaOverlay restarts the interrupted media only on a focused
  // screen. With the overlay hidden nothing is stopped, yet the press still counts as handled.
  const onBackPressed = useFunction(() => {
    Log.info('MediaOverlay', `Back button pressed, visible=${visible}`);
    // Stopping a call to action brings back what it has interrupted.
    const leaves = !props.ctaPlaybackRunning;
    if (visible) void safeAwait(attempt('stop', main.stop())).then(() => leaves && navigation?.goBack());
    return true;
  });

  // Without a media object there are no details, and neither the big screen panel nor the overlays
  // for phones and tablets are rendered.
  const details = media && {
    media,
    binge,
    contentLocation,
    isEpisodeListOpen,
    handlers: detailButtonsHandlers,
  };
  // An ad break comes first on every device, since the details of the media do not describe what
  // is on screen then.
  const renderDetails = () => {
    if (adBreak) return <AdBreakShortDetailsView adBreak={adBreak} />;
    if (isMobile) return <TouchDetails source={source} />;
    return details && <DetailsGrosso {...details} overlayVisible={visible} purchases={purchases} />;
  };

  // The controls and the back button go away under an episode overlay. A playback error removes
  // that overlay and brings the back button back, so there is a way out.
  const isCovered = isMobile && (binge.bingeActive || isEpisodeListOpen);
  // Fades the controls and the back button during a drag; the progress bar is outside the faded
  // view and remains visible.
  const whileSeeking = isMobile && isProgressBarHeld && styles.unseen;
  // With a mouse, moving and clicking both show the overlay. By touch, a tap beside the buttons
  // hides it.
  const touch = {style: StyleSheet.absoluteFill, ...(mouseEnabled && {onMouseMove: heartbeat})};

  // Just one of the two focus parents is active at a time: the holder, which on big screens gives
  // the focus a place to rest, or the overlay. The touchable view after them exists only while the
  // overlay is hidden. Lying on top, it takes the tap that shows the overlay, which would
  // otherwise land on a transparent button. The payment flow comes last and so lies above
  // everything else.
  return (
    <>
      <FocusParent
        debugName="MediaOverlay.holder"
        active={!visible}
        onReady={focus.onHolderReady}
        style={styles.holder}
      >
        {isBigScreen && (
          <FocusPrison debugName="MediaOverlay" style={styles.holder} testID="player_focus_holder" />
        )}
      </FocusParent>
      <FocusParent
        debugName="MediaOverlay.overlays"
        active={visible}
        enterStrategy="byPriority"
        onReady={focus.onControlsReady}
        style={[playbackError ? styles.layer : styles.overlay, !visible && styles.unseen]}
        testID="media_overlay"
      >
        <FullScreenTouchableView {...touch} onPress={mouseEnabled ? show : props.hide}>
          {!playbackError && !isCovered && (
            <View style={styles.area}>
              <View style={[styles.controls, whileSeeking]}>
                <MediaOverlayPlayerControls
                  {...{media, handlers, paused, playbackControls, renderDetails}}
                  rewindDirection={props.rewindDirection}
                  isAd={!!adBreak}
                  mediaOverlayVisible={visible}
                  onReady={focus.onButtonsReady}
                />
              </View>
              {(isTitle(media) || isSingleRecording(media) || isLiveEvent(media)) && (
                <FocusParent
                  focusPriority={props.focusProgressBarOnAppear ? highestFocusPriority : 0}
                  style={styles.bar}
                >
                  <PlayerProgressBarSmart
                    media={media}
                    playedMedia={media}
                    player={main}
                    skipStep={mw.configuration.playbackSkip}
                    onDragChange={focus.onDragChange}
                  />
                </FocusParent>
              )}
            </View>
          )}
          {(!isCovered || playbackError) && (
            <BackButton
              isOverVideo
              size={isBigScreen ? 60 : dimensions.icon.large}
              onPress={onBackPressed}
              style={[styles.backButton, whileSeeking]}
            />
          )}
          {isCovered && details && !playbackError && (
            <OverlaysPiccolo
              {...details}
              onBackPressed={onBackPressed}
              onSeriesOverlayClose={() => setEpisodeListOpen(false)}
            />
          )}
        </FullScreenTouchableView>
      </FocusParent>
      {!visible && <FullScreenTouchableView {...touch} onPress={show} />}
      {renderPaymentFlow()}
    </>
  );
}
MediaOverlay.displayName = 'MediaOverlay';
