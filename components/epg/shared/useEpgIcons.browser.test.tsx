/*
 * Checks with a fake clock that the hook redraws by itself when a live broadcast begins and when
 * it ends, without new props. The hook runs inside a navigation context that reports a focused
 * screen.
 */
import {NavigationContext} from '@react-navigation/native';
import {act} from 'react';
import {afterEach, expect, it, vi} from 'vitest';
import {focusedNavigation} from '@/components/epg/testing/focusedNavigation';
import {createEvent, hour} from '@/components/epg/testing/guide';
import {installGuide} from '@/components/epg/testing/installGuide';
import {TagTypes} from '@/components/kit/tiles';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useEpgIcons} from './useEpgIcons';

afterEach(() => void vi.useRealTimers());

// The clock starts at 0 and the event runs from 3,600,000 to 7,200,000 ms. Steps of an hour and 1
// ms stop at 3,600,001 and 7,200,002, just past each turn, so the tags go from future to now to
// none.
it('calls a broadcast live from its start to its end', async () => {
  vi.useFakeTimers({now: 0});
  installGuide([]);
  const event = Object.defineProperties(createEvent(hour, 2 * hour), {isLiveBroadcast: {value: true}});
  const hook = renderHook(() => useEpgIcons({event}), undefined, {
    wrap: children => <NavigationContext value={focusedNavigation}>{children}</NavigationContext>,
  });
  const readTags = () => hook.current?.tags.map(({type}) => type);
  const tags = [readTags()];
  for (let passed = 0; passed < 2; passed++) {
    await act(() => vi.advanceTimersByTimeAsync(hour + 1));
    tags.push(readTags());
  }
  expect(tags).toEqual([[TagTypes.LiveBroadcastFuture], [TagTypes.LiveBroadcastNow], []]);
});
