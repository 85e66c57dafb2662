/*
 * Feeds made-up layout events, direction changes and wheel events to the layout hooks and reads
 * back the sizes and styles they derive. State changes are wrapped in `act`, so the results are
 * rendered before they are checked.
 */
import {act} from 'react';
import type {LayoutChangeEvent} from 'react-native';
import {describe, expect, it, vi} from 'vitest';
import {directionManager} from '@/i18n/direction';
import {fake} from '@/testing/fake';
import {
  useContentSize,
  useLtrPositionLeft,
  useLtrRowStyle,
  useMaxWidth,
  useRtlSign,
  useScrollHandler,
  useScrollViewChunksLayout,
  useViewSize,
} from '.';
import {modes, renderHook} from './testing/renderHook';

/**
 * The position is filled in so that the exact comparisons below fail if a size hook lets x or y
 * through.
 */
const layoutEvent = (width: number, height = 0) =>
  fake<LayoutChangeEvent>({nativeEvent: {layout: {x: 1, y: 2, width, height}}});

describe('layout', () => {
  it('mirrors with the reading direction', () => {
    const hook = renderHook(() => [useRtlSign(), useLtrPositionLeft(8), useLtrRowStyle()], null);
    expect(hook.current).toEqual([1, {left: 8}, {flexDirection: 'row'}]);
    act(() => directionManager.setRtl(true));
    expect(hook.current).toEqual([-1, {right: 8}, {flexDirection: 'row-reverse'}]);
    // The direction is shared by the whole module, so it is set back for the tests that follow.
    act(() => directionManager.setRtl(false));
    expect(hook.current[0]).toBe(1);
  });

  it.each(modes)('measures until unmount in $mode', ({strict}) => {
    const onMaxWidth = vi.fn();
    const hook = renderHook(
      () => ({view: useViewSize(), content: useContentSize(), max: useMaxWidth(10, onMaxWidth)}),
      null,
      {strict},
    );
    act(() => {
      hook.current.view[1](layoutEvent(30, 20));
      hook.current.content[1](layoutEvent(5, 6));
    });
    expect([hook.current.view[0], hook.current.content[0]]).toEqual([
      {width: 30, height: 20},
      {width: 5, height: 6},
    ]);
    act(() => {
      // The three events come without a render between them. The limit starts at 10: 100 exceeds
      // it and sets 110, 105 is ignored, and 115 sets 125. Comparing with the rendered state
      // instead would let 105 through.
      for (const width of [100, 105, 115]) hook.current.max[1](layoutEvent(width));
    });
    expect(hook.current.max[0]).toBe(125);
    hook.unmount();
    // A late event after unmount is dropped, so `onMaxWidth` keeps its two calls.
    hook.current.max[1](layoutEvent(1000));
    expect(onMaxWidth.mock.calls).toEqual([[110], [125]]);
  });

  it('cuts a content into chunks', () => {
    const hook = renderHook((horizontal: boolean) => useScrollViewChunksLayout(horizontal, 3), false);
    expect(hook.current.chunksLayout).toEqual([]);
    act(() => hook.current.updateContentSize({width: 50, height: 100}));
    // 100 divided by 3 is rounded down to 33, and the last chunk takes the remaining 34, so the
    // chunks cover the content without a gap.
    expect(hook.current.chunksLayout).toEqual([
      {x: 0, y: 0, width: 50, height: 33},
      {x: 0, y: 33, width: 50, height: 33},
      {x: 0, y: 66, width: 50, height: 34},
    ]);
    act(() => hook.current.updateChunksCount(0));
    expect(hook.current.chunksLayout).toEqual([]);
  });

  it('hears the mouse wheel in pixels', () => {
    const handler = vi.fn();
    const hook = renderHook((onWheel: typeof handler) => useScrollHandler(onWheel), handler);
    window.dispatchEvent(new WheelEvent('wheel', {deltaY: 3, deltaMode: WheelEvent.DOM_DELTA_LINE}));
    // Three lines at 40 pixels each make 120.
    expect(handler).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({deltaX: 0, deltaY: 120}));
    hook.unmount();
    window.dispatchEvent(new WheelEvent('wheel', {deltaY: 3}));
    expect(handler).toHaveBeenCalledTimes(1);
  });
});
