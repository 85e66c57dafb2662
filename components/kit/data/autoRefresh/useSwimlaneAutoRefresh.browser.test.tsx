/*
 * Lets four minutes pass over three rows and checks which row numbers the refresh events carry,
 * while the focus moves to one of the rows shortly before the third tick. Intervals are faked, so
 * `wait` brings on the ticks.
 */
import '@/testing/platforms/stbbrowser';
import {act} from 'react';
import {afterEach, expect, it, vi} from 'vitest';
import {PortalManager} from '@/components/kit/portals';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {ComponentType} from '@/mw/cms/model/Component';
import {installMw} from '@/testing/installMw';
import type {AutoRefreshComponent} from '../MetaEvent';
import {AutoRefreshEvent, autoRefreshEventEmitter} from '../MetaEventsEmitter';
import {useSwimlaneAutoRefresh} from './useSwimlaneAutoRefresh';

const row = (type: ComponentType, autoRefreshTimeInMinutes: number) => ({
  title: '',
  type,
  settings: {autoRefreshTimeInMinutes},
});
/**
 * Row 0 has a setting of 1 but is not expected among the announced ones, for its type does not
 * take part.
 */
const rows = [
  row(ComponentType.HeroBanner, 1),
  row(ComponentType.Swimlane, 0.5),
  row(ComponentType.Swimlane, 3),
];

afterEach(() => void vi.useRealTimers());

it('announces rows by the count of minutes, but not the one in use', () => {
  installMw({configuration: {swimlaneAutorefreshIdleTime: 15}});
  // The clock stands still: only ticks count.
  vi.useFakeTimers({toFake: ['setInterval', 'clearInterval']});
  const announced: number[][] = [];
  const listener = (due: readonly AutoRefreshComponent[]) => void announced.push(due.map(entry => entry.row));
  autoRefreshEventEmitter.on(AutoRefreshEvent.Refresh, listener);
  const hook = renderHook(() => useSwimlaneAutoRefresh('test', rows), undefined, {
    wrap: children => <PortalManager>{children}</PortalManager>,
  });
  const wait = (seconds: number) => act(() => void vi.advanceTimersByTime(seconds * 1000));

  wait(175);
  // At 175 s the idle time of 15 s starts, so it still runs at the tick of 180 s: rows 1 and 2 are
  // due, and row 1 is held back. By 240 s it is over, and row 1 is announced again.
  hook.current.setFocusedSwimlane({focusedRowIndex: 1, focusedElementIndex: 0});
  wait(65);
  expect(announced).toEqual([[1], [1], [2], [1]]);
  hook.unmount();
  autoRefreshEventEmitter.off(AutoRefreshEvent.Refresh, listener);
});
