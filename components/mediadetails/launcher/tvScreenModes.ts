export enum PlayerViewLocation {
  Embedded = 'embedded',
  EmbeddedPhoneEpg = 'embeddedPhoneEpg',
  Fullscreen = 'FULLSCREEN',
  Floating = 'FLOATING',
  None = 'none',
}

export enum TvOverlayState {
  Zap = 0,
  Trickplays = 1,
  Epg = 2,
  ChannelNumberInput = 3,
  ChannelList = 4,
}

export enum TvBottomOverlayPage {
  ChannelsGrid = 0,
  OneChannelEpg = 1,
  EPG = 2,
}

/** Height of the button row on the pages of the bottom overlay. */
export const buttonContainerHeight = 64;
