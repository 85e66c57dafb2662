/*
 * Wraps the shared slider for the receiver's volume. A drag keeps its value locally and reports it
 * at a limited rate, and the release reports the final value unthrottled. Outside a drag the
 * slider follows `currentVolume`.
 */
import {memo, useRef, useState} from 'react';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {Slider} from '@/components/player/slider/Slider';
import {useThrottle} from '@/foundation/hooks';
import {defaultThrottle} from '@/foundation/ui/constants/behaviour';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({chromecast: {volumeBar}, volume}) => ({
  segment: {
    belowValue: {backgroundColor: volumeBar.current},
    aboveValue: {backgroundColor: volumeBar.available},
  },
  knob: {backgroundColor: volume.background.knob},
}));

const styles = createStyles({
  row: {flexDirection: 'row', alignItems: 'center', gap: dimensions.margins.large},
  slider: {flex: 1},
});

interface Props {
  /** From 0 to 1. */
  currentVolume: number;
  onVolumeChange: (volume: number) => void;
}

/** While it is dragged it shows the finger, and not what the receiver reports. */
export const ChromecastVolumeSlider = memo(function ChromecastVolumeSlider({
  currentVolume,
  onVolumeChange,
}: Props) {
  const colors = useStyles(stylesUpdater);
  // Undefined means that no drag is going on. Zero is a real volume, which is why the value below
  // falls back with `??`.
  const [dragged, setDragged] = useState<number>();
  const latest = useRef(currentVolume);
  // Limits how often a drag reaches the owner, and through it the receiver.
  const report = useThrottle(onVolumeChange, defaultThrottle);

  const move = (volume: number) => {
    latest.current = volume;
    setDragged(volume);
    report(volume);
  };
  // The throttle may have held back the last step, so the release sends it directly. If a drag
  // ends at 0.45 and the last report was 0.4, 0.45 still goes out. The ref supplies it without
  // waiting for a render.
  const release = () => {
    setDragged(undefined);
    onVolumeChange(latest.current);
  };

  return (
    <View style={styles.row}>
      <Icon type={IconType.Volume} size={dimensions.icon.xsmall} />
      <View style={styles.slider}>
        <Slider
          min={0}
          max={1}
          step={0}
          value={dragged ?? currentVolume}
          styles={colors}
          onValueChange={move}
          onDragEnd={release}
        />
      </View>
    </View>
  );
});
