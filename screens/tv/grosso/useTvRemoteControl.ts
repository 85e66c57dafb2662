/*
 * Turns key presses into channel changes, player commands and overlay states. Zap keys come as
 * native events, digits through useRemoteControl and the others through usePlayerKeys, and a
 * channel picked by any of them goes through zapTo, which shows the overlay before it tunes. The
 * overlay state is kept here, whereas its visibility belongs to the playback object, so the two
 * are brought into line during render.
 */
import {useRef, useState} from 'react';
import {useSTBMenuState} from '@/components/kit/contexts';
import {findChannelByDirection} from '@/components/mediadetails/launcher/tvScreenHelpers';
import {TvOverlayState} from '@/components/mediadetails/launcher/tvScreenModes';
import {stopWinding} from '@/components/player/hooks/transport';
import {usePlayerKeys} from '@/components/player/hooks/usePlayerKeys';
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {findNearestChannel} from '@/components/zapper/channelBar/findNearestChannel';
import {tvScreenConstants} from '@/components/zapper/channelBar/tvScreenConstants';
import {useRemoteControl} from '@/components/zapper/channelBar/useRemoteControl';
import {
  useChangeEffect,
  useFunction,
  useIsScreenFocused,
  useLazyEffect,
  useNativeActionHandler,
} from '@/foundation/hooks';
import {
  KeyState,
  NativeActionEvent,
  NativeActions,
  type NativeActionPayload,
} from '@/foundation/nativeActions';
import {Direction} from '@/foundation/ui/constants/directions';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import type {TvPlayback} from '@/screens/tv/hooks/useTvPlayback';

const {Zap, Trickplays, ChannelNumberInput} = TvOverlayState;
const {
  ChannelUp,
  ChannelDown,
  Up,
  Down,
  Left,
  Right,
  Ok,
  PlayLastChannel,
  Info,
  Record: RecordKey,
} = NativeActions;

const zapKeys: Partial<Record<NativeActions, Direction>> = {
  [ChannelUp]: Direction.Up,
  [ChannelDown]: Direction.Down,
  [Up]: Direction.Up,
  [Down]: Direction.Down,
};

/** The keys of the TV screen on big screens, and the state of the overlay to which they lead. */
export function useTvRemoteControl(
  tv: TvPlayback,
  channels: readonly ChannelObject[],
  modalVisible: boolean,
) {
  const {handlers, overlayVisible, showOverlay, hideOverlay, isBlocked} = tv;
  const {isScreenFocused} = useIsScreenFocused();
  const isMenuFocused = useSTBMenuState()?.hasFocus ?? false;
  // Also returned as isInFront, so keys and focus follow one and the same rule.
  const active = isScreenFocused && !isMenuFocused && !modalVisible;
  const [chosenState, setState] = useState(Zap);
  // Set during render, so React renders again before anything is drawn with the stale state. An
  // overlay that was hidden thus comes back in Zap, and a blocked channel cannot keep the
  // controls. The test against Zap is what ends the repetition.
  if (chosenState !== Zap && (!overlayVisible || isBlocked)) setState(Zap);

  const show = (state: TvOverlayState) => {
    setState(state);
    showOverlay();
  };
  const showControls = useFunction(() => show(Trickplays));

  const zapTo = async (channel: ChannelObject | undefined) => {
    // Leaves before the overlay is shown, so a search that finds no channel has no visible effect.
    if (!channel || mw.configuration.oneChannelUIEnabled) return;
    show(Zap);
    await tv.updateCurrentChannel(channel);
  };

  const {
    channelNumberString: digits,
    cancelInput,
    tuneImmediately,
  } = useRemoteControl({
    channels: isMenuFocused ? [] : channels,
    tune: number => zapTo(findNearestChannel(channels, number)),
  });
  // Digits outrank the chosen state: typing over the controls gives ChannelNumberInput at once.
  // The effect on digits below sets the chosen state to Zap, so the controls do not return when
  // the input ends.
  const overlayState = digits ? ChannelNumberInput : chosenState;

  useLazyEffect(() => (isScreenFocused ? show(Zap) : hideOverlay()), [isScreenFocused]);
  useChangeEffect(() => digits && show(Zap), [digits]);
  useChangeEffect(() => tv.rewindDirection && showControls(), [tv.rewindDirection]);
  // The first channel may take longer to find than the overlay stays.
  useChangeEffect(() => isScreenFocused && showOverlay(), [tv.playedMedia]);

  // Only the repeats of a held key are thinned out: every press counts.
  const lastStep = useRef<{action: NativeActions; time: number}>(undefined);
  // A key-up clears the last step before any return, so the next press of the same key is not
  // throttled. With the controls open, Up and Down stop here and merely keep the overlay shown in
  // onOtherKey, while ChannelUp and ChannelDown still zap.
  const handleZapKey = ({action, keyState}: NativeActionPayload) => {
    const direction = zapKeys[action];
    if (direction === undefined) return;
    const last = lastStep.current;
    if (keyState === KeyState.KeyUp) lastStep.current = undefined;
    if (keyState === KeyState.KeyUp || (overlayState === Trickplays && (action === Up || action === Down)))
      return;
    if (last?.action === action && Date.now() - last.time < tvScreenConstants.channelKeyThrottle) return;
    lastStep.current = {action, time: Date.now()};
    cancelInput();
    // Steps are counted from the channel that is still coming. With channel 5 playing and 6 on its
    // way, another step goes on from 6, so quick presses add up.
    void zapTo(findChannelByDirection(direction, channels, tv.comingChannel ?? tv.currentChannel));
  };
  useNativeActionHandler({actionType: NativeActionEvent, handler: handleZapKey, active});

  // The order matters for Ok: with digits typed it tunes to them at once, and only without them
  // does it show the controls.
  const onOtherKey = (action: NativeActions) => {
    if (action === Ok && digits) tuneImmediately();
    else if (action === Ok || action === Left || action === Right) showControls();
    else if (action === PlayLastChannel) void zapTo(PlayerManager.getLastChannel());
    else if (action === Info) handlers.moreInfoHandler?.();
    else if (action === RecordKey && tv.buttonsVisibility.recordingButtonState) handlers.recordHandler?.();
    else if (overlayState === Trickplays && (action === Up || action === Down)) showOverlay();
  };
  usePlayerKeys({active, handlers, showControls, onOtherKey});

  // Each press undoes one thing: the digits first, then winding, then the overlay. With digits
  // typed over a visible overlay, the first press clears the digits and a later one hides the
  // overlay. False means that nothing was left to undo here.
  const onBack = useFunction((): boolean => {
    if (!active) return false;
    if (digits) cancelInput();
    else if (mw.players.main.isRewinding()) void stopWinding();
    else if (overlayVisible) hideOverlay();
    else return false;
    return true;
  });

  return {overlayState, digits, showControls, onBack, isInFront: active};
}
