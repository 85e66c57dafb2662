/*
 * Checks that the date button renames its day when midnight passes, although its date prop stays
 * the same.
 */
import {act} from 'react';
import {createRoot} from 'react-dom/client';
import {expect, it, onTestFinished, vi} from 'vitest';
import {installGuide, onScreen} from '@/components/epg/testing/installGuide';
import {doNothing} from '@/foundation/core/functions';
import {DateBarItem} from './DateBarItem';

it('no longer calls a day today when midnight has passed over an open guide', async () => {
  // One minute before midnight, so the 120 seconds below end at 00:01 of the next day.
  vi.useFakeTimers({now: new Date(2026, 4, 20, 23, 59)});
  installGuide([]);
  const host = document.createElement('div');
  const root = createRoot(host);
  // Runs after a failure as well. The unmount comes first, while the fake clock that the
  // component's timers belong to is still installed.
  onTestFinished(() => {
    act(() => root.unmount());
    vi.useRealTimers();
  });
  act(() => root.render(onScreen(<DateBarItem date={new Date()} onJumpToDatePress={doNothing} />)));
  const before = host.textContent;
  await act(() => vi.advanceTimersByTimeAsync(120_000));
  expect(before).toContain('TODAY');
  expect(host.textContent).toContain('YESTERDAY');
});
