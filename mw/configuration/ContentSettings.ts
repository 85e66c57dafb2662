/*
 * Answers questions about playback, recording, purchases and advertising by combining
 * configuration values with the platform, the customer's state and the back office's abilities.
 * The configuration is read afresh when a getter is asked, so a newly applied layer shows at once;
 * playbackCdnURL is the exception and keeps its first result for the life of the instance. Getters
 * that go through the inherited isFeatureBOSupported need a back office to be set up first, except
 * isEPGFilteringEnabled, which checks for one itself.
 */
import {DateUtils} from '@/foundation/core/dates';
import {PVRRecordingScope, RecordOption} from '@/foundation/domain';
import {isAndroid, isAndroidMobile, isAnyBrowser, isIOS, isMobile, isTVOS} from '@/foundation/platform';
import {withinBoundaries} from '@/foundation/utils';
import {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {BuildPlatform, PurchaseFlowType} from '@/packages/brand/current';
import {getPlatformFeatures} from './environment';
import {ServiceSettings} from './ServiceSettings';
import {zvff} from './zvff';

/**
 * The order matters: isAndroid holds on televisions as well as phones, and isIOS holds on tvOS.
 * Other devices get an empty string, which matches no platform of a QualityLimit and so leaves
 * playback unlimited.
 */
const findQualityPlatform = (): string => {
  if (isAndroidMobile) return 'android';
  if (isAndroid) return 'androidTv';
  if (isTVOS) return 'tvos';
  return isIOS ? 'ios' : '';
};

const qualityPlatform = findQualityPlatform();

// A shorter wait between attempts would only load a server that is down.
const shortestRetryDelay = 5;
const defaultRetryDelay = 30;

/**
 * A brand that says nothing about tracking counts as not consenting.
 */
const mayTrackOn = (platform: BuildPlatform): boolean =>
  getPlatformFeatures(platform).EnabledAppTrackingTransparency ?? false;

/** Content, playback, commerce and advertising. */
export class ContentSettings extends ServiceSettings {
  private _cdnUrl: {protocol: string; path: string} | null = null;

  public get isEPGFilteringEnabled(): boolean {
    // The check for an initialised back office has to come first, because the feature question
    // throws without one.
    if (!boProxy.initialized || !this.isFeatureBOSupported(BODependantFeatures.EPGFiltering)) return false;
    const {EPGChannelsFilteringEnabled, EPGChannelsFilteringGenresCS} = zvff.getConfig().EPG;
    // Switched on but without genres, filtering still counts as off.
    return EPGChannelsFilteringEnabled && !!EPGChannelsFilteringGenresCS;
  }

  /** Kept from the first reading on. */
  public get playbackCdnURL(): {protocol: string; path: string} {
    if (!this._cdnUrl) {
      const [first = '', second] = (zvff.getConfig().Playback.CDNURL ?? '').split('://');
      this._cdnUrl = second === undefined ? {protocol: '', path: first} : {protocol: first, path: second};
    }
    return this._cdnUrl;
  }

  public get BPKEnabled(): boolean {
    return zvff.getConfig().Playback.CDNType === 'BROADPEAK';
  }

  public get GRREnabled(): boolean {
    return zvff.getConfig().Playback.CDNType === 'GenericRequestRouter';
  }

  public get playbackRetryDelayInSeconds(): number {
    const {RetryDelay} = zvff.getConfig().Playback.RestorePlayback;
    // 6 stays 6, while 5, 0 or a negative number gives 30.
    return RetryDelay > shortestRetryDelay ? RetryDelay : defaultRetryDelay;
  }

  /** Lines of the picture; 0 for no limit. */
  public get playbackMaxResolution(): number {
    // With a single entry for `ios` and 720, an iOS device gets 720 and a tvOS device 0.
    const {enabled, platformMapping} = zvff.getConfig().Playback.LimitPlaybackQuality;
    if (!enabled) return 0;
    // The remote configuration cannot carry an empty list: the record then comes without one.
    return platformMapping?.find(({platform}) => platform === qualityPlatform)?.maxResolution || 0;
  }

  public get isNPVREnabled(): boolean {
    return this.isFeatureBOSupported(BODependantFeatures.PVR) && zvff.getConfig().PVR.EnabledNPVR;
  }

  /**
   * Asks about the present customer rather than the back office: signed in and with quota left.
   * The quota is the cached one.
   */
  public get isNPVRPossible(): boolean {
    return (
      !mw.customer.isAnonymous && zvff.getConfig().PVR.EnabledNPVR && mw.pvr.getCachedPVRQuota().available > 0
    );
  }

  public get newOrNextEpisodesRecordOption(): RecordOption {
    return this.isOnlyNewEpisodesEnabled ? RecordOption.New : RecordOption.Next;
  }

  /**
   * Follows the same switch as newOrNextEpisodesRecordOption, so that option and scope agree.
   */
  public get newOrNextRecordingScope(): PVRRecordingScope {
    return this.isOnlyNewEpisodesEnabled ? PVRRecordingScope.OnlyNew : PVRRecordingScope.OnlyNext;
  }

  public get isRecordingFromStartingSeasonEnabled(): boolean {
    return this.isFeatureBOSupported(BODependantFeatures.SeriesPVRSeedSeasonSelection);
  }

  /** A fraction of the interval. */
  public get recordingsRefreshIntervalJitter(): number {
    // 15 percent gives 0.15.
    return zvff.getConfig().PVR.RecordingsRefreshIntervalJitterPercentage / 100;
  }

  public get areSearchFiltersEnabled(): boolean {
    return !this.isCrv8() && zvff.getConfig().Search.SearchFiltersEnabled;
  }

  public get enabledWatchlist(): boolean {
    return !mw.customer.isAnonymous && zvff.getConfig().Watchlist.EnabledWatchlist;
  }

  /** Milliseconds. */
  public get liveEventLiveTimeWindow(): number {
    // A negative window counts as 0; 5 minutes give 300,000.
    return Math.max(0, zvff.getConfig().LiveEvent.LiveTimeWindow) * DateUtils.msInMin;
  }

  public get isDownloadEnabled(): boolean {
    return !mw.customer.isAnonymous && isMobile && zvff.getConfig().Download.DownloadEnabled;
  }

  public get isPurchaseAllowed(): boolean {
    return (
      !mw.customer.isAnonymous &&
      this.vodPurchasesEnabled &&
      this.purchaseFlowType !== PurchaseFlowType.Disabled
    );
  }

  public get subscriptionsEnabled(): boolean {
    return this.isCrv8() && isAnyBrowser && zvff.getConfig().Subscriptions.EnabledSubscriptions;
  }

  /** Seconds. */
  public get vmapRefreshDelta(): number {
    return withinBoundaries(10, 240, zvff.getConfig().Advertising.VMAPRefreshDelta);
  }

  public get sessionIdTimeoutInMilliSeconds(): number {
    return zvff.getConfig().Advertising.SessionIdTimeout * DateUtils.msInSec;
  }

  /** Apple's devices also need the brand's consent to tracking. */
  public get ifaEnabled(): boolean {
    if (!zvff.getConfig().Advertising.EnabledIFA) return false;
    if (isTVOS) return mayTrackOn(BuildPlatform.tvOS);
    // Away from Apple's devices the configuration's switch decides alone.
    return isIOS && isMobile ? mayTrackOn(BuildPlatform.iOS) : true;
  }

  /**
   * Looks at the EnabledIFA switch and not at ifaEnabled, so it can be true on an Apple device
   * where the brand has not consented to tracking.
   */
  public get syntheticIFAEnabled(): boolean {
    const {EnabledIFA, EnabledSyntheticIFA} = zvff.getConfig().Advertising;
    return EnabledIFA && EnabledSyntheticIFA;
  }

  public get amazonAdIds() {
    const {AmazonVOD30SlotID, AmazonVOD60SlotID, AmazonVODMovieSlotID} = zvff.getConfig().Advertising;
    return {
      notExceeding30min: AmazonVOD30SlotID,
      notExceeding60min: AmazonVOD60SlotID,
      exceeding60min: AmazonVODMovieSlotID,
    };
  }
}
