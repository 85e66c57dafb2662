/** What the live screen shows below the picture. */
export enum ViewMode {
  ChannelsGrid = 0,
  /** The programmes of one channel. */
  OneChannelEpg = 1,
  Epg = 2,
}
