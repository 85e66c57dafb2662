/** The values are what the device stores and packages carry. */

export enum ViewershipEventStatus {
  Open = 'Open',
  Closed = 'Closed',
}

/**
 * Numbers, unlike the text enums around it: TypeScript also maps each number back to its name, so
 * Object.values gives names and numbers mixed.
 */
export enum AssetType {
  VOD = 1,
  LIVE = 2,
  PVR = 3,
  TSTV = 4,
}

export enum DistributionType {
  Streaming = 'Streaming',
  Download = 'Download',
}

/** How a viewing ended. */
export enum EventType {
  StopPlayback = '001',
  EndOfContent = '002',
  ErrorDuringPlayback = '003',
  BackFromBackground = '004',
}

export enum SessionRunLogAssetPlayed {
  MAIN = 'main',
  AD = 'ad',
}

export enum SessionRunLogPlaybackMode {
  PLAY = 'play',
  PAUSE = 'pause',
  SKIP_FWD = 'skip_fwd',
  SKIP_BACK = 'skip_back',
  FAST_FORWARD = 'fast_forward',
  REWIND = 'rewind',
  FREEZE = 'freeze',
}

/**
 * The first seven values repeat those of SessionRunLogPlaybackMode text for text; asset_change and
 * end_of_session exist only here.
 */
export enum SessionRunLogStopReason {
  PLAY = 'play',
  PAUSE = 'pause',
  SKIP_FWD = 'skip_fwd',
  SKIP_BACK = 'skip_back',
  FAST_FORWARD = 'fast_forward',
  REWIND = 'rewind',
  FREEZE = 'freeze',
  ASSET_CHANGE = 'asset_change',
  END_OF_SESSION = 'end_of_session',
}
