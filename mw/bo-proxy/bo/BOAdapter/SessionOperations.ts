import type {BODependantFeatures} from '@/mw/bo-proxy/bo/BODependantFeatures';
import type {NotificationsManager} from '@/mw/bo-proxy/bo/NotificationsManager';
import type {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';

export interface SessionOperations {
  /** Readies the adapter for the logged-in customer; needed after each login, before any customer data. */
  setParameters(): Promise<void>;
  /** A new manager at each call; the proxy keeps it. */
  getPlaybackSessionManager(): PlaybackSessionManager;
  getNotificationsManager(): NotificationsManager | null;
  generateCpeId(): string;
  sendLocation(): Promise<void>;
  isFeatureSupported(feature: BODependantFeatures): boolean;
  getToken(): Promise<string>;
}
