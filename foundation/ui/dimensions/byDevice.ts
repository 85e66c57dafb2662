import {getValue, type Size} from '../screen';

/** A value for big screens, tablets and phones; a class left out takes the one before it. */
export const sized = <T>(bigScreen: T, tablet: T = bigScreen, phone: T = tablet): T =>
  getValue({defaultValue: bigScreen, tablet, mobile: phone});

type Pair = readonly [width: number, height: number];

export function box(bigScreen: Pair, tablet?: Pair, phone?: Pair): Size {
  const [width, height] = sized(bigScreen, tablet, phone);
  return {width, height};
}
