import {Errors} from '@/foundation/core/errors';
import {httpRequestLogPrefix, shortId} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {httpFetch, HttpStatus} from '@/foundation/http';
import {CDNSession, type CDNSessionManager} from './CDNSession';

const TAG = 'GenericRequestRouter';

/** For a network that balances its load by redirections: plays the address at which they end. */
export class GenericRequestRouter implements CDNSessionManager {
  async createSession(url: string): Promise<CDNSession> {
    const logId = shortId();
    const abort = new AbortController();
    const answer = await httpFetch(url, {signal: abort.signal}, {logId});
    // Only the final address counts, and the body may be a whole film.
    abort.abort();
    if (!answer.ok) {
      Log.error(
        TAG,
        httpRequestLogPrefix(logId),
        'something went wrong while getting CDN redirected url',
        answer.statusText,
      );
      throw answer.status === HttpStatus.NotFound ? Errors.PlaybackSourceMissing : Errors.PlaybackSourceError;
    }
    return new CDNSession(answer.url, this);
  }

  async destroySession(): Promise<void> {}

  handlePlayerEvent(): void {}
}
