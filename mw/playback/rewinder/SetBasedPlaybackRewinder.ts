/*
 * Moves the player by repeated seeks while trick play is on. A start fixes a base position and a
 * step; each tick adds the step to a running total, limits the target to the content and seeks
 * there through the given callback. Stops from callers, from player events and from reaching a
 * limit share one pending promise, which clears the state before Stopped is announced. A start
 * during that time waits for it.
 */
import {timeout} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import type {PlaybackEventProvider} from '../PlaybackEventProvider';
import type {PlaybackParameters, PlaybackParametersProvider} from '../PlaybackParameters';
import {PlayerEvent} from '../PlayerEvent';
import {PlaybackRewinder, PlaybackRewinderEvent} from './PlaybackRewinder';
import {RewindDirection} from './RewindDirection';

const TAG = 'SetBasedPlaybackRewinder';
const tickMs = 1000;

/**
 * Each of these ends trick play without a further seek.
 */
const endingEvents = [
  PlayerEvent.BeginOfContent,
  PlayerEvent.EndOfContent,
  PlayerEvent.EndOfNPLTVContent,
  PlayerEvent.Stopped,
] as const;

export interface PlaybackPositionModifier {
  /** Turns a position of the rewinder into the one that the player expects. */
  removeOffset(position: number): number;
}

/** Trick play by one seek a second, each further by the current step. */
export class SetBasedPlaybackRewinder extends PlaybackRewinder {
  /** Signed seconds for each tick; 0 for none. */
  private delta = 0;
  /**
   * Sum of the steps since trick play began; the target is the base position plus this.
   */
  private accumulatedDelta = 0;
  /** 0: the next start takes the player's position. */
  private currentPositionByRewinder = 0;
  /**
   * Set during a seek. Ticks go on adding up meanwhile but send no seek of their own, unless they
   * reach a limit.
   */
  private pendingRewind = false;
  /**
   * 0 means that no tick is planned, which tells start to run the first one itself.
   */
  private updateTimer = 0;
  private rewinding = false;
  /**
   * Shared by all who ask for a stop while one is under way.
   */
  private pendingStopRequest: Promise<void> | null = null;
  /** The stream is being stopped: a seek would reach the next one. */
  private isOver = false;

  constructor(
    private readonly parametersProvider: PlaybackParametersProvider,
    private readonly changeParameters: (change: {position: number}) => Promise<unknown>,
    playbackEventProvider: PlaybackEventProvider,
    private readonly playbackPositionModifier: PlaybackPositionModifier,
  ) {
    super();
    const stopOnEvent = () => void this.stopImmediately();
    for (const event of endingEvents) playbackEventProvider.on(event, stopOnEvent);
    playbackEventProvider.once(PlayerEvent.StopRequested, () => {
      // Set before the stop, so a start that waits for this stop finds it and does nothing.
      this.isOver = true;
      stopOnEvent();
    });
  }

  isRewinding(): boolean {
    return this.rewinding;
  }

  getRewindDirection(): RewindDirection | undefined {
    if (!this.rewinding || this.delta === 0) return undefined;
    return this.delta > 0 ? RewindDirection.FastForward : RewindDirection.FastBackwards;
  }

  async start(direction: RewindDirection): Promise<void> {
    if (this.isOver) return;
    if (this.pendingStopRequest) {
      Log.debug(TAG, 'Start deferred until pendingStopRequest is settled.');
      // Runs after the state has been cleared, so the deferred start takes a new base position and
      // the first speed.
      void this.pendingStopRequest.then(() => this.start(direction));
      return;
    }
    this.rewinding = true;
    this.currentPositionByRewinder ||= this.parametersProvider.getPosition();
    const delta = this.computeDelta(direction);
    Log.debug(TAG, 'Computed new delta', delta);
    // With a single configured skip the same direction gives the same step again, and no event is
    // sent.
    if (delta !== this.delta) {
      this.delta = delta;
      this.notify(PlaybackRewinderEvent.Rewinding, {position: this.currentPositionByRewinder, delta});
    }
    // A change of speed takes effect at the next planned tick instead of adding one.
    if (!this.updateTimer) void this.update(false);
  }

  stop(): Promise<void> {
    // A step of 0 yields the place reached so far, and one last seek goes there.
    return this.requestStop(() => this.rewind(this.computeParams(0).position));
  }

  stopImmediately(): Promise<void> {
    return this.requestStop(async () => {});
  }

