import type {Error} from '@/foundation/core/errors';

export enum PlaybackSessionEvent {
  /** The server refused or ended the session while it plays. */
  SessionError = 0,
}

export interface PlaybackSessionEvents {
  [PlaybackSessionEvent.SessionError]: Error | undefined;
}
