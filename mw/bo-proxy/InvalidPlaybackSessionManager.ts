/*
 * Rejects both creating and destroying a playback session with a `NotImplemented` error; as the
 * methods are async, callers get a rejected promise, not a synchronous throw.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {PlaybackSessionManager} from '@/mw/playback/sessions/PlaybackSessionManager';

const failure = () => new Error(ErrorType.NotImplemented, 'No back office is set up');

/** Stands in while no back office is set up. */
export class InvalidPlaybackSessionManager extends PlaybackSessionManager {
  async createPlaybackSession(): Promise<never> {
    throw failure();
  }

  async destroySession(): Promise<never> {
    throw failure();
  }
}
