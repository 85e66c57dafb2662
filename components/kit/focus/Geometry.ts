import {Log} from '@/foundation/core/log';
import {measureBox, toNativeElement} from '@/foundation/focus';

export type ElementGeometry = {
  x: number;
  y: number;
  width: number;
  height: number;
  center: {x: number; y: number};
};

const TAG = 'Geometry';

/** Where elements stand in the window, transforms and scrolling included. */
export const Geometry = {
  measure: async (view: unknown): Promise<ElementGeometry | undefined> => {
    const element = toNativeElement(view);
    if (!element) return undefined;
    const {left: x, top: y, right, bottom} = measureBox(element);
    const width = right - x;
    const height = bottom - y;
    if (![x, y, width, height].every(Number.isFinite)) {
      Log.error(TAG, 'getGeometry: measure returned undefined values');
      return undefined;
    }
    return {x, y, width, height, center: {x: x + width / 2, y: y + height / 2}};
  },
};

/** Nothing so far: the names of elements tell enough in the log. */
export const getFocusableElementDebugDescription = (_view: unknown): string => '';
