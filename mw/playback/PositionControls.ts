/*
 * Holds the latest position on the stream's own time line and translates it for the viewer when it
 * is read. Native reports and rewinder steps both store their position in `playbackParameters`
 * first and then pass through `notifyPosition`, which tells listeners. During a rewind native
 * reports are stored silently, and the rewinder's steps are announced instead. Ad lookup and the
 * removal of ads from positions rest on `adSession`; without one, or while `adReportingRequired`
 * is false, positions stay as the stream gives them.
 */
import {Log} from '@/foundation/core/log';
import type {ContentType} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {NativeEventPayloads, NativePlayerAnswer} from '@/platform/player/NativePlayerModule';
import type {Ad} from './ads/Ad';
import {AdBreakType, type AdBreak} from './ads/AdBreak';
import type {AdSession} from './ads/AdSession';
import type {PlaybackLimitations} from './PlaybackLimitations';
import type {PlaybackParameters, PlaybackParametersProvider} from './PlaybackParameters';
import {PlayerEvent} from './PlayerEvent';
import type {PlayerType} from './PlayerType';
import {RewindDirection} from './rewinder/RewindDirection';
import type {PlaybackPositionModifier} from './rewinder/SetBasedPlaybackRewinder';
import type {PlaybackSession} from './sessions/PlaybackSession';
import {TrackControls} from './TrackControls';

const TAG = 'PlaybackController';

/** The part of a controller that knows where playback is, on the stream and, without the ads, for the viewer. */
export abstract class PositionControls extends TrackControls implements PlaybackParametersProvider {
  currentMedia: MediaObject | undefined;
  session: PlaybackSession | undefined;
  adSession: AdSession | undefined;
  /** Ads are taken out of this content's positions. */
  adReportingRequired = false;
  /**
   * Stream values, ads included. Do not store mapped values here, or the ads would be taken out a
   * second time on the next read.
   */
  playbackParameters: PlaybackParameters = {
    beginPosition: 0,
    endPosition: 0,
    duration: 0,
    playRate: 1,
    position: 0,
    volume: 1,
    audioMuted: false,
  };
  /** Somebody has asked for the limitations. */
  playbackLimitationsSet = false;

  constructor(
    playerType: PlayerType,
    public contentType: ContentType,
  ) {
    super(playerType);
    // Sets the held rate to 0 at the end or on a stop, so that readers of the parameters do not
    // see playback as still running.
    const onEnd = () => {
      this.playbackParameters.playRate = 0;
    };
    this.on(PlayerEvent.EndOfContent, onEnd);
    this.on(PlayerEvent.Stopped, onEnd);
  }

  abstract changeParameters(change: PlaybackParameters): Promise<NativePlayerAnswer | undefined>;
  abstract isRewinding(): boolean;
  abstract getRewindDirection(): RewindDirection | undefined;

  getPosition(): number {
    return this.playbackParameters.position ?? 0;
  }

  /** As the viewer sees them: without ads, or within the ad that plays. */
  getPlaybackParameters(): PlaybackParameters {
    // The mapped values must be spread last to win over the raw ones. Without ad mapping only
    // `duration` is replaced and the raw positions show through.
    return {...this.playbackParameters, ...this.mapPositionParameters(this.playbackParameters)};
  }

  /**
   * Unlike `getPlaybackParameters` on this class, the provider hands out the held object itself,
   * unmapped and not copied, so a change made by its user changes the controller's state.
   */
  getPlaybackParametersProvider(): PlaybackParametersProvider {
    return {getPosition: () => this.getPosition(), getPlaybackParameters: () => this.playbackParameters};
  }

  getPlaybackPositionModifier(): PlaybackPositionModifier {
    return {removeOffset: position => position};
  }

  mapPositionParameters(parameters: PlaybackParameters): PlaybackParameters {
    const {position, beginPosition = 0, endPosition = 0} = parameters;
    if (position === undefined || !this.adSession || !this.adReportingRequired) {
      return {duration: MediaUtils.getMediaDuration(this.currentMedia, this.contentType) / 1000};
    }
    const {info, sessionId} = this.adSession;
    const {ad} = this.findAd(position);
    if (ad) {
      // Within an ad the time line is the ad's own. With an ad at 600.4 lasting 30, stream
      // position 610 becomes 610 - 600 = 10 of 30; rounding the start down keeps whole positions
      // whole.
      return {
        ad,
        adSessionId: sessionId,
        beginPosition: 0,
        endPosition: ad.duration,
        duration: ad.duration,
        position: position - Math.floor(ad.timeOffset),
      };
    }
    const begin = info.mapToUserPosition(beginPosition);
    const end = info.mapToUserPosition(endPosition - beginPosition);
    return {
      ad: undefined,
      adSessionId: undefined,
      beginPosition: begin,
      endPosition: end,
      position: info.mapToUserPosition(position),
      duration: end - begin,
    };
  }

  /** The start of the last ad that must be watched between the two positions. */
  maxForwardSkipOffset(target: number, from = this.getPosition()): number | undefined {
    return this.adSession?.info.findForwardSkippedAd(from, target)?.timeOffset;
  }

