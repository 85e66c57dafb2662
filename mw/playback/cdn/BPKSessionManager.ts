/*
 * Ties one playback to a streaming session of the CDN kit. createSession asks the kit for the
 * address to play, and from then on player events update a bridge object and notify the kit
 * through it. destroySession ends the session with the error code that the bridge holds. A manager
 * keeps a single session at a time, while the kit's initialisation is shared by all managers.
 */
import {Errors} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {PlayerEvent} from '../PlayerEvent';
import type {PlayerEvents} from '../PlayerEvents';
import {BPKPlayerBridge} from './BPKPlayerBridge';
import {CDNSession, type CDNSessionManager} from './CDNSession';
import {LoggerManager, SmartLib, type StreamingSession} from './SmartLib';

const infoLevel = 0;

type Reactions = {[Event in keyof PlayerEvents]?: (params: PlayerEvents[Event] | undefined) => void};

/** Lets the network's kit route the stream, and keeps it informed of the playback. */
export class BPKSessionManager implements CDNSessionManager {
  private static libInitialized = false;
  private session: StreamingSession | undefined;
  private player = new BPKPlayerBridge();
  private sessionStarted = false;

  constructor(
    private readonly kit = SmartLib.getInstance(),
    private readonly logger = LoggerManager.getInstance(),
  ) {}

  async createSession(url: string): Promise<CDNSession> {
    this.initializeLib();
    this.session = this.kit.createStreamingSession();
    // A fresh bridge carries no error code or position over from an earlier session. It is
    // attached before the address is asked for.
    this.player = new BPKPlayerBridge();
    this.session.attachPlayer(this.player);
    try {
      const result = await this.session.getURL(url);
      // Thrown inside the try, so that the catch stops the session before the error goes on.
      if (!result.url) throw Errors.BpkNoUrl;
      return new CDNSession(result.url, this);
    } catch (error) {
      // Nobody else knows of this session.
      await this.destroySession();
      throw error;
    }
  }

  async destroySession(): Promise<void> {
    // After the first call session is undefined, so a repeated call stops nothing.
    this.session?.stopStreamingSession(this.player.bpkErrorCode);
    this.session = undefined;
    this.sessionStarted = false;
  }

  handlePlayerEvent(event: PlayerEvent, params?: unknown): void {
    const react = this.reactions[event] as ((params: unknown) => void) | undefined;
    react?.(params);
  }

  /**
   * The reactions read this.player when they run, so they reach the bridge of the current session.
   */
  private readonly reactions: Reactions = {
    [PlayerEvent.Ready]: () => {
      // Ready may come more than once, but the first image is reported once per session.
      if (this.sessionStarted) return;
      this.sessionStarted = true;
      this.player.notifyFirstImage();
    },
    [PlayerEvent.Buffering]: () => this.player.notifyStallStart(),
    [PlayerEvent.Buffered]: () => this.player.notifyStallEnd(!this.player.paused),
    [PlayerEvent.BitrateChanged]: params => {
      // From bits to kilobits: 3000000 becomes 3000, and a missing bitrate 0.
      this.player.bitrate = (params?.bitrate ?? 0) / 1000;
      this.player.notifyLayerSwitch(this.player.bitrate);
    },
    [PlayerEvent.ParametersChanged]: ({playRate, contentType} = {}) => {
      this.player.contentType = contentType ?? this.player.contentType;
      if (playRate === undefined) return;
      this.player.paused = playRate === 0;
      if (this.player.paused) this.player.notifyPause();
      else this.player.notifyResume();
    },
    [PlayerEvent.PositionChanged]: ({position = 0, beginPosition = 0, endPosition = 0} = {}) => {
      this.player.position = position;
      this.player.duration = endPosition - beginPosition;
    },
    [PlayerEvent.Seek]: params => {
      this.player.notifySeek((params?.positionBeforeSeek ?? 0) * 1000, (params?.position ?? 0) * 1000);
    },
    [PlayerEvent.Error]: error => this.player.setError(error?.type),
  };

  private initializeLib(): void {
    // The flag is static: later managers use the kit as the first one set it up.
    if (BPKSessionManager.libInitialized) return;
    BPKSessionManager.libInitialized = true;
    this.kit.init('', '', '*');
    this.kit.setUUID(deviceInfo.getUniqueId());
    this.logger.setLogLevel(infoLevel);
  }
}
