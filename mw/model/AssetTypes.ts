/** The kinds of catalogue assets, as the back office names them. */
export enum AssetTypes {
  Movie = 'movie',
  Episode = 'episode',
  Event = 'epg-event',
  LiveEvent = 'live-event',
  Season = 'season',
  Series = 'series',
  Sport = 'sport',
  Stations = 'epg-station',
  Show = 'show',
  Trailer = 'trailer',
  Reel = 'reel',
}
