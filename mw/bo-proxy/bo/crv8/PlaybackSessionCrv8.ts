import {DateUtils} from '@/foundation/core/dates';
import {toError} from '@/foundation/core/errors';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {isMobile, isSmartTV, isWeb} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {PlaybackSessionEvent} from '@/mw/playback/sessions/PlaybackSessionEvent';
import type {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';

const TAG = 'PlaybackSessionCrv8';

const startRepeating = (seconds: number, run: () => Promise<void>): Timer => {
  const timer = new Timer(true);
  timer.start(() => void run(), seconds * DateUtils.msInSec);
  return timer;
};

/** Tells the back office, for as long as a stream plays, that it does. */
export class PlaybackSessionCrv8 extends PlaybackSession {
  private readonly keepAliveTimer: Timer | undefined;
  private readonly geoLocationCheckTimer: Timer | undefined;

  constructor(
    id: string,
    assets: PlaybackAsset[],
    private assetId: string,
    isOffline = false,
  ) {
    super(id, assets);
    const {playbackSessionKeepAliveInterval, playbackSessionGeoLocationCheckInterval} = mw.configuration;
    if (!isOffline && playbackSessionKeepAliveInterval > 0) {
      Log.debug(TAG, `Starting to send keep alives every ${playbackSessionKeepAliveInterval} seconds`);
      this.keepAliveTimer = startRepeating(playbackSessionKeepAliveInterval, () => this.keepAlive());
    }
    const canTravel = isMobile || (isWeb && !isSmartTV);
    if (canTravel && playbackSessionGeoLocationCheckInterval > 0) {
      Log.debug(TAG, `Starting GeoLocation checks every ${playbackSessionGeoLocationCheckInterval} seconds`);
      this.geoLocationCheckTimer = startRepeating(playbackSessionGeoLocationCheckInterval, () =>
        this.checkGeoLocation(),
      );
    }
  }

  override async terminate(reason: SessionTerminationReason): Promise<void> {
    this.keepAliveTimer?.stop();
    this.geoLocationCheckTimer?.stop();
    try {
      await boProxy.bo.deletePlaybackSession(this, {reason, assetId: this.assetId});
    } catch (error) {
      Log.warn(TAG, 'Deleting the session failed', error);
    }
    this.assetId = '';
    await super.terminate(reason);
  }

  /** A refused keep-alive does not stop what plays. */
  private async keepAlive(): Promise<void> {
    try {
      await boProxy.bo.keepAlivePlaybackSession(this, {assetId: this.assetId});
    } catch (error) {
      Log.error(TAG, 'KeepAlive request failed with error', error);
      boProxy.reportingManager?.handleKeepAliveError();
    }
  }

  private async checkGeoLocation(): Promise<void> {
    try {
      await boProxy.bo.geoLocationPlaybackCheck({assetId: this.assetId});
    } catch (failure) {
      const error = toError(failure);
      // Who has not judged the location has not refused it.
      if (isPassingError(error.cause)) {
        Log.warn(TAG, 'The GeoLocation check has failed', error);
        return;
      }
      Log.debug(TAG, 'Active session is not allowed in current GeoLocation');
      this.notify(PlaybackSessionEvent.SessionError, error);
    }
  }
}
