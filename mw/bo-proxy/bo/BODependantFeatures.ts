/** Features that exist only where the active back office supports them. */
export enum BODependantFeatures {
  SeriesPVRSeedSeasonSelection = 'SeriesPVRSeedSeasonSelection',
  GuestBrowsing = 'GuestBrowsing',
  PhraseSearch = 'PhraseSearch',
  EPGFiltering = 'EPGFiltering',
  PVR = 'PVR',
  Favorites = 'Favorites',
  RemoveFromContinueWatching = 'RemoveFromContinueWatching',
}
