/*
 * Draws the splash picture for its own background type and the app background otherwise, also for
 * undefined.
 */
import {AppBackground} from './AppBackground';
import {BackgroundType} from './BackgroundType';
import {SplashBackground} from './SplashBackground';

export const ScreenBackground = ({backgroundType}: {backgroundType?: BackgroundType | undefined}) =>
  backgroundType === BackgroundType.SplashBackground ? <SplashBackground /> : <AppBackground />;
