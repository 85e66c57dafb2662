import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {StartRequest} from '../PlaybackController';
import type {MediaUpdate} from '../PlayerEvents';
import type {LiveEventUpdater, LiveEventUpdaterOptions, PCManager} from './LiveEventUpdater';

/** Makes, feeds and releases the updater of a live player. */
export class LiveEventUpdaterHandler<U extends LiveEventUpdater = LiveEventUpdater> {
  private current: U | undefined;

  constructor(
    private readonly updater: new (options: LiveEventUpdaterOptions) => U,
    private readonly pcManager: PCManager,
    private readonly onNewEPGEvent: (update: MediaUpdate | undefined) => void,
    private readonly onEventUpdaterChanged: (updater: U | undefined) => void,
  ) {}

  get eventUpdater(): U | undefined {
    return this.current;
  }

  set eventUpdater(updater: U | undefined) {
    this.current = updater;
    this.onEventUpdaterChanged(updater);
  }

  initialize(channel: ChannelObject): void {
    this.clearUpdater();
    this.eventUpdater = new this.updater({
      channel,
      pcManager: this.pcManager,
      onNewEPGEvent: update => this.onNewEPGEvent(update),
    });
  }

  beforeStart(request: StartRequest): void {
    this.eventUpdater?.beforeStart(request);
  }

  onRewindingPositionChanged({position}: {position: number}): void {
    this.eventUpdater?.triggerUpdate(position, {scheduledOnPositionChangeRequest: true});
  }

  stop(): void {
    this.clearUpdater();
  }

  onStopped(): void {
    this.clearUpdater();
  }

  clearUpdater(): void {
    Log.debug('LiveEventUpdaterHandler', 'clearUpdater');
    this.eventUpdater?.release();
    this.eventUpdater = undefined;
  }
}
