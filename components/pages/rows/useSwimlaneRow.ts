import {useImperativeHandle, useMemo, useRef} from 'react';
import {hasPlace, type DataFetcherState} from '@/components/kit/data';
import type {AnimatedSwimlaneHandle} from '@/components/kit/swimlanes';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {useFunction, useMouseState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {MediaObject} from '@/mw/model/media/MediaObject';
import type {VodCategory} from '../data/vodCategory';
import type {RowProps} from './RowProps';

interface Options {
  resetFocus?: (swimlane: AnimatedSwimlaneHandle) => boolean;
  focusBreadcrumb?: (swimlane: AnimatedSwimlaneHandle, category: VodCategory | undefined) => boolean;
}

export function focusFirstTile(swimlane: AnimatedSwimlaneHandle): boolean {
  // Far down a long row the first tile is no longer at hand.
  swimlane.scrollToIndex(0, {overscroll: true});
  return true;
}

/** Makes an animated swimlane a row of the stack: answers its props, and offers the row's handle. */
export const useSwimlaneRow = (
  {ref, index = 0, focused, pending, layout, insets, onLoaded, onHover, onElementFocus}: RowProps,
  {resetFocus = focusFirstTile, focusBreadcrumb}: Options = {},
) => {
  const swimlane = useRef<AnimatedSwimlaneHandle>(null);
  const {mouseEnabled} = useMouseState();
  useImperativeHandle(ref, () => ({
    onPress: () => swimlane.current?.onPress(),
    onNavigateLeft: () => swimlane.current?.scrollLeft(),
    onNavigateRight: () => swimlane.current?.scrollRight(),
    onNavigateUp: () => ({shouldStay: swimlane.current?.navigateUp() ?? false}),
    onNavigateDown: () => ({shouldStay: swimlane.current?.navigateDown() ?? false}),
    resetFocus: () => swimlane.current !== null && resetFocus(swimlane.current),
    focusBreadcrumb: category => (swimlane.current && focusBreadcrumb?.(swimlane.current, category)) ?? false,
  }));

  return {
    ref: swimlane,
    row: index,
    focused,
    pending,
    style: layout,
    // The title stands over the pictures.
    headerInsetLeft: dimensions.mediaTile.margin,
    insets: useMemo(() => ({...defaultSwimlaneInsets, ...insets}), [insets]),
    onHoverChange: onHover,
    onTileFocus: useFunction((tile: number, _row: number, item: unknown, areActionsShown: boolean) =>
      onElementFocus?.(
        tile,
        mouseEnabled || !areActionsShown,
        item instanceof MediaObject ? item : undefined,
      ),
    ),
    onHeaderTileFocus: (action: number) => onElementFocus?.(action, true),
    onDataFetcherStateChanged: (state: DataFetcherState) => {
      if (hasPlace(state)) onLoaded?.(false);
    },
    onSwimlaneEmpty: () => onLoaded?.(true),
  };
};
