import {useMemo} from 'react';
import {CatalogEvent} from '@/foundation/domain';
import {useComparedMemo, useEventListener, useForceUpdate} from '@/foundation/hooks';
import {getMediaSubtypes} from '@/foundation/media';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {MediaIcons, MediaIconsOptions, TileIcon} from '../tags/mediaIcons';
import {prepareMediaIcons} from '../tags/prepareMediaIcons';
import type {Tag} from '../tags/Tags';

export interface TileIconsOptions extends Omit<MediaIconsOptions, 'isEventLive'> {
  /** Shown beside the item's own, except for types that it has already. */
  additionalTags?: readonly Tag[] | undefined;
  additionalIcons?: readonly TileIcon[] | undefined;
}

const isEmpty = ({tags, icons}: MediaIcons) => !tags.length && !icons.length;
const areBothEmpty = (kept: MediaIcons | undefined, next: MediaIcons) =>
  kept !== undefined && isEmpty(kept) && isEmpty(next);

const addNew = <Item extends {type: unknown}>(
  additional: readonly Item[] | undefined,
  main: readonly Item[],
): Item[] => additional?.filter(({type}) => !main.some(item => item.type === type)) ?? [];

/** The tags and icons of a tile. With each new `progress` it asks again whether the event is on. */
export function useMediaTileIcons(
  media: MediaObject,
  progress: number,
  options: TileIconsOptions = {},
): {mainMediaIcons: MediaIcons; additionalMediaIcons: MediaIcons} {
  const {additionalTags, additionalIcons, ...rules} = options;
  const {includeTags, includeIcons, maxTags, maxIcons, isBlocked, isActiveLiveEvent} = rules;
  const {event} = getMediaSubtypes(media);
  // oxlint-disable-next-line react-hooks/exhaustive-deps -- the clock decides
  const isEventLive = useMemo(() => event?.isNow, [event, progress]);

  const {forceUpdateState, forceUpdate} = useForceUpdate();
  useEventListener(
    CatalogEvent.PPVEventsStateRefreshedInEPG,
    events => {
      if (events.some(({id}) => id === event?.id)) forceUpdate();
    },
    event?.isPPV ? mw.catalog : undefined,
  );

  const mainMediaIcons = useComparedMemo(
    () => prepareMediaIcons(media, {...rules, isEventLive}),
    [
      media,
      media.isOnWatchList,
      isEventLive,
      includeTags,
      includeIcons,
      maxTags,
      maxIcons,
      isBlocked,
      isActiveLiveEvent,
      forceUpdateState,
    ],
    areBothEmpty,
  );
  const additionalMediaIcons = useComparedMemo(
    () => ({
      tags: addNew(additionalTags, mainMediaIcons.tags),
      icons: addNew(additionalIcons, mainMediaIcons.icons),
    }),
    [mainMediaIcons, additionalTags, additionalIcons],
    areBothEmpty,
  );
  return {mainMediaIcons, additionalMediaIcons};
}
