/*
 * Queues the sounds of an alert and plays them on the audio player, between suspending and
 * resuming the main one. An end-of-content event moves on to the next sound, an error event to the
 * next source of the current sound, and an empty queue stops the run. Each start makes its own
 * token object, by which it can tell after a wait whether it is still the current one. Failed
 * player calls are logged and do not break the sequence.
 */
import {PlayerManager} from '@/components/player/manager/PlayerManager';
import {Log} from '@/foundation/core/log';
import type {AudioObject} from '@/mw/eas/AudioObject';
import type {EASAlert} from '@/mw/eas/EASAlert';
import {mw} from '@/mw/mw';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {PlayerViews} from '@/platform/player/PlayerViews';

const TAG = 'EASPlayerManager';

const attempt = (step: Promise<unknown>, failure: string): Promise<unknown> =>
  step.catch((error: unknown) => Log.warn(TAG, failure, error));

/** Plays the sounds of an alert, one after another, while the main playback is suspended. */
class AlertAudio {
  /** Each item is one sound, as the sources that it can be played from. */
  private audioItems: AudioObject[][] = [];
  /**
   * Sources of the current sound that have not been tried yet; the one being played has already
   * been taken out.
   */
  private currentAudioItem: AudioObject[] = [];
  /** Stands for the latest start until it is stopped. */
  private run: object | undefined;
  private player: typeof mw.players.audio | undefined;
  private stopping: Promise<unknown> = Promise.resolve();

  get playing(): boolean {
    return this.run !== undefined;
  }

  async start(alert: EASAlert): Promise<void> {
    const run = {};
    this.run = run;
    // Else the end of the alert before would resume what this one suspends.
    await this.stopping;
    // A stop or a newer start during the wait has changed the token, so this start ends without
    // suspending anything.
    if (this.run !== run) return;
    await attempt(PlayerManager.suspend(TAG), 'Failed to suspend the main playback');
    // Suspending takes time as well, and an alert closed meanwhile must not begin to sound.
    if (this.run === run) this.startAlertPlayback(alert);
  }

  async stop(): Promise<void> {
    if (!this.playing) return;
    // Cleared before the first wait, so `playing` turns false at once and a repeated stop returns
    // early instead of resuming twice.
    this.run = undefined;
    this.stopping = this.stopAlertPlayback().then(() =>
      attempt(PlayerManager.resume(TAG), 'Failed to resume the main playback'),
    );
    await this.stopping;
  }

  private startAlertPlayback(alert: EASAlert): void {
    this.player = mw.players.audio;
    this.player.on(PlayerEvent.EndOfContent, this.startNextAudioItem);
    this.player.on(PlayerEvent.Error, this.startNextAudioTrack);
    this.setAudioItems(alert);
    this.startNextAudioItem();
  }

  private async stopAlertPlayback(): Promise<void> {
    const {player} = this;
    this.player = undefined;
    this.clearAudioItems();
    // No player means that the alert was stopped before its playback began, so there are no
    // listeners to remove.
    if (!player) return;
    player.off(PlayerEvent.EndOfContent, this.startNextAudioItem);
    player.off(PlayerEvent.Error, this.startNextAudioTrack);
    await attempt(player.stop(), 'Failed to stop the alert audio');
  }

  private setAudioItems({id, infos, preAttentionSignal, postAttentionSignal}: EASAlert): void {
    Log.info(TAG, 'Got new EAS alert');
    // Missing signals and infos without audio are dropped: a signal, one info with three sources,
    // one with none and no closing signal give two items. Filtering also copies each list, so
    // taking sources out later leaves the alert's own lists intact.
    this.audioItems = [[preAttentionSignal], ...infos.map(info => info.broadcastAudio), [postAttentionSignal]]
      .map(tracks => tracks.filter(track => track !== undefined))
      .filter(tracks => tracks.length > 0);
    Log.info(
      TAG,
      `Found ${this.audioItems.length} audio items to be played for the incoming EAS alert ${id}`,
    );
  }

  private clearAudioItems(): void {
    this.audioItems = [];
    this.currentAudioItem = [];
  }

  /**
   * An arrow function in a field keeps `this` when the player calls it, and gives `on` and `off`
   * the same reference, without which the listener could not be removed.
   */
  private readonly startNextAudioItem = (): void => {
    const item = this.audioItems.shift();
    if (item) {
      this.currentAudioItem = item;
      this.startNextAudioTrack();
    } else {
      Log.info(TAG, 'There are no more audio items to be played - playback of a EAS message is done');
      void this.stop();
    }
  };

  private readonly startNextAudioTrack = (): void => {
    const track = this.currentAudioItem.shift();
    if (!track) {
      Log.info(TAG, 'There are no more audio tracks to be played in current audio item');
      // Every source of this sound has been tried, so the alert goes on with the next sound rather
      // than ending.
      this.startNextAudioItem();
      return;
    }
    Log.info(TAG, `Starting playback of an audio track ${track}`);
    void attempt(
      mw.players.audio.start(PlayerViews.None, track, {playRate: 1, storageTag: TAG}),
      `Failed to start playback of an audio track ${track}. Got error`,
    );
  };
}

export const EASPlayerManager = new AlertAudio();
