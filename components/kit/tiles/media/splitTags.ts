import type {MediaIcons} from '../tags/mediaIcons';
import {TagTypes, type Tag} from '../tags/Tags';
import {MediaTileType} from '../MediaTileType';

const nowTags: readonly TagTypes[] = [TagTypes.Now, TagTypes.LiveBroadcastNow, TagTypes.LiveBroadcastFuture];

interface PlacedIcons {
  poster: Tag[];
  title: Tag[];
  /** Icons stand there only when no tag does. */
  description: MediaIcons;
}

/** Says where a touch tile shows what: that something is on now belongs on its poster, or under its title. */
export function splitTags(
  {tags, icons}: MediaIcons,
  {tileType, isLiveEvent}: {tileType: MediaTileType; isLiveEvent: boolean},
): PlacedIcons {
  const isNowTag = ({type}: Tag) => !isLiveEvent && nowTags.includes(type);
  const now = tags.filter(isNowTag);
  const others = tags.filter(tag => !isNowTag(tag));
  const isOnPoster = tileType === MediaTileType.Default;
  return {
    poster: isOnPoster ? now : [],
    title: isOnPoster ? [] : now,
    description: {tags: others, icons: others.length ? [] : icons},
  };
}
