import {useMemo} from 'react';
import {DirectionManagerEvent, directionManager} from '@/i18n/direction';
import {useForceUpdate} from './identity';
import {useEventListener} from './useEventListener';

export const useDirection = (): 'rtl' | 'ltr' => {
  const {forceUpdate} = useForceUpdate();
  useEventListener(DirectionManagerEvent.DirectionChanged, forceUpdate, directionManager);
  return directionManager.isRtl ? 'rtl' : 'ltr';
};

export const useRtl = (): boolean => useDirection() === 'rtl';

/** A factor for horizontal offsets and motions. */
export const useRtlSign = (): -1 | 1 => (useRtl() ? -1 : 1);

/** A row that runs from left to right in both reading directions. */
export const useLtrRowStyle = (): {flexDirection: 'row' | 'row-reverse'} => ({
  flexDirection: useRtl() ? 'row-reverse' : 'row',
});

/** A distance from the physical left: layouts mirror `left` and `right` with the reading direction. */
export const useLtrPositionLeft = (offset = 0): {left: number} | {right: number} => {
  const rtl = useRtl();
  return useMemo(() => (rtl ? {right: offset} : {left: offset}), [rtl, offset]);
};
