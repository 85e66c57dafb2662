/*
 * Gives any kind of item the properties and actions that tell how far a profile has watched it,
 * and builds the actions for its watch list. Callers supply how to get an item's id and length;
 * everything else is kept on the profile under that id. Setting a bookmark also updates the
 * history that the last view date is read from.
 */
import {hour} from '../../catalogue/guide.ts';
import {isoTime} from '../../catalogue/tools.ts';
import {profileOf, type Viewer} from '../door.ts';
import {textOf} from '../parse.ts';
import {badQuery} from '../refusals.ts';
import type {Action, Props} from './Definition.ts';

const viewedCompletelyFrom = 0.95;

/** What the demonstration's profiles watched before the run began lies an hour apart. */
export const lastViewDate = (id: string, {profile, now}: Viewer) => {
  // Without a stored time the place in the list decides: the first id was watched one hour ago,
  // the third three. An id outside the list has no date.
  const place = profile?.recentlyWatched.indexOf(id) ?? -1;
  return place < 0 ? undefined : isoTime(profile?.viewedAt.get(id) ?? now - (place + 1) * hour);
};

/** How far a profile has watched a title, an event or a recording. */
export const viewing = <Item>(idOf: (item: Item) => string, secondsOf: (item: Item) => number) => {
  // Undefined without a profile, but 0 for a profile that has not started the item.
  const bookmark = (item: Item, {profile}: Viewer) => profile && (profile.progress.get(idOf(item)) ?? 0);

  const props: Props<Item> = {
    PersonalBookmark: bookmark,
    // No bookmark and a bookmark of 0 both become -1, so an item of length 0 does not count as
    // watched. One of 6000 seconds does from 5700.
    IsPersonallyViewedCompletely: (item, viewer) =>
      (bookmark(item, viewer) || -1) >= secondsOf(item) * viewedCompletelyFrom,
    LastViewDate: (item, viewer) => lastViewDate(idOf(item), viewer),
    ExcludeFromContinueWatching: (item, {profile}) =>
      profile?.excluded.has(idOf(item)) ? 'until_played_again' : undefined,
  };

  const actions: Record<string, Action<Item>> = {
    SetPersonalBookmark: (item, args, viewer) => {
      const profile = profileOf(viewer);
      const id = idOf(item);
      const position = textOf(args.get('Bookmark'));
      if (!/^\d+$/.test(position)) {
        throw badQuery('A bookmark is a whole number of seconds');
      }
      profile.progress.set(id, Number(position));
      // Taking the id out before putting it in front keeps it in the list once.
      profile.recentlyWatched = [id, ...profile.recentlyWatched.filter(other => other !== id)];
      profile.viewedAt.set(id, viewer.now);
      // Playing again ends the exclusion, as the value "until_played_again" promises.
      profile.excluded.delete(id);
    },
    SetContinueWatchingRestriction: (item, args, viewer) => {
      // Any value but "never" excludes the item.
      const isLifted = textOf(args.get('ExcludeFromContinueWatching')) === 'never';
      profileOf(viewer).excluded[isLifted ? 'delete' : 'add'](idOf(item));
    },
  };

  return {props, actions};
};

/** The two actions that put an item on the profile's watch list and take it off. */
export const watchListActions = <Item>(
  suffix: string,
  mediaType: string,
  idOf: (item: Item) => string,
): Record<string, Action<Item>> => {
  const change =
    (isAdded: boolean): Action<Item> =>
    (item, _, viewer) => {
      const profile = profileOf(viewer);
      const mediaId = idOf(item);
      // The entry is taken out in both cases, so adding it again moves it to the front without a
      // duplicate.
      const others = profile.favourites.filter(entry => entry.mediaId !== mediaId);
      profile.favourites = isAdded ? [{mediaId, mediaType}, ...others] : others;
    };
  return {[`AddToWishList${suffix}`]: change(true), [`DeleteFromWishList${suffix}`]: change(false)};
};
