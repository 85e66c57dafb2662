/** The operations of the network's routing and analytics kit that playback relies on. */
export interface StreamingSession {
  attachPlayer(player: GenericPlayerApi): void;
  /** An empty address when the kit has none. */
  getURL(url: string): Promise<{url: string}>;
  stopStreamingSession(errorCode?: number): void;
}

/** The kit's error codes. */
export const SmartLibError = {
  BPUnspecifiedError: 5000,
  BPNetworkingError: 5001,
  BPFormatNotSupportedError: 5002,
  BPDecodingError: 5003,
} as const;

/** What a player tells the kit; the kit's own parts override it. */
export class GenericPlayerApi {
  notifyFirstImage(): void {}
  notifyStallStart(): void {}
  notifyStallEnd(_playing: boolean): void {}
  notifyLayerSwitch(_bitrate: number): void {}
  notifyPause(): void {}
  notifyResume(): void {}
  notifySeek(_from: number, _to: number): void {}
}

class PassThroughSession implements StreamingSession {
  attachPlayer(): void {}

  async getURL(url: string): Promise<{url: string}> {
    return {url};
  }

  stopStreamingSession(): void {}
}

/** Plays every address as it is: the network's own kit takes this place where an operator has one. */
export class SmartLib {
  private static readonly instance = new SmartLib();

  static getInstance(): SmartLib {
    return this.instance;
  }

  init(_analyticsAddress: string, _nanoCDNHost: string, _domainNames: string): void {}

  setUUID(_id: string): void {}

  createStreamingSession(): StreamingSession {
    return new PassThroughSession();
  }
}

export class LoggerManager {
  private static readonly instance = new LoggerManager();

  static getInstance(): LoggerManager {
    return this.instance;
  }

  /** -1 none, 0 info, 1 verbose. */
  setLogLevel(_level: number): void {}
}
