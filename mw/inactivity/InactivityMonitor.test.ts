/*
 * Runs the monitor on fake time, with limits of 120 minutes in general, 30 on the home screen and
 * 3 for a reaction. Each event is recorded with the state that the monitor still reports at that
 * moment, so the strings read as transitions from old to new.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {InactivityMonitor, UserInactivityState} from './InactivityMonitor';

const {Active, SuspectedInactive, Inactive} = UserInactivityState;
const minute = 60_000;

let application: {currentState: string};
let monitor: InactivityMonitor;
let states: string[];

beforeEach(() => {
  vi.useFakeTimers({now: 0});
  application = {currentState: 'active'};
  // Created after the fake timers are installed, because the monitor takes its first activity time
  // in the constructor.
  monitor = new InactivityMonitor({appStateEmitter: application});
  states = [];
  for (const state of [Active, SuspectedInactive, Inactive]) {
    monitor.on(state, () => states.push(`${monitor.userInactivityState} > ${state}`));
  }
  monitor.initialize({
    inactivityTimeoutInMinutes: 120,
    inactivityHomeScreenTimeoutInMinutes: 30,
    reactionTimeoutInSeconds: 180,
  });
});
afterEach(() => {
  monitor.uninitialize();
  vi.useRealTimers();
});

it('suspects, waits for a reaction, is sure, and takes it back at the next activity', () => {
  monitor.start();
  // Checks run every 30 seconds, so the one at exactly 120 minutes is the first to find the limit
  // reached.
  vi.advanceTimersByTime(120 * minute - 1);
  expect(states).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(states).toEqual(['Active > SuspectedInactive']);
  vi.advanceTimersByTime(3 * minute);
  monitor.reportActivity();
  expect(states.slice(1)).toEqual(['SuspectedInactive > Inactive', 'Inactive > Active']);
  expect(monitor.userInactivityState).toBe(Active);
});

it('does not take a clock that is put forward for hours without a viewer', () => {
  monitor.start();
  // Moves the wall clock only; idle time comes from performance.now() and counts just the 10
  // minutes that pass.
  vi.setSystemTime(180 * minute);
  vi.advanceTimersByTime(10 * minute);
  expect([states, monitor.idleTimeMs]).toEqual([[], 10 * minute]);
});

it('forgets its suspicion when the user reacts in time', () => {
  monitor.start();
  vi.advanceTimersByTime(121 * minute);
  monitor.reportActivity();
  // Runs past minute 123, when the reaction time would have ended had it not been stopped.
  vi.advanceTimersByTime(10 * minute);
  expect(states).toEqual(['Active > SuspectedInactive', 'SuspectedInactive > Active']);
});

it('has a time-out of its own on the home screen, also none', () => {
  monitor.start();
  monitor.setHomeScreenFocused(true);
  vi.advanceTimersByTime(30 * minute);
  expect(states).toHaveLength(1);

  // The home screen is still focused, and -1 switches its limit off while the general one keeps
  // the monitor enabled.
  monitor.initialize({
    inactivityTimeoutInMinutes: 120,
    inactivityHomeScreenTimeoutInMinutes: -1,
    reactionTimeoutInSeconds: 180,
  });
  monitor.reportActivity();
  vi.advanceTimersByTime(300 * minute);
  expect(states).toEqual(['Active > SuspectedInactive', 'SuspectedInactive > Active']);
});

it('declares nobody inactive while the application is in the background', () => {
  monitor.start();
  vi.advanceTimersByTime(120 * minute);
  application.currentState = 'background';
  // The reaction time ends at minute 123 in the background, so the state is still
  // SuspectedInactive when activity is reported.
  vi.advanceTimersByTime(10 * minute);
  monitor.reportActivity();
  expect(states).toEqual(['Active > SuspectedInactive', 'SuspectedInactive > Active']);
});

it('does nothing without time-outs or once stopped', () => {
  monitor.start();
  monitor.stop();
  vi.advanceTimersByTime(300 * minute);
  monitor.initialize({
    inactivityTimeoutInMinutes: 0,
    inactivityHomeScreenTimeoutInMinutes: 0,
    reactionTimeoutInSeconds: 180,
  });
  monitor.start();
  expect([monitor.started, states, vi.getTimerCount()]).toEqual([false, [], 0]);
});
