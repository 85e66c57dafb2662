/** For tests: a guide that is kept in parts of six hours. */
export const epgSettings = {
  epgCacheTimespanSize: 6,
  epgCacheLifetimeHours: 6,
  epgCacheChannelsChunkSize: 6,
  epgCacheMaxChannelHoursPerChunk: 300,
  epgCacheChunkRequestsWhenRefreshing: false,
  epgCacheMaxConcurrentRequestsWhenRefreshing: 1,
  epgCacheRefreshChunkNumber: 3,
  epgCacheMaxEventsInTimespans: 10_000,
  epgCacheKeepEventsInTimespans: 6000,
  epgCacheTimespansCleanupTimeout: 3,
};
