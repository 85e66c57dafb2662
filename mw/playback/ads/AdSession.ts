/*
 * Holds together what one playback with server-side ads needs: the stream's address, the knowledge
 * of its ad breaks and the reporter that tells the server what was seen. Reporter and session
 * share one AdSessionInfo. initialize has to run before playback for reports to be sent, and
 * terminate ends both parts.
 */
import type {ContentType} from '@/foundation/domain';
import type {PlaybackParametersProvider} from '../PlaybackParameters';
import {AdSessionInfo} from './AdSessionInfo';
import {AdSessionReporterManager} from './AdSessionReporterManager';
import {isReportingRequiredForContent} from './isReportingRequiredForContent';
import {refreshSessionIdTimeout} from './MediaSessionIdCache';

interface AdSessionOptions {
  id: string;
  /** With the session's id: what the player opens. */
  url: string;
  contentType: ContentType;
  mediaId: string;
  playbackParametersProvider: PlaybackParametersProvider;
  vmapHeaders?: Record<string, string> | undefined;
  sessionId?: string;
}

/** Ties one playback to the ad server that puts ads into its stream. */
export class AdSession {
  readonly id: string;
  readonly url: string;
  readonly contentType: ContentType;
  readonly mediaId: string;
  readonly sessionId: string;
  readonly info: AdSessionInfo;
  readonly adSessionReporterManager: AdSessionReporterManager;

  constructor(options: AdSessionOptions) {
    const {id, url, contentType, mediaId, playbackParametersProvider, vmapHeaders, sessionId = ''} = options;
    this.id = id;
    this.url = url;
    this.contentType = contentType;
    this.mediaId = mediaId;
    this.sessionId = sessionId;
    this.info = new AdSessionInfo(url, contentType, vmapHeaders);
    // Needs info to exist already, since the reporter subscribes to its "initialized" event while
    // it is constructed.
    this.adSessionReporterManager = new AdSessionReporterManager(url, this.info, playbackParametersProvider);
  }

  isReportingRequired(): boolean {
    return isReportingRequiredForContent(this.contentType);
  }

  async initialize(): Promise<void> {
    // This registers the reporter and does not fetch the ads: the reporter asks info for them when
    // the player is ready.
    if (this.isReportingRequired()) await this.adSessionReporterManager.initialize();
  }

  async terminate(): Promise<void> {
    // Comes first, so that no further attempt to get the list is scheduled while the reporter is
    // being unregistered.
    this.info.release();
    refreshSessionIdTimeout(this);
    if (this.isReportingRequired()) await this.adSessionReporterManager.uninitialize();
  }
}
