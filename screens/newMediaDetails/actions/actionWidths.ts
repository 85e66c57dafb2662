import {useLayoutEffect, useState} from 'react';
import type {LayoutChangeEvent} from 'react-native';
import {useFunction} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {range} from '@/foundation/utils';

/** One column of the grid that the actions stand on, and the gap between two. */
export const minActionWidth = dimensions.buttons.icon;
export const actionsSpacing = dimensions.margins.large;

const step = minActionWidth + actionsSpacing;
const cacheSize = 64;

/** The widths that an action may take in a menu that wide; the known ones while they are enough. */
export function getAvailableWidths(menuWidth: number, known: readonly number[]): readonly number[] {
  const last = known.at(-1);
  if (menuWidth === 0 || (last !== undefined && last + step > menuWidth)) return known;
  const steps = Math.max(0, Math.ceil((menuWidth - minActionWidth) / step));
  return range(steps + 1).map(index => minActionWidth + index * step);
}

const cachedWidths = new Map<string, number>();

function cacheWidth(key: string, width: number): void {
  if (!cachedWidths.has(key) && cachedWidths.size >= cacheSize) cachedWidths.clear();
  if (key) cachedWidths.set(key, width);
}

export interface ActionWidthOptions {
  availableWidths: readonly number[];
  /** The action knows its width. */
  onReady: () => void;
}

/** Measures an action once for each label and snaps it to whole columns. */
export function useActionWidth(cacheKey: string, {availableWidths, onReady}: ActionWidthOptions) {
  const [measured, setMeasured] = useState({cacheKey, width: cachedWidths.get(cacheKey)});
  if (measured.cacheKey !== cacheKey) setMeasured({cacheKey, width: cachedWidths.get(cacheKey)});
  const {width} = measured;

  const reportReady = useFunction(onReady);
  useLayoutEffect(() => {
    if (width !== undefined) reportReady();
  }, [width, reportReady]);

  // The width is a least one: a text that grows when its font arrives is measured again, never cut.
  const onLayout = useFunction(({nativeEvent: {layout}}: LayoutChangeEvent) => {
    if (layout.width === 0 || (width !== undefined && Math.round(layout.width) <= width)) return;
    const snapped = availableWidths.find(each => each >= layout.width) ?? minActionWidth;
    cacheWidth(cacheKey, snapped);
    setMeasured({cacheKey, width: snapped});
  });
  return {width, onLayout};
}
