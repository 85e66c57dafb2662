import type {EpisodeInfo} from '@/mw/model/media/TitleObject';

/** By series id (else season id), of at most `limit` series; what is no episode is skipped. */
export function firstOfEachSeries<Media>(
  list: readonly Media[],
  limit: number,
  episodeOf: (media: Media) => EpisodeInfo | undefined,
): Map<string, Media> {
  const firsts = new Map<string, Media>();
  for (const media of list) {
    if (firsts.size >= limit) break;
    const episode = episodeOf(media);
    if (!episode?.seasonId) continue;
    const key = episode.seriesId || episode.seasonId;
    if (!firsts.has(key)) firsts.set(key, media);
  }
  return firsts;
}
