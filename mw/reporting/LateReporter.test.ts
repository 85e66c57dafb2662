/*
 * Checks LateReporter against a Diary, a reporter that writes down what it is told. The tests
 * supply the loader, so calls can be made before, during and after the load, and the entries show
 * what arrived and in which order. The second test swaps the diary's player handler to record
 * times and positions instead, and the third makes the first load fail.
 */
import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {createPromise} from '@/foundation/core/async';
import {ContentType} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {eventTime} from './eventTime';
import {LateReporter} from './LateReporter';
import type {PlayerEventContext, Reporter, ReportingEvents} from './Reporter';
import {ReportingEvent} from './ReportingEvent';

class Diary extends EventEmitter<ReportingEvents> implements Reporter {
  readonly entries: string[] = [];
  private readonly write = (entry: string) => void this.entries.push(entry);
  handleLoginEvent = async () => this.write('login');
  handleBeforeLogoutEvent = async () => this.write('before logout');
  handleLogoutEvent = () => this.write('logout');
  handleKeepAliveError = () => this.write('keep-alive');
  handlePlayerEvent = (event: string) => this.write(event);
  handleUIEvent = (event: string) => this.write(event);
  override clear(): void {
    super.clear();
    this.write('clear');
  }
}

it('is loaded with the first event and hears everything in order', async () => {
  const arrival = createPromise<Reporter>();
  const load = vi.fn(() => arrival.promise);
  const late = new LateReporter(load);
  const onUnauthorized = vi.fn();
  late.on(ReportingEvent.Unauthorized, onUnauthorized);
  expect(load).not.toHaveBeenCalled();

  // The first event starts the load; the login and the second event queue behind it. Resolving the
  // arrival replays all three in one go, so 'second' is already written when the awaited login
  // goes on.
  late.handleUIEvent('first');
  const login = late.handleLoginEvent();
  late.handleUIEvent('second');
  const diary = new Diary();
  arrival.resolve(diary);
  await login;
  late.handleUIEvent('third');
  diary.notify(ReportingEvent.Unauthorized);
  late.clear();
  expect(diary.entries).toEqual(['first', 'login', 'second', 'third', 'clear']);
  expect(load).toHaveBeenCalledTimes(1);
  expect(onUnauthorized).toHaveBeenCalledTimes(1);
});

it('tells who comes late when it was and where the player was, not where it has come to', async () => {
  vi.useFakeTimers({now: 0});
  let position = 1;
  installMw({players: {main: {getParameters: () => ({position})}}});
  const context = {
    contentType: ContentType.VOD,
    media: fake<MediaObject>({}),
    position: 0,
    isRewinding: false,
  };
  const diary = new Diary();
  const heard: [number, number | undefined][] = [];
  diary.handlePlayerEvent = (_event: string, _params?: unknown, told?: PlayerEventContext) =>
    void heard.push([eventTime(), told?.mainPlayerParameters?.position]);
  const late = new LateReporter(async () => diary);
  // Nothing is awaited in this loop, so the loader's promise has not settled yet and both events
  // are held: position 1 at 1000 and position 2 at 2000. Each must keep its own values although
  // position is 3 and the clock 9000 at the replay.
  for (; position < 3; position++) {
    vi.setSystemTime(position * 1000);
    late.handlePlayerEvent(PlayerEvent.PositionChanged, {}, context);
  }
  vi.setSystemTime(9000);
  await late.handleLoginEvent();
  // The reporter is there by now, so the context is passed on as it is, without the main player's
  // parameters: hence undefined in the last entry.
  late.handlePlayerEvent(PlayerEvent.PositionChanged, {}, context);
  expect(heard).toEqual([
    [1000, 1],
    [2000, 2],
    [9000, undefined],
  ]);
  vi.useRealTimers();
});

it('tries again after a failed load, and leaves nothing loaded that was never used', async () => {
  vi.spyOn(Log, 'error').mockReturnValue();
  const diary = new Diary();
  // Only the first call is rejected; later calls fall back to the diary.
  const load = vi.fn(async (): Promise<Reporter> => diary).mockRejectedValueOnce(new TypeError('offline'));
  const late = new LateReporter(load);
  late.handleLogoutEvent();
  late.clear();
  expect(load).not.toHaveBeenCalled();
  await expect(late.handleLoginEvent()).rejects.toThrow('offline');
  await late.handleLoginEvent();
  // One login, not two: the failed load dropped the first one from the queue.
  expect(diary.entries).toEqual(['login']);
});
