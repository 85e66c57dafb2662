import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import type {NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import type {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';
import type {AnalyticsClient} from '@/mw/reporting/AnalyticsClient';
import type {AnalyticsReportingManager} from '@/mw/reporting/AnalyticsReportingManager';
import type {SSOAdapter} from '@/mw/sso/SSOAdapter';

/** The active back office and its companions. Until `initialize` has run, `bo` fails every operation. */
export interface BOProxy {
  sso: SSOAdapter;
  bo: BOAdapter;
  playbackSessionManager: PlaybackSessionManager;
  notificationsManager: NotificationsManager | null;
  reportingManager: AnalyticsReportingManager | null;
  analytics: AnalyticsClient | null;
  readonly initialized: boolean;
  /** Fails once the start is over: by then the proxy serves the next one. */
  initialize(signal: AbortSignal): Promise<void>;
  initializeAnalytics(isAnonymous: boolean): void;
  uninitialize(): Promise<void>;
}

/** Set when the middleware loads; a test sets a stand-in: `setBoProxy(fake<BOProxy>({bo: {...}}))`. */
export let boProxy: BOProxy;

export const setBoProxy = (instance: BOProxy): void => {
  boProxy = instance;
};
