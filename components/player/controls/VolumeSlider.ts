import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {controlsRowHeight} from './controlsLayout';

/** Of the button and the slider together. */
export const volumeSliderContainerSize = {
  width: controlsRowHeight + dimensions.inputs.width.volumeSlider,
  height: controlsRowHeight,
};

interface Props {
  isMuted: boolean;
  /** From 0 to 1. */
  onVolumeChange: (volume: number) => void;
}

/** The place for a slider beside the volume button; the device's own keys set the volume. */
export function VolumeSlider(_props: Props) {
  useEffectOnce(() => Log.warn('VolumeSlider', 'Not implemented'));
  return null;
}
