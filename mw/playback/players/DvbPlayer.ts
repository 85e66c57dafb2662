import {Log} from '@/foundation/core/log';
import type {PlaybackStopReason} from '@/foundation/domain';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {NativeEventPayloads, NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {StartRequest} from '../PlaybackController';
import type {PlaybackLimitations} from '../PlaybackLimitations';
import type {PlaybackParameters} from '../PlaybackParameters';
import type {PlaybackStopInfo} from '../PlaybackStopInfo';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerType} from '../PlayerType';
import type {Track} from '../tracks/tracks';
import {LiveEventUpdater} from '../updaters/LiveEventUpdater';
import {GuidedLivePlayer} from './GuidedLivePlayer';

const TAG = 'DvbPlayer';

/** Plays a channel of the device's tuner. The screen decides on parental control before the stream starts. */
export class DvbPlayer extends GuidedLivePlayer {
  constructor(playerType: PlayerType) {
    super(playerType, LiveEventUpdater);
    this.once(PlayerEvent.PositionChanged, ({position = 0}) => {
      this.playbackStartTime = new Date(position * 1000);
    });
  }

  override setBlocked(blocked: boolean): void {
    Log.debug(TAG, 'setBlocked', blocked);
    this.notify(PlayerEvent.ParentalControlInitialized, blocked);
  }

  override positionChanged(record: NativeEventPayloads['positionChanged']): void {
    const position = record.position || this.getDefaultPosition();
    super.positionChanged({...record, position});
    this.eventUpdater?.triggerUpdate(position);
  }

  override getPlaybackLimitations(): PlaybackLimitations {
    const {allowRestart = true} = super.getPlaybackLimitations();
    return {
      allowRestart: allowRestart && !!this.eventUpdater?.getCurrentEvent()?.hasTstv,
      allowPause: false,
      allowSkipBackward: false,
      allowRewind: false,
    };
  }

  override getDefaultAudioTrack(): Track | undefined {
    return super.getDefaultAudioTrack() ?? this.getCurrentAudioTrack();
  }

  protected override shouldAddAdvertisementHeaders(): boolean {
    return false;
  }

  protected override async startPlayback(request: StartRequest): Promise<NativePlayerAnswer> {
    await this.beforeStart(request);
    const playbackParameters = {...request.playbackParameters};
    if (!isPCDisabled()) {
      const blocked = await this.askForParentalControl();
      Log.info(TAG, 'starting with PC', blocked);
      Object.assign(playbackParameters, {hideVideo: blocked, dvbMute: blocked});
    }
    return super.startPlayback({...request, playbackParameters});
  }

  protected override async onStop(info: PlaybackStopInfo, parameters: PlaybackParameters): Promise<unknown> {
    Log.debug(TAG, 'onStop');
    this.notify(PlayerEvent.StopRequested, info);
    try {
      const [answer] = await Promise.all([this.setParameters(parameters), this.endAllSessions(info.reason)]);
      return answer;
    } finally {
      this.url = '';
    }
  }

  /** A tuner brings picture and sound together. */
  protected override onPCBlockedChanged(): void {
    this.notifyVideoHidden();
  }

  /** Waits for the screen's answer for as long as it takes. */
  private async askForParentalControl(): Promise<boolean> {
    await this.eventUpdater?.waitForUpdate(Date.now() / 1000);
    this.throwIfOver();
    const answer = new Promise<boolean>(resolve => {
      this.once(PlayerEvent.ParentalControlInitialized, resolve);
    });
    this.notify(PlayerEvent.BlockedByParentalControl, {
      event: this.eventUpdater?.getCurrentEvent() ?? undefined,
      blocked: true,
      channel: this.currentMedia,
    });
    return answer;
  }

  private async endAllSessions(reason: PlaybackStopReason): Promise<void> {
    await this.sessions.waitForOpening();
    await this.sessions.end(reason);
  }
}
