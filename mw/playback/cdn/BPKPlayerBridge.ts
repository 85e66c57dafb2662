/*
 * Presents the player to the CDN kit as a plain store of state. The session manager writes
 * position, duration, bitrate and pause state into it, and the getters hand them out, with times
 * turned into milliseconds. An error is kept as a kit code until the session is stopped with it.
 */
import {ErrorType} from '@/foundation/core/errors';
import {deviceInfo} from '@/foundation/device';
import {ContentType} from '@/foundation/domain';
import {GenericPlayerApi, SmartLibError} from './SmartLib';

const errorCodes: Partial<Record<ErrorType, number>> = {
  [ErrorType.PlaybackSourceCorrupted]: SmartLibError.BPFormatNotSupportedError,
  [ErrorType.PlaybackFormatNotSupported]: SmartLibError.BPFormatNotSupportedError,
  [ErrorType.PlaybackSourceMissing]: SmartLibError.BPNetworkingError,
  [ErrorType.PlaybackSourceError]: SmartLibError.BPNetworkingError,
  [ErrorType.NetworkNoConnection]: SmartLibError.BPNetworkingError,
  [ErrorType.PlaybackDecodingError]: SmartLibError.BPDecodingError,
};

/** Answers the kit's questions about the player. */
export class BPKPlayerBridge extends GenericPlayerApi {
  /** Seconds. */
  position = 0;
  /** Seconds. */
  duration = 0;
  /** Kilobits per second. */
  bitrate = 0;
  paused = false;
  contentType = ContentType.UNKNOWN;
  /**
   * Stays undefined as long as no error was set, and the session then stops without a code.
   */
  bpkErrorCode: number | undefined;

  constructor(readonly device = deviceInfo) {
    super();
  }

  setError(type: ErrorType | undefined): void {
    // A missing type and one without an entry above both give the unspecified code, 5000.
    this.bpkErrorCode =
      (type === undefined ? undefined : errorCodes[type]) ?? SmartLibError.BPUnspecifiedError;
  }

  getPlayerName(): string {
    return 'ZelvoXPlayer';
  }

  getVersion(): string {
    return '1.0.0';
  }

  getOSName(): string {
    return this.device.getSystemName();
  }

  getDeviceVersion(): string {
    return this.device.getSystemVersion();
  }

  getDeviceType(): string {
    return this.device.deviceType;
  }

  /** Milliseconds; 0 for live content. */
  getTotalDuration(): number {
    // A duration of 60 becomes 60000, but 0 for LIVE and NPLTV.
    const isLive = this.contentType === ContentType.LIVE || this.contentType === ContentType.NPLTV;
    return isLive ? 0 : this.duration * 1000;
  }

  /** Milliseconds. */
  getCurrentPosition(): number {
    return this.position * 1000;
  }

  getCurrentBitrate(): number {
    return this.bitrate;
  }
}
