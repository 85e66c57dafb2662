import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {LiveEventNotification, Metadata} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {LiveEventObject, type LiveStatusUpdate} from './LiveEventObject';
import {PlaybackStreamObject} from './PlaybackStreamObject';
import {ProductObject} from './ProductObject';

type Listener = (update: LiveStatusUpdate) => void;

const start = new Date('2026-07-09T20:00:00Z');
const at = (time: string) => vi.setSystemTime(new Date(`2026-07-09T${time}Z`));
const updater = {
  usesApi: false,
  listeners: new Set<Listener>(),
  addListener: (_event: unknown, listener: Listener) => void updater.listeners.add(listener),
  removeListener: (_event: unknown, listener: Listener) => void updater.listeners.delete(listener),
};

const create = () =>
  new LiveEventObject({
    id: '1',
    name: 'Match',
    start,
    metadata: new Metadata(),
    country: '',
    language: '',
    pictures: [],
    product: new ProductObject('1'),
    streams: [new PlaybackStreamObject('s', 'mp4', '')],
  });

beforeEach(() => {
  vi.useFakeTimers();
  updater.usesApi = false;
  installMw({
    configuration: {liveEventDefaultDurationInMins: 120, liveEventLiveTimeWindow: 30 * 60_000},
    liveEventStatusUpdater: updater,
  });
});
afterEach(() => void vi.useRealTimers());

it('lasts the default time when no end is known', () => {
  const event = create();
  expect(event.end).toEqual(new Date('2026-07-09T22:00:00Z'));
  expect(event.metadata.duration).toBe(7200);
});

it.each([
  ['19:29:59', 'inactive'],
  ['19:30:00', 'active'],
  ['21:59:59', 'active'],
  ['22:00:00', 'neither'],
])('by the clock it is at %s %s', (time, state) => {
  at(time);
  const event = create();
  expect([event.getIsActive(), event.getIsInactive()]).toEqual([state === 'active', state === 'inactive']);
});

it('follows the status updates while somebody listens, and only then', () => {
  updater.usesApi = true;
  at('20:30:00');
  const event = create();
  const listener = vi.fn();
  expect([event.getIsActive(), event.getIsInactive(), event.progress]).toEqual([false, true, 0]);

  event.liveStatusNotifier.on(LiveEventNotification.LiveStatusUpdate, listener);
  for (const tell of updater.listeners) tell({isLive: true});
  expect(listener).toHaveBeenCalledExactlyOnceWith({isLive: true});
  expect([event.getIsActive(), event.isNow, event.progress]).toEqual([true, true, 0.25]);

  event.liveStatusNotifier.off(LiveEventNotification.LiveStatusUpdate, listener);
  expect(updater.listeners.size).toBe(0);
});
