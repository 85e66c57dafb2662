import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {createPromise} from '@/foundation/core/async';
import {EventEmitter} from '@/foundation/events';
import {LateReporter} from './LateReporter';
import type {Reporter, ReportingEvents} from './Reporter';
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

it('tries again after a failed load, and leaves nothing loaded that was never used', async () => {
  vi.spyOn(Log, 'error').mockReturnValue();
  const diary = new Diary();
  const load = vi.fn(async (): Promise<Reporter> => diary).mockRejectedValueOnce(new TypeError('offline'));
  const late = new LateReporter(load);
  late.clear();
  expect(load).not.toHaveBeenCalled();
  await expect(late.handleLoginEvent()).rejects.toThrow('offline');
  await late.handleLoginEvent();
  expect(diary.entries).toEqual(['login']);
});
