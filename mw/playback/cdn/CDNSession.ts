import type {PlayerEvent} from '../PlayerEvent';

export interface CDNSessionManager {
  createSession(url: string, options: Record<string, unknown>): Promise<CDNSession>;
  destroySession(session: CDNSession): Promise<void>;
  handlePlayerEvent(event: PlayerEvent, params?: unknown): void;
}

/** The address that a content delivery network gives for one playback, which it may follow. */
export class CDNSession {
  constructor(
    readonly url: string,
    readonly cdnSessionManager: CDNSessionManager,
  ) {}

  handlePlayerEvent(event: PlayerEvent, params?: unknown): void {
    this.cdnSessionManager.handlePlayerEvent(event, params);
  }

  terminate(): Promise<void> {
    return this.cdnSessionManager.destroySession(this);
  }
}
