/*
 * Holds the current sign-on, back office, playback and analytics objects, and swaps them between
 * placeholders and real ones. `initialize` first decides between guest and customer, then fills
 * the fields step by step, so a failure leaves the earlier ones set. `uninitialize` clears the
 * adapters and puts the placeholders back.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {zvff} from '@/mw/configuration/zvff';
import {AnalyticsClient} from '@/mw/reporting/AnalyticsClient';
import {AnalyticsReportingManager} from '@/mw/reporting/AnalyticsReportingManager';
import {SSOFactory} from '@/mw/sso/SSOFactory';
import {fetchCode} from '@/platform/restart/fetchCode';
import {BOFactory} from './bo/BOFactory';
import {InvalidBO} from './bo/InvalidBO';
import type {BOProxy} from './boProxy';
import {InvalidPlaybackSessionManager} from './InvalidPlaybackSessionManager';
import {InvalidSSOAdapter} from './InvalidSSOAdapter';

const TAG = 'BOProxy';

export class BackOfficeProxy implements BOProxy {
  sso: BOProxy['sso'] = new InvalidSSOAdapter();
  bo: BOProxy['bo'] = InvalidBO.getInstance();
  playbackSessionManager: BOProxy['playbackSessionManager'] = new InvalidPlaybackSessionManager();
  notificationsManager: BOProxy['notificationsManager'] = null;
  reportingManager: BOProxy['reportingManager'] = null;
  analytics: BOProxy['analytics'] = null;

  get initialized(): boolean {
    // Compares by identity, so this relies on `getInstance` returning the same object each time.
    return this.bo !== InvalidBO.getInstance();
  }

  async initialize(signal: AbortSignal): Promise<void> {
    const inThisStart = async <T>(step: Promise<T>): Promise<T> => {
      const result = await step;
      // Checked before the caller assigns the result, so an overtaken start cannot overwrite what
      // `uninitialize` has restored.
      if (signal.aborted) throw new Error(ErrorType.OperationCanceled);
      return result;
    };
    const isAnonymous = await this.isGuestSession();
    // Their code arrives side by side.
    const bo = fetchCode(() => BOFactory.createBOAdapter(isAnonymous));
    // If the sign-on step throws first, nothing awaits `bo`; this keeps its rejection from going
    // unhandled, while the await below still gets the error.
    bo.catch(doNothing);
    this.sso = await inThisStart(fetchCode(() => SSOFactory.createSSOAdapter(isAnonymous, signal)));
    this.bo = await inThisStart(bo);
    this.playbackSessionManager = this.bo.getPlaybackSessionManager();
    this.notificationsManager = this.bo.getNotificationsManager();
    this.initializeAnalytics(isAnonymous);
  }

  initializeAnalytics(isAnonymous: boolean): void {
    // Else the manager of the session before would still report this one's logout.
    this.reportingManager?.clear();
    this.analytics?.clear();
    this.analytics = AnalyticsClient.fromMWConfiguration(isAnonymous);
    this.reportingManager = new AnalyticsReportingManager(isAnonymous, this.analytics);
  }

  async uninitialize(): Promise<void> {
    // The answer is not used; the call matters for forgetting a guest account that no longer
    // counts.
    await this.isGuestSession();
    this.bo.clear();
    this.sso.clear();
    this.reportingManager?.clear();
    this.analytics?.clear();
    // Copies fresh starting values into this same object, so references to the proxy stay valid.
    Object.assign(this, new BackOfficeProxy());
  }

  /**
   * A stored guest account counts only where no customer's login is stored, and while guests are let in; else it is
   * forgotten in the background.
   */
  private async isGuestSession(): Promise<boolean> {
    if (!(await SSOFactory.isAnonymousAccount())) return false;
    const isLetIn = zvff.getConfig().GuestBrowsing.GuestBrowsingEnabled;
    if (isLetIn && !(await SSOFactory.hasSavedLogin())) return true;
    SSOFactory.clearAnonymousAccount().catch((error: unknown) => {
      Log.error(TAG, 'Error clearing anonymous account', error);
    });
    return false;
  }
}
