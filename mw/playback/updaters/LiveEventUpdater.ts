import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {getKnownEndOnAir} from '@/mw/catalog/endOnAir';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {StartRequest} from '../PlaybackController';
import type {BlockingStatus, MediaUpdate} from '../PlayerEvents';
import {EventUpdaterEvents} from './EventUpdaterEvents';
import {Updater, type UpdateOptions} from './Updater';

const TAG = 'LiveEventUpdater';

/** Hides the picture, or shows it, as parental control decides. */
export interface PCManager {
  changePCStatus(status: BlockingStatus): Promise<unknown>;
}

export interface LiveEventUpdaterOptions {
  channel: ChannelObject | undefined;
  event?: EventObject | undefined;
  pcManager: PCManager;
  /** Parental control cannot be unlocked in advance. */
  forcePCCheck?: boolean;
  onNewEPGEvent: (update: MediaUpdate | undefined) => void;
}

/** Follows the programme of a channel at the playing position, in seconds since the epoch. */
export class LiveEventUpdater extends Updater {
  protected currentEvent: EventObject | null;
  protected readonly channel: ChannelObject | undefined;
  private readonly pcManager: PCManager;
  private readonly forcePCCheck: boolean;
  /** The viewer has unlocked this playback in advance; counts for one programme. */
  private forcePCUnlock = false;

  constructor({channel, event, pcManager, forcePCCheck = false, onNewEPGEvent}: LiveEventUpdaterOptions) {
    super();
    this.channel = channel;
    this.currentEvent = event ?? null;
    this.pcManager = pcManager;
    this.forcePCCheck = forcePCCheck;
    // The player hears of a programme before parental control decides on it.
    this.on(EventUpdaterEvents.NewEvent, onNewEPGEvent);
    this.on(EventUpdaterEvents.NewEvent, update => this.onNewEPGEvent(update));
  }

  getCurrentEvent(): EventObject | null {
    return this.currentEvent;
  }

  setCurrentEvent(event: EventObject | null): void {
    this.currentEvent = event;
  }

  setForcePCUnlock(forcePCUnlock: boolean): void {
    this.forcePCUnlock = forcePCUnlock;
  }

  beforeStart({playbackParameters}: Pick<StartRequest, 'playbackParameters'>): void {
    this.forcePCUnlock = !!playbackParameters.forcePCUnlock;
  }

  /** For position reports: dropped while an update runs or is delayed. */
  triggerUpdate(position: number, options?: UpdateOptions): void {
    if (!this.canUpdate()) return;
    this.waitForUpdate(position, options).catch((error: unknown) => {
      Log.error(TAG, 'Error while updating current event', error);
    });
  }

  /** Settles when the programme at the position is known, or cannot be. */
  async waitForUpdate(position: number, options?: UpdateOptions): Promise<void> {
    if (!this.isUpdateNeeded(position)) return;
    Log.debug(TAG, 'waitForUpdate: update event');
    await this.update(new Date(position * 1000), options);
  }

  isUpdateNeeded(position: number): boolean {
    const {currentEvent} = this;
    const date = new Date(position * 1000);
    return !currentEvent || this.isOver(currentEvent, date) || date < currentEvent.start;
  }

  protected isOver(event: EventObject, date: Date): boolean {
    return date > event.end && date.getTime() > getKnownEndOnAir(event, this.channel);
  }

  protected loadCurrentEvent(channel: ChannelObject, date: Date): Promise<EventObject | null> {
    return mw.catalog.getEvent(channel, date);
  }

  protected async updateData(date: Date, options: UpdateOptions): Promise<void> {
    if (!this.channel) {
      Log.error(TAG, 'updateData: Channel not set');
      throw new Error(ErrorType.InvalidParameter);
    }
    Log.debug(TAG, 'updateData: getCurrentEvent');
    const event = await this.loadCurrentEvent(this.channel, date);
    const changed = this.isNews(event);
    this.currentEvent = event;
    Log.debug(TAG, 'updateData: getCurrentEvent: update success', changed, event);
    if (changed) this.triggerNewEPGEventNotification(date, event, options);
  }

  protected isNews(event: EventObject | null): boolean {
    return !this.currentEvent?.equals(event);
  }

  protected handleError(error: unknown): void {
    Log.error(TAG, 'handleError', error);
    this.notify(EventUpdaterEvents.NewEvent);
  }

  triggerNewEPGEventNotification(
    date = new Date(),
    event?: EventObject | null,
    options?: UpdateOptions,
  ): void {
    if (!event) {
      Log.debug(TAG, 'triggerNewEPGEventNotification: no event data');
      this.notify(EventUpdaterEvents.NewEvent);
      return;
    }
    const update: MediaUpdate = {
      event,
      changedPosition: date.getTime() / 1000,
      updatedOnPositionChangeRequest: !!options?.scheduledOnPositionChangeRequest,
    };
    this.notify(EventUpdaterEvents.NewEvent, update);
  }

  private onNewEPGEvent(update: MediaUpdate | undefined): void {
    void this.updatePCBlocked(update?.event);
    this.forcePCUnlock = false;
  }

  async updatePCBlocked(
    event = this.currentEvent ?? undefined,
    forcePCUnlock = this.forcePCUnlock,
  ): Promise<void> {
    const isUnlocked = forcePCUnlock && !this.forcePCCheck;
    const blocked = !isUnlocked && (event?.isBlocked() ?? !isPCDisabled());
    try {
      await this.setPCBlocked(blocked);
    } catch (error) {
      Log.error(TAG, `updatePCBlocked: ${blocked ? 'blocking' : 'unblocking'} failed`, error);
    }
  }

  setPCBlocked(blocked: boolean): Promise<unknown> {
    const event = this.currentEvent ?? undefined;
    return this.pcManager.changePCStatus({event, blocked, channel: this.channel});
  }
}