  getPostrollAdPosition(): number | undefined {
    return this.adSession?.info.adBreaks.find(({type}) => type === AdBreakType.PostRoll)?.timeOffset;
  }

  positionChanged({beginPosition, endPosition, position = 0}: NativeEventPayloads['positionChanged']): void {
    const held = this.playbackParameters;
    // The old position has to be read before `Object.assign` replaces it, because `notifyPosition`
    // compares both sides of the move.
    const {position: oldPosition, playRate} = held;
    const {ad, adBreak} = this.findAd(position);
    // An ad that cannot be skipped must not stay paused, so it is set playing again below.
    // Rewinding backwards is exempt, since there the position merely passes through the ad.
    const isPausedInForcedAd =
      !!ad &&
      !ad.isSkippable &&
      playRate === 0 &&
      this.getRewindDirection() !== RewindDirection.FastBackwards;
    // Undefined limits in the report also overwrite the held ones, and a missing position is
    // stored as 0.
    Object.assign(held, {beginPosition, endPosition, position});
    this.notifyPositionChanged(oldPosition, ad, adBreak);
    if (isPausedInForcedAd) {
      // Not awaited: listeners have already been told the position, and a refused resume is only
      // logged.
      this.changeParameters({playRate: 1}).catch((error: unknown) => {
        Log.error(TAG, 'positionChanged: could not resume the ad', error);
      });
    }
    Log.ta(TAG, 'positionChanged', position);
  }

  notifyPositionChanged(
    oldPosition: number | undefined,
    ad: Ad | undefined,
    adBreak: AdBreak | undefined,
  ): void {
    // Two sources report positions during a rewind; only the rewinder's, through
    // `onRewindingPositionChanged`, may reach listeners then.
    if (!this.isRewinding()) this.notifyPosition(oldPosition, ad, adBreak);
  }

  onRewindingPositionChanged({position}: {position: number}): void {
    const oldPosition = this.playbackParameters.position;
    // Moves the position alone; begin and end stay as the last native report left them.
    this.playbackParameters.position = position;
    const {ad, adBreak} = this.findAd(position);
    this.notifyPosition(oldPosition, ad, adBreak);
  }

  getPlaybackLimitations(): PlaybackLimitations {
    this.playbackLimitationsSet = true;
    const {position} = this.playbackParameters;
    const granted = this.session?.getCurrentAsset()?.playbackLimitations;
    // Without a position no ad can be looked up, so the asset's limitations are returned alone, as
    // a copy, or as an empty object if there are none.
    if (position === undefined) return {...granted};
    const {ad, adBreak} = this.findAd(position);
    // The index counts from 0: the second of three ads gives `currentAdIndex` 1 and `numberOfAds`
    // 3.
    const ads: PlaybackLimitations = {
      adBreak:
        ad && adBreak
          ? {currentAdIndex: adBreak.ads.indexOf(ad), numberOfAds: adBreak.ads.length}
          : undefined,
      adBreaksRanges: this.adSession?.info.adBreaksRanges,
    };
    // This case must come before the next one. Rewinding back through an ad forbids a restart but
    // keeps the asset's other limitations, whereas the next case drops them for an ad that cannot
    // be skipped.
    if (ad && this.getRewindDirection() === RewindDirection.FastBackwards) {
      return {...granted, allowRestart: false, ...ads};
    }
    if (ad && !ad.isSkippable) return {allowRestart: false, ...ads};
    return {...granted, ...ads};
  }

  /**
   * Finds the break first and the ad within it; both are undefined without an ad session. Callers
   * compare the results by identity.
   */
  protected findAd(position: number): {ad: Ad | undefined; adBreak: AdBreak | undefined} {
    const info = this.adSession?.info;
    const adBreak = info?.findAdBreakInPosition(position);
    return {adBreak, ad: info?.findAdInPosition(position, adBreak)};
  }

  private notifyPosition(
    oldPosition: number | undefined,
    ad: Ad | undefined,
    adBreak: AdBreak | undefined,
  ): void {
    const info = this.adSession?.info;
    // An old position of undefined or 0 counts as unknown, so the limitations are sent then as
    // well. Otherwise they are sent only on a change of break or ad: moving from 605 to 606 within
    // one ad sends the position alone. The old ad can be looked up in the new break because that
    // test is reached only if both breaks are the same.
    if (
      !oldPosition ||
      info?.findAdBreakInPosition(oldPosition) !== adBreak ||
      info?.findAdInPosition(oldPosition, adBreak) !== ad
    ) {
      Log.debug(TAG, 'progressing into/from ads, sending PlaybackLimitationsChanged');
      this.notify(PlayerEvent.PlaybackLimitationsChanged, this.getPlaybackLimitations());
    }
    // Read through the mapping, so the new position must already be stored when this method is
    // called.
    const {beginPosition, endPosition, position, ad: playingAd} = this.getPlaybackParameters();
    this.notify(PlayerEvent.PositionChanged, {beginPosition, endPosition, position, ad: playingAd});
  }
}