  /**
   * A skip moves the base. A new position stops without a seek, which would compete with it; a new
   * play rate first settles at the place reached.
   */
  async updateParameters({position, skip, playRate}: PlaybackParameters): Promise<void> {
    if (!this.rewinding) return;
    Log.debug(TAG, 'Playback parameters have been changed outside of rewinder');
    this.currentPositionByRewinder += skip ?? 0;
    if (position !== undefined) {
      Log.debug(TAG, 'Playback position changed - stopping rewind and restarting parameters');
      await this.stopImmediately();
    } else if (playRate !== undefined) {
      Log.debug(TAG, 'Playback play rate changed - stopping rewind');
      await this.stop();
    }
  }

  private async update(advance = true): Promise<void> {
    const {position, end} = this.computeParams(this.delta);
    // Who hears of the position may stop trick play there and then.
    if (this.pendingStopRequest) return;
    // While the content plays, the base follows it by a second a tick. From 100 with a step of 30
    // the targets are 130, 160 and 191, as the first tick doesn't advance and later ones do so
    // after computing.
    if (advance && this.parametersProvider.getPlaybackParameters().playRate !== 0) {
      this.currentPositionByRewinder += tickMs / 1000;
    }
    // Planned before the seek, so a slow seek doesn't hold up the ticks.
    this.updateTimer = end ? 0 : timeout(() => void this.update(), tickMs);
    if (this.pendingRewind && !end) return;
    await this.rewind(position);
    if (end) await this.stopImmediately();
  }

  /**
   * Adds the step to the total and announces the position, so calling it is not a mere reading.
   */
  private computeParams(step: number): {position: number; end: boolean} {
    this.accumulatedDelta += step;
    let position = this.currentPositionByRewinder + this.accumulatedDelta;
    let end = false;
    // A result other than 0 or undefined replaces the target and ends trick play there.
    const adOffset = mw.players.main.maxForwardSkipOffset(position);
    if (adOffset) {
      position = adOffset;
      end = true;
    }
    // A missing limit becomes infinite and is never reached. With an end of 3600 a target of 3610
    // becomes 3600 and ends trick play.
    const {beginPosition = -Infinity, endPosition = Infinity} =
      this.parametersProvider.getPlaybackParameters();
    if (position <= beginPosition) {
      position = beginPosition;
      end = true;
    } else if (position >= endPosition) {
      position = endPosition;
      end = true;
    }
    Log.debug(
      TAG,
      `Updated accumulated delta to ${this.accumulatedDelta} and position to ${this.currentPositionByRewinder}`,
    );
    // Listeners get the converted position; the returned one is unconverted, because rewind
    // converts it itself.
    this.notify(PlaybackRewinderEvent.PositionChanged, {
      position: this.playbackPositionModifier.removeOffset(position),
    });
    return {position, end};
  }

  /** The same direction again steps to the next speed, and from the last one back to the first. */
  private computeDelta(direction: RewindDirection): number {
    const skips = mw.configuration.playbackRewindSkips;
    const sameDirection = Math.sign(this.delta) === direction;
    // With skips of 10, 30 and 60, a step of -30 becomes -60 on another rewind, then -10. A change
    // of direction begins at 10, and an empty list gives 0.
    const next = sameDirection ? (skips.indexOf(Math.abs(this.delta)) + 1) % skips.length : 0;
    return direction * (skips[next] ?? 0);
  }

  private async rewind(position: number): Promise<void> {
    this.pendingRewind = true;
    Log.debug(TAG, `Updating playback parameters to position ${position} seconds`);
    // A failed seek is logged and not passed on, so the flag is cleared and later ticks can seek
    // again.
    try {
      await this.changeParameters({position: this.playbackPositionModifier.removeOffset(position)});
      Log.debug(TAG, `Rewinded to position ${position} seconds`);
    } catch (error) {
      Log.error(TAG, 'rewind: failed', error);
    }
    this.pendingRewind = false;
  }

  private requestStop(finish: () => Promise<void>): Promise<void> {
    // The first request decides how trick play ends; a later one gets the same promise and its own
    // finish is not run.
    if (this.pendingStopRequest) return this.pendingStopRequest;
    if (!this.rewinding) {
      Log.debug(TAG, 'There is no need to stop a rewind');
      return Promise.resolve();
    }
    Log.debug(TAG, 'Stopping rewind');
    clearTimeout(this.updateTimer);
    this.updateTimer = 0;
    // The last seek may itself report an end of the content, which asks for a stop again.
    this.pendingStopRequest = Promise.resolve()
      .then(finish)
      .catch((error: unknown) => Log.error(TAG, 'Could not finish trick play', error))
      .then(() => {
        // Cleared even after a failed finish, and before the event, so a listener can start again
        // at once.
        this.currentPositionByRewinder = 0;
        this.accumulatedDelta = 0;
        this.delta = 0;
        this.rewinding = false;
        this.pendingStopRequest = null;
        this.notify(PlaybackRewinderEvent.Stopped);
      });
    return this.pendingStopRequest;
  }
}
