import {convertJSDateToJSONDate, DateUtils} from '@/foundation/core/dates';
import {Log} from '@/foundation/core/log';
import {EventEmitter, Timer} from '@/foundation/events';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import {mw} from '@/mw/mw';
import {getTimespans, type EPGTimespan} from './EPGTimespan';

const TAG = 'EPGCache';

export enum EPGCacheEvent {
  PartiallyInitialized = 'PartiallyInitialized',
  FullyInitialized = 'FullyInitialized',
  Refreshed = 'Refreshed',
}

type EPGCacheEvents = Record<EPGCacheEvent, void>;

/** One cell of the guide's time grid. */
export interface Period {
  key: string;
  start: Date;
  end: Date;
}

/** Channels and times of a part of the guide. */
export interface EPGWindow {
  channels: ChannelObject[];
  startTime: Date;
  endTime: Date;
}

/** Many guides have small holes, and all end somewhere. */
const incompleteLifetime = 10 * DateUtils.msInMin;
const secondsInDay = 24 * DateUtils.sInHour;

/** The stored guide: its time grid, the protection of what is in use, and the clean-up of the rest. */
export class EPGTimespans extends EventEmitter<EPGCacheEvents> {
  protected eventsInTimespans = 0;
  protected timespansGeneration = 0;
  protected refreshedStartTime: Date | null = null;
  protected refreshedEndTime: Date | null = null;
  protected readonly timespansCleanupTimer = new Timer();

  // The time grid

  /** The grid starts anew at each local midnight. */
  alignTimespanTime(date: Date, down: boolean): Date {
    const size = mw.configuration.epgCacheTimespanSize * DateUtils.sInHour;
    const second = date.getHours() * DateUtils.sInHour + date.getMinutes() * 60 + date.getSeconds();
    const aligned = (down ? Math.floor(second / size) : Math.ceil(second / size)) * size;
    return new Date(
      date.getFullYear(),
      date.getMonth(),
      date.getDate(),
      0,
      0,
      Math.min(aligned, secondsInDay),
    );
  }

  buildTimespanKey(start: Date): string {
    return convertJSDateToJSONDate(start);
  }

  /** At least one: a moment on the border of two belongs to the later. */
  protected getPeriods(startTime: Date, endTime: Date): Period[] {
    const periods: Period[] = [];
    let start = this.alignTimespanTime(startTime, true);
    do {
      const end = this.alignTimespanTime(DateUtils.addSeconds(start, 1), false);
      periods.push({key: this.buildTimespanKey(start), start, end});
      start = end;
    } while (start < endTime);
    return periods;
  }

  // States of a time span

  isTimespanOutdated({retrieved}: EPGTimespan): boolean {
    return (
      DateUtils.getAge(retrieved.getTime()) > mw.configuration.epgCacheLifetimeHours * DateUtils.msInHour
    );
  }

  /** Its events leave a part of the period open, which may have been filled since they came. */
  isTimespanIncomplete({events, retrieved}: EPGTimespan, start: Date, end: Date): boolean {
    if (DateUtils.getAge(retrieved.getTime()) < incompleteLifetime) return false;
    const [first, last] = [events[0], events.at(-1)];
    return !!first && !!last && (last.end < end || first.start > start);
  }

  // The refreshed window

  /** Protects a window from the clean-up, or takes the protection back for the given channels. */
  lockRefreshedTimespans(lock: boolean, {channels, startTime, endTime}: EPGWindow): void {
    const start = this.alignTimespanTime(startTime, true);
    const end = this.alignTimespanTime(endTime, false);
    const {refreshedStartTime: lockedStart, refreshedEndTime: lockedEnd} = this;
    if (lock) {
      this.refreshedStartTime = lockedStart && lockedStart < start ? lockedStart : start;
      this.refreshedEndTime = lockedEnd && lockedEnd > end ? lockedEnd : end;
      Log.debug(
        TAG,
        'Locking refreshed timespans from',
        this.refreshedStartTime,
        'to',
        this.refreshedEndTime,
      );
      this.forEachTimespan(channels, this.refreshedStartTime, this.refreshedEndTime, span => span.lock());
      return;
    }
    if (!lockedStart || !lockedEnd) {
      Log.debug(TAG, 'There are no locked and refreshed timespans');
      return;
    }
    if (start > lockedEnd || end < lockedStart) {
      Log.debug(TAG, 'Ignoring an attempt to unlock refreshed timespans from', start, 'to', end);
      return;
    }
    this.refreshedStartTime = null;
    this.refreshedEndTime = null;
    Log.debug(TAG, 'Unlocking refreshed timespans from', lockedStart, 'to', lockedEnd);
    this.forEachTimespan(channels, lockedStart, lockedEnd, span => span.unlock());
  }

  private forEachTimespan(
    channels: readonly ChannelObject[],
    start: Date,
    end: Date,
    visit: (span: EPGTimespan) => void,
  ): void {
    const periods = this.getPeriods(start, end);
    for (const channel of channels) {
      const timespans = getTimespans(channel);
      for (const {key} of timespans ? periods : []) {
        const span = timespans?.get(key);
        if (span) visit(span);
      }
    }
  }

  // Clean-up

  /** After the last answer; but somebody who never stops scrolling must not fill the memory. */
  scheduleTimespansCleanup(): void {
    const {epgCacheMaxEventsInTimespans: limit, epgCacheTimespansCleanupTimeout: seconds} = mw.configuration;
    if (this.timespansCleanupTimer.isRunning() && this.eventsInTimespans > 2 * limit) return;
    this.timespansCleanupTimer.start(() => void this.cleanupTimespans(), seconds * DateUtils.msInSec);
  }

  cancelTimespansCleanup(): void {
    this.timespansCleanupTimer.stop();
  }

  /** Those that may go, the first to go in front. */
  findUnlockedTimespans(channels: readonly ChannelObject[]): EPGTimespan[] {
    return channels
      .flatMap(channel => [...(getTimespans(channel)?.values() ?? [])])
      .filter(({locks}) => locks <= 0)
      .map(span => ({span, isOutdated: this.isTimespanOutdated(span)}))
      .sort((a, b) => Number(b.isOutdated) - Number(a.isOutdated) || a.span.generation - b.span.generation)
      .map(({span}) => span);
  }

  async cleanupTimespans(): Promise<void> {
    const {epgCacheMaxEventsInTimespans: limit, epgCacheKeepEventsInTimespans: kept} = mw.configuration;
    if (this.eventsInTimespans <= limit) {
      Log.debug(TAG, `No need to clean up ${this.eventsInTimespans} events`);
      return;
    }
    try {
      const channels = await mw.catalog.getAllChannels();
      // Events of a lineup that has been replaced are gone with their channels.
      this.eventsInTimespans = this.countEvents(channels);
      if (this.eventsInTimespans <= limit) return;
      for (const span of this.findUnlockedTimespans(channels)) {
        if (this.eventsInTimespans <= kept) break;
        this.eventsInTimespans -= span.events.length;
        span.fill([]);
        getTimespans(span.channel)?.delete(span.key);
      }
      Log.debug(TAG, `Kept ${this.eventsInTimespans} events`);
    } catch (error) {
      Log.error(TAG, 'Cleaning up timespans failed', error);
    }
  }

  private countEvents(channels: readonly ChannelObject[]): number {
    let count = 0;
    for (const channel of channels) {
      for (const {events} of getTimespans(channel)?.values() ?? []) count += events.length;
    }
    return count;
  }
}
