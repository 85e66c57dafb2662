/*
 * Draws the volume button with an icon that follows the main player, and places the slider beside
 * it while the button is hovered or focused. The state starts from the player's current values and
 * is then changed by its events alone: the slider asks the player for a volume, and the icon
 * changes once the player reports it. The focus is also passed on to VolumeContext, for screens
 * that need to know of it.
 */
import {memo, useContext, useState} from 'react';
import {View} from 'react-native';
import {FocusParent, MouseAwareView} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {useEventListener, useFunction} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants/directions';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerButton, type PlayerButtonProps} from './PlayerButton';
import {VolumeContext} from './VolumeContext';
import {VolumeSlider, volumeSliderContainerSize} from './VolumeSlider';

const sideways = [Direction.Left, Direction.Right];
/**
 * Shared by the calls that change the sound, so that a failed one is logged and leaves no
 * unhandled rejection.
 */
const report = (error: unknown) => Log.error('PlayerVolumeButton', 'Could not change the sound:', error);

/**
 * Half of it sticks out on each side of the hover zone: with 40, the zone would begin 20 before
 * the container and be 40 wider, which leaves 20 after it.
 */
const reach = dimensions.margins.xxLarge;

const styles = createStyles({
  // The pointer may leave the button for its slider.
  hoverZone: {
    position: 'absolute',
    top: -Math.round(reach / 2),
    start: -Math.round(reach / 2),
    width: volumeSliderContainerSize.width + reach,
    height: volumeSliderContainerSize.height + reach,
  },
});

/**
 * Muting outweighs the volume, so 0.8 muted gives SoundOff. Otherwise 0.5 is still SoundLow, 0.6
 * is SoundHigh, and SoundMax needs 1 or more.
 */
function getVolumeIcon(volume: number, muted: boolean): IconType {
  if (volume <= 0 || muted) return IconType.SoundOff;
  if (volume <= 0.5) return IconType.SoundLow;
  return volume < 1 ? IconType.SoundHigh : IconType.SoundMax;
}

/** Shows the main player's volume; the caller says what a press does. */
export const PlayerVolumeButton = memo(function PlayerVolumeButton({
  style,
  ...button
}: Omit<PlayerButtonProps, 'icon' | 'onFocus'>) {
  const {main} = mw.players;
  const {setVolumeFocused} = useContext(VolumeContext);
  const [{volume, muted}, setSound] = useState(() => ({
    volume: main.getVolume(),
    muted: main.isAudioMuted(),
  }));
  const [hovered, setHovered] = useState(false);
  const [focused, setFocused] = useState(false);

  const onVolumeChanged = (change: {volume: number}) => {
    // A reported change of volume counts as the end of muting, until an AudioMuteChange says
    // otherwise.
    setSound({volume: change.volume, muted: false});
    // Turning the volume down to 0 mutes the player too, so that its own mute state agrees with
    // the icon.
    if (change.volume <= 0) main.setAudioMuted(true).catch(report);
  };
  useEventListener(PlayerEvent.VolumeChanged, onVolumeChanged, main);
  useEventListener(
    PlayerEvent.AudioMuteChange,
    ({audioMuted}) => setSound({volume: main.getVolume(), muted: audioMuted}),
    main,
  );

  // Kept here to show the slider, and in the context for others. Without a provider the context's
  // setter does nothing.
  const handleFocus = useFunction((isFocused: boolean) => {
    setFocused(isFocused);
    setVolumeFocused(isFocused);
  });

  // The hover zone exists only while the pointer is already over the button, so it does not react
  // to a pointer that merely passes nearby. A disabled button neither traps the focus nor shows
  // the slider.
  return (
    <MouseAwareView style={style} onHoverChange={setHovered} cursorPointerOnHover={false}>
      {hovered && <View style={styles.hoverZone} />}
      <FocusParent trapFocus={!button.disabled} trapExitEdges={sideways} focusPriority={button.focusPriority}>
        <PlayerButton {...button} icon={getVolumeIcon(volume, muted)} onFocus={handleFocus} />
        {!button.disabled && (hovered || focused) && (
          <VolumeSlider
            isMuted={muted || volume <= 0}
            onVolumeChange={value => main.setVolume(value).catch(report)}
          />
        )}
      </FocusParent>
    </MouseAwareView>
  );
});
