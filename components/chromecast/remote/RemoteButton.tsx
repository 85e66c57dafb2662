/*
 * Holds the icon button of the cast remotes and, built on it, the button that switches between
 * play and pause.
 */
import {send} from '@/components/chromecast/sender/receiver';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';

const styles = createStyles({disabled: {opacity: dimensions.opacity.xlow}});

interface Props {
  icon: IconType;
  onPress: () => void;
  size?: number | undefined;
  color?: string | undefined;
  disabled?: boolean | undefined;
}

/**
 * The test id is made from the icon, so tests find a button by the icon it shows at that moment.
 */
export const RemoteButton = ({icon, onPress, size = dimensions.icon.small, color, disabled}: Props) => (
  <Interactive {...{onPress, disabled}} style={disabled && styles.disabled} testID={`button_cast_${icon}`}>
    <Icon type={icon} size={size} color={color} />
  </Interactive>
);

/**
 * An undefined `paused` counts as playing: the button shows Pause and sends `pause()`. The icon
 * and the command test the same value and must keep agreeing.
 */
export const RemotePlayPauseButton = ({
  paused,
  ...look
}: {paused: boolean | undefined} & Pick<Props, 'size' | 'disabled'>) => (
  <RemoteButton
    {...look}
    icon={paused ? IconType.Play : IconType.Pause}
    onPress={() => send(paused ? ChromecastModule.play() : ChromecastModule.pause())}
  />
);
