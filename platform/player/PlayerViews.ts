/** The places that can show the main player's picture; to the player 0 is no view. */
export enum PlayerViews {
  Fullscreen = 1,
  Floater = 2,
  Home = 3,
  Zapper = 4,
  Epg = 5,
  ChannelDetails = 6,
  HeroBanner = 7,
  DynamicBanner = 8,
  DynamicTile = 9,
  Thumbnail = 10,
  /** Playback without a picture. */
  None = 11,
  Reel = 12,
}
