import {
  customHeaderLeftMargin,
  hideButtonAnimationLength,
  opacityAnimationDuration,
  scrollAnimationDuration,
  showButtonAnimationLength,
  tvSafeAreaVerticalMargin,
} from '../constants';
import {basics} from './basics';
import {commerce} from './commerce';
import {controls} from './controls';
import {pictures} from './pictures';
import {playback} from './playback';
import {screens} from './screens';
import {tiles} from './tiles';

/** Sizes of the whole application in layout points, chosen once for the device class. */
export const dimensions = {
  ...basics,
  ...controls,
  ...tiles,
  pictures,
  ...screens,
  ...playback,
  ...commerce,
  customHeaderLeftMargin,
  hideButtonAnimationLength,
  opacityAnimationDuration,
  scrollAnimationDuration,
  showButtonAnimationLength,
  tvSafeAreaVerticalMargin,
};
