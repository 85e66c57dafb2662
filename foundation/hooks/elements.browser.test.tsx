/*
 * Browser tests of the hooks behind a row: which placeholder indexes it needs, which elements it
 * draws, and how it follows a live event. Each hook runs alone with plain data or a fake in place
 * of the real model, so the expected values follow from the options given here.
 */
import {act, type ReactElement} from 'react';
import {describe, expect, it, vi} from 'vitest';
import {MediaType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {Direction} from '@/foundation/ui/constants';
import {fake} from '@/testing/fake';
import type {LiveEventObject} from '@/mw/model/media/LiveEventObject';
import {getLiveEventProps, useLiveEventUpdater, usePlaceholdersData, useRenderItemElements} from '.';
import {renderHook} from './testing/renderHook';

describe('elements of a row', () => {
  // Both ends are included: `items(0, 19)` makes 20 items.
  const items = (first: number, last: number) =>
    Array.from({length: last - first + 1}, (_, index) => ({renderIndex: first + index}));
  // The common case, which each row of the table changes in a few options: moving right, with 19
  // as the last render index.
  const options = {
    horizontal: true,
    navigationDirection: Direction.Right,
    placeholdersSupported: true,
    initialPlaceholdersCount: 6,
    additionalPlaceholdersThreshold: 5,
    additionalPlaceholdersCount: 10,
    isDataSourceFinished: false,
    getLastRenderIndex: () => 19,
    getNumberOfPages: () => 4,
  };
  // The end of a range is exclusive. With nothing loaded, the 6 initial placeholders are 0 to 5;
  // after items 0 to 19, the 10 additional ones are 20 to 29. A finished source with items 0 to 14
  // is filled only up to the last render index 19, hence 15 to 20. Moving left with items from 4
  // on, the gap 0 to 3 is filled.
  it.each([
    {name: 'nothing loaded yet', change: {itemsData: []}, range: [0, 6]},
    {
      name: 'an empty source',
      change: {itemsData: [], isDataSourceFinished: true, getNumberOfPages: () => 0},
      range: undefined,
    },
    {name: 'the end of what is loaded', change: {itemsData: items(0, 19)}, range: [20, 30]},
    {
      name: 'enough loaded ahead',
      change: {itemsData: items(0, 19), itemsDataBatch: items(0, 9)},
      range: undefined,
    },
    {
      name: 'a finished source',
      change: {itemsData: items(0, 19), isDataSourceFinished: () => true},
      range: undefined,
    },
    {
      name: 'a window before the end',
      change: {itemsData: items(0, 14), isDataSourceFinished: true},
      range: [15, 20],
    },
    {
      name: 'a way back',
      change: {itemsData: items(4, 19), navigationDirection: Direction.Left},
      range: [0, 4],
    },
    {name: 'no placeholders', change: {itemsData: [], placeholdersSupported: false}, range: undefined},
  ])('has placeholders at $range for $name', ({change, range}) => {
    const hook = renderHook(() => usePlaceholdersData({...options, ...change}), null);
    // No range exists before the first update, whatever the options are.
    expect(hook.current.getPlaceholdersIndexRange()).toBeUndefined();
    hook.current.updatePlaceholdersData();
    // Without an expected range, `range &&` below gives undefined, so the check is then for no
    // range at all.
    const [beginIndex, endIndex] = range ?? [];
    expect(hook.current.getPlaceholdersIndexRange()).toEqual(range && {beginIndex, endIndex});
  });

  it('draws placeholders, then items, or nothing', () => {
    const updatePlaceholdersData = vi.fn();
    const hook = renderHook(
      (itemsVisible: boolean) =>
        useRenderItemElements({
          itemsData: ['a', 'b'],
          itemsVisible,
          renderItemElement: item => <i key={item} />,
          renderPlaceholderElement: index => <b key={index} />,
          updatePlaceholdersData,
          getPlaceholdersIndexRange: () => ({beginIndex: 2, endIndex: 5}),
        }),
      true,
    );
    // The keys tell both the kind and the order of the elements: numbers are placeholders, letters
    // are items.
    const keys = () => hook.current.itemElements.map(({key}: ReactElement) => key);
    expect(keys()).toEqual([]);
    // Elements are made on request, not by rendering the hook. The range 2 to 5 gives the keys 2,
    // 3 and 4, placed before the items.
    act(hook.current.renderItemElements);
    expect(keys()).toEqual(['2', '3', '4', 'a', 'b']);
    expect(updatePlaceholdersData).toHaveBeenCalledTimes(1);
    hook.rerender(false);
    // Hiding the items leaves out the placeholders too, although the range is still there.
    act(hook.current.renderItemElements);
    expect(keys()).toEqual([]);
  });
});

it('follows the status of a live event on the screen', () => {
  // The fake's getters read this variable, so changing it alone renders nothing; the hook learns
  // of it through the notifier.
  let active = false;
  const liveStatusNotifier = new EventEmitter();
  const event = fake<LiveEventObject>({
    getType: () => MediaType.LiveEvent,
    getIsActive: () => active,
    getIsInactive: () => !active,
    isNow: false,
    isPast: false,
    liveStatusNotifier,
  });
  const hook = renderHook(() => useLiveEventUpdater(event), null);
  expect(hook.current).toMatchObject({isActive: false, pictureFilter: [{filterName: expect.anything()}]});
  active = true;
  act(() => liveStatusNotifier.notify('LiveStatusUpdate'));
  // `toEqual` allows no further defined property, so the picture filter of the inactive event has
  // to be gone.
  expect(hook.current).toEqual({isActive: true, isInactive: false, isNow: false, isFinished: false});
  expect(getLiveEventProps(fake<LiveEventObject>({getType: () => MediaType.Channel}))).toEqual({});
});
