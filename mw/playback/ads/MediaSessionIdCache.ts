import type {ContentType} from '@/foundation/domain';
import {Log} from '@/foundation/core/log';
import {Utils} from '@/mw/bo-proxy/bo/Utils';
import {mw} from '@/mw/mw';
import type {AdSession} from './AdSession';

interface Entry {
  sessionId: string;
  /** Of the last use, in milliseconds. */
  timestamp: number;
}

const isOver = ({timestamp}: Entry): boolean =>
  Date.now() - timestamp > mw.configuration.sessionIdTimeoutInMilliSeconds;

/** Whoever plays the same media again soon goes on with the same session of the ad server. */
export class MediaSessionIdCache {
  private readonly entries = new Map<ContentType, Map<string, Entry>>();

  getSessionId(contentType: ContentType, mediaId: string): string {
    const known = this.get(contentType, mediaId);
    if (known) return known;
    const sessionId = Utils.generateSessionId();
    this.add(contentType, mediaId, sessionId);
    return sessionId;
  }

  get(contentType: ContentType, mediaId: string): string | undefined {
    const entry = this.entries.get(contentType)?.get(mediaId);
    if (!entry) return undefined;
    if (isOver(entry)) {
      Log.debug('MediaSessionIdCache', 'get: session id timeouts');
      return undefined;
    }
    entry.timestamp = Date.now();
    return entry.sessionId;
  }

  add(contentType: ContentType, mediaId: string, sessionId: string): void {
    const ofType = this.entries.get(contentType) ?? new Map<string, Entry>();
    this.entries.set(contentType, ofType.set(mediaId, {sessionId, timestamp: Date.now()}));
  }

  refresh(contentType: ContentType, mediaId: string, sessionId: string): void {
    this.add(contentType, mediaId, sessionId);
  }

  clearTimeouts(): void {
    for (const ofType of this.entries.values()) {
      for (const [mediaId, entry] of ofType) if (isOver(entry)) ofType.delete(mediaId);
    }
  }
}

/** For the whole run of the application. */
export const mediaSessionIds = new MediaSessionIdCache();

/** The time in which the session can be gone on with begins anew. */
export const refreshSessionIdTimeout = ({contentType, mediaId, id}: AdSession): void => {
  mediaSessionIds.refresh(contentType, mediaId, id);
  mediaSessionIds.clearTimeouts();
};
