/*
 * Decides whether a stream needs an ad session and, if so, builds one that is ready for use. The
 * session id is obtained first and written into the address, which then serves the player, the
 * list of ads and the reports alike.
 */
import {Log} from '@/foundation/core/log';
import {appendOptionsToUrl} from '@/foundation/core/urls';
import type {ContentType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {fetchCode} from '@/platform/restart/fetchCode';
import type {PlaybackParametersProvider} from '../PlaybackParameters';
import type {AdSession} from './AdSession';
import {isReportingRequiredForContent} from './isReportingRequiredForContent';
import {mediaSessionIds, refreshSessionIdTimeout} from './MediaSessionIdCache';

const matches = (pattern: string, url: string): boolean => {
  try {
    return new RegExp(pattern).test(url);
  } catch (error) {
    // A faulty pattern in the configuration counts as no match, so the remaining patterns are
    // still tried and playback goes on.
    Log.error('AdSessionManagerFactory', 'Not a pattern of ad servers:', pattern, error);
    return false;
  }
};

export const AdSessionManagerFactory = {
  /** Nothing for a stream without server-side ads. */
  async getAdSession(
    url: string,
    /** The back office says that the server puts ads into the stream. */
    isAdvertisementAsset: boolean,
    playbackParametersProvider: PlaybackParametersProvider,
    contentType: ContentType,
    media: MediaObject,
    vmapHeaders?: Record<string, string>,
  ): Promise<AdSession | undefined> {
    // Either sign is enough: the address is checked only when the back office has not marked the
    // asset.
    if (!isAdvertisementAsset && !AdSessionManagerFactory.isSessionNeeded(url)) return undefined;
    // Loaded on demand, so streams without ads never fetch this code; the import at the top is of
    // the type alone.
    const {AdSession} = await fetchCode(() => import('./AdSession'));
    const {sessionId, sessionUrl} = AdSessionManagerFactory.generateSessionId(url, media.id, contentType);
    const session = new AdSession({
      id: sessionId,
      url: sessionUrl,
      contentType,
      mediaId: media.id,
      playbackParametersProvider,
      vmapHeaders,
    });
    // Awaited so that a required reporter is registered by the time the caller gets the session
    // and can start the player.
    await session.initialize();
    return session;
  },

  /** Whether the address is one of a configured ad server. */
  isSessionNeeded: (url: string): boolean =>
    mw.configuration.playbackAdServerURLs.some(pattern => matches(pattern, url)),

  isReportingRequiredForContent,
  refreshSessionIdTimeout,

  generateSessionId(
    url: string,
    mediaId: string,
    contentType: ContentType,
  ): {sessionId: string; sessionUrl: string} {
    // Looked up by content type and media id, not by address.
    const sessionId = mediaSessionIds.getSessionId(contentType, mediaId);
    return {sessionId, sessionUrl: appendOptionsToUrl(url, {sessionId})};
  },
};
