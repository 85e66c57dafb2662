export enum MediaTileType {
  Default = 0,
  Episode = 1,
  /** A search result. */
  Search = 2,
}
