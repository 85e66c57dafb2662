import {Dimensions} from 'react-native';
import {Log} from '@/foundation/core/log';
import {getScreenInfo, type ScreenInfo} from '@/foundation/ui/screen';
import {screenDensity} from './hostScreen';

/** Adjusts the density when the device has been turned, for as long as the application runs. */
export class ScreenDensityManager {
  private adjustedFor: ScreenInfo | undefined;

  constructor(private readonly adjust = () => screenDensity.adjustScreenDensity()) {}

  start(): void {
    this.adjustedFor = getScreenInfo();
    Dimensions.addEventListener('change', ({window}) => this.onChange(getScreenInfo(window)));
  }

  private onChange(info: ScreenInfo): void {
    const before = this.adjustedFor;
    const turned =
      before !== undefined &&
      before.orientation.isPortrait !== info.orientation.isPortrait &&
      before.size.width !== info.size.width &&
      before.size.height !== info.size.height;
    if (!turned) {
      Log.debug('ScreenDensityManager', 'There is no need for density adjustments');
      return;
    }
    this.adjustedFor = info;
    this.adjust();
  }
}

export const screenDensityManager = new ScreenDensityManager();
