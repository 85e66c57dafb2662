/*
 * Polls the entitlement state of a title and emits StateChanged once it is no longer in progress.
 * refreshAndStart makes the first refresh at once and then either notifies or hands over to start.
 * From there each check plans the next one through the debounced call, until the state settles or
 * stop is called. A failed check counts as not settled, so the polling outlives errors.
 */
import {cancelablePipeline, debounce, type CancelablePipeline, type Debounced} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {isTitle} from '@/foundation/domain/guards';
import {EntitlementState} from '@/foundation/domain/mediaKinds';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const TAG = 'EntitlementStateChangeNotifier';

export enum EntitlementStateChangeEvent {
  StateChanged = 0,
}

const isInProgress = (media: MediaObject): boolean =>
  isTitle(media) && media.entitlementState === EntitlementState.EntitlementInProgress;

/** Follows one title from its purchase until the back office has granted or refused it. */
export class EntitlementStateChangeNotifier extends EventEmitter<{
  [EntitlementStateChangeEvent.StateChanged]: void;
}> {
  static readonly defaultCheckDelayMs = 300_000;

  /** Refreshes at once; what has settled by then is told at once. */
  readonly refreshAndStart: CancelablePipeline<[MediaObject], void>;
  private readonly debounceCheckEntitlementState: Debounced<[MediaObject], void>;
  private started = false;
  /** A check that is under way at a stop must neither go on nor tell. */
  private stops = 0;

  constructor(
    private readonly updateEntitlementState: (media: MediaObject) => Promise<unknown>,
    checkDelayMs?: number,
  ) {
    super();
    // Without a delay, or with one of zero, the default of five minutes applies.
    this.debounceCheckEntitlementState = debounce(
      (media: MediaObject) => this.checkEntitlementState(media),
      checkDelayMs || EntitlementStateChangeNotifier.defaultCheckDelayMs,
    );
    // The media itself is passed to the second step, because the result of the update is dropped
    // and the new state is read from the object.
    this.refreshAndStart = cancelablePipeline(
      (media: MediaObject) => updateEntitlementState(media).then(() => media),
      media =>
        isInProgress(media) ? this.start(media) : this.notify(EntitlementStateChangeEvent.StateChanged),
    );
  }

  start(media: MediaObject): void {
    // Starting with media that is not in progress ends whatever was being followed.
    if (!isInProgress(media)) return this.stop();
    this.started = true;
    this.scheduleCheck(media);
  }

  stop(): void {
    this.debounceCheckEntitlementState.abort();
    this.refreshAndStart.cancel();
    this.started = false;
    this.stops++;
  }

  isStarted(): boolean {
    return this.started;
  }

  async checkEntitlementState(media: MediaObject): Promise<void> {
    // The count is taken before the wait and compared after it. The started flag could not serve
    // here: a stop followed by a new start would leave it true, and the old check would go on
    // beside the new one.
    const {stops} = this;
    let hasSettled = false;
    try {
      await this.updateEntitlementState(media);
      hasSettled = !isInProgress(media);
    } catch (error) {
      Log.error(TAG, `Error getting entitlement state for ${media.id}`, error);
    }
    if (stops !== this.stops) return;
    if (!hasSettled) return this.scheduleCheck(media);
    this.notify(EntitlementStateChangeEvent.StateChanged);
    this.stop();
  }

  private scheduleCheck(media: MediaObject): void {
    this.debounceCheckEntitlementState(media).catch((error: unknown) => {
      Log.error(TAG, `Failed to check entitlement state for ${media.id}`, error);
    });
  }
}
