/*
 * Builds the requests for a profile's recommendations and watch list, and for changes to that
 * list. The lists are read through readList with the profile the caller names, while
 * recommendations for a single title are read without an identity. Event parts pass through
 * appendAssetBasedTstvOptions, which adds TSTV details where the configuration allows them. Adding
 * and removing share one action builder, so the action and the type of resource must be chosen as
 * a pair.
 */
import {mw} from '@/mw/mw';
import {descending, or} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {Props, Relations, Resources, WatchListAction} from '../language/vocabulary';
import {profileIdentity} from './identities';
import {
  appendAssetBasedTstvOptions,
  contentFilter,
  eventFilter,
  lineup,
  mapMediaIdsToResources,
  previewContents,
  pricedProducts,
  seriesChain,
  titlesOrEventsFilter,
  viewableFilter,
} from './sharedQueries';

/**
 * The profile is passed on explicitly, so the list read is that of the given profile even if
 * another one is current.
 */
const readList = (relationName: Relations, profileId: string, query: QueryDescription) =>
  queryUtils.createRootRelationQuery({relationName, identity: profileIdentity(profileId), query});

/** A limit of 0 is none. */
export function appendRecommendationsLimits(
  query: QueryDescription,
  relation: string,
  swimlaneLimit?: number,
  mediaLimit?: number,
): void {
  // This is the nested object itself and not a copy, so setting its limit changes the query. If
  // the relation is not in the query, the media limit has nowhere to go and is skipped.
  const recommended = query[relation];
  if (swimlaneLimit) query['limit'] = swimlaneLimit;
  if (mediaLimit && typeof recommended === 'object') recommended['limit'] = mediaLimit;
}

/** One watched title for each row, with what is recommended because of it. */
const watchedRecommendations =
  (kind: {relation: Relations; props: string; recommended: Relations; withProducts: boolean}) =>
  (profileId: string, swimlaneLimit?: number, mediaLimit?: number): RequestRecord => {
    // Read inside the inner function, at each request, and not when the two functions below are
    // created at load.
    const {Content, Event, Series, Title} = queryProps.props;
    // The recommended titles hang under a key that depends on the kind. The same key must go to
    // appendRecommendationsLimits, or the media limit would miss them.
    const query = {
      props: kind.props,
      [kind.recommended]: {
        props: Title.recommendations,
        filter: or(Filters.hasContentsWithoutEvent, Filters.hasEvents),
      },
      ...seriesChain(Series.personal),
      Contents: {
        props: Content.personal,
        filter: viewableFilter(),
        Products: kind.withProducts ? pricedProducts() : undefined,
      },
      BestEvents: appendAssetBasedTstvOptions({props: Event.best}),
    };
    // Works on the finished query in place, so it has to run before the request is made from it.
    // The swimlane limit caps the watched titles, the media limit the recommendations under each.
    appendRecommendationsLimits(query, kind.recommended, swimlaneLimit, mediaLimit);
    return readList(kind.relation, profileId, query);
  };

export const getWatchedMoviesRecommendations = watchedRecommendations({
  relation: Relations.WatchedMoviesRecommendations,
  props: 'Name',
  recommended: Relations.RecommendedTitlesByMlt,
  withProducts: true,
});

/**
 * Also asks for the genres of the watched title, and leaves out the priced products that the
 * movies row carries.
 */
export const getWatchedGenresRecommendations = watchedRecommendations({
  relation: Relations.WatchedGenresRecommendations,
  props: 'Name, Genres',
  recommended: Relations.RecommendedTitlesByGenre,
  withProducts: false,
});

/**
 * The limit counts recommended titles; the events under each have their own limit from the
 * configuration.
 */
export function getRecommendations(resourceId: string, limit: number): RequestRecord {
  const {Content, Event, Title} = queryProps.props;
  const {Limit, RecommendationsHoursAhead} = mw.configuration.swimlaneEventsLimit;
  const channelIds = lineup();
  // Sorted by latest start first, so when the limit cuts, the events furthest ahead within the
  // allowed hours are kept.
  const events = {
    props: Event.event,
    filter: eventFilter(channelIds, RecommendationsHoursAhead),
    sort: descending(Props.AvailabilityStart),
    limit: Limit,
  };
  // No identity is given, and accordingly the TSTV options are the non-personal ones. With an
  // empty lineup no events are requested, though the title filter still admits titles that have
  // some.
  return queryUtils.createExtendedRelationQuery({
    resourceType: Resources.Title,
    resourceId,
    relationName: Relations.Recommendations,
    query: {
      props: Title.basic,
      limit,
      filter: titlesOrEventsFilter(),
      Contents: {props: Content.content, filter: contentFilter()},
      Events: channelIds.length ? appendAssetBasedTstvOptions(events, true) : undefined,
    },
  });
}

/**
 * A listed title comes back only if it has contents or events. Its past events are left out unless
 * they were recorded or have TSTV contents.
 */
export function getWatchList(profileId: string): RequestRecord {
  const {Content, Event, Series, Title} = queryProps.props;
  return readList(Relations.WishList, profileId, {
    props: Title.wishList,
    filter: or(Filters.contentCountPositive, Filters.eventCountPositive),
    Events: appendAssetBasedTstvOptions({
      props: Event.wishList,
      filter: or(Filters.notPastEvents, Filters.recordedEvents, Filters.hasTstvContents),
      limit: mw.configuration.watchlistEventsLimit,
    }),
    ...seriesChain(Series.personal),
    Contents: {props: Content.personal, filter: viewableFilter(), Products: pricedProducts()},
    Previews: {props: Title.previewWishList, Contents: previewContents()},
  });
}

export const getSeriesFromWatchList = (profileId: string) =>
  readList(Relations.WishListSeriesCollection, profileId, {props: queryProps.props.Series.personal});

/**
 * One request covers all ids, so several titles or series can be changed at once. The action must
 * fit the resource type: titles and series have separate lists with separate actions.
 */
export const prepareWatchListAction = (
  actionName: WatchListAction,
  resourceType: Resources,
  profileId: string,
  ids: readonly string[],
) =>
  queryUtils.createActionsQuery({
    actionName,
    resourceType,
    identity: profileIdentity(profileId),
    resources: mapMediaIdsToResources(ids),
  });

/**
 * Adds a single title by wrapping its id in a list, while the removals below take many ids.
 */
export const addTitleToWatchList = (profileId: string, id: string) =>
  prepareWatchListAction(WatchListAction.AddToWishList, Resources.Title, profileId, [id]);

export const addSeriesToWatchList = (profileId: string, id: string) =>
  prepareWatchListAction(WatchListAction.AddToWishListSeriesCollection, Resources.Series, profileId, [id]);

export const removeTitlesFromWatchList = (profileId: string, ids: readonly string[]) =>
  prepareWatchListAction(WatchListAction.DeleteFromWishList, Resources.Title, profileId, ids);

export const removeSeriesFromWatchList = (profileId: string, ids: readonly string[]) =>
  prepareWatchListAction(
    WatchListAction.DeleteFromWishListSeriesCollection,
    Resources.Series,
    profileId,
    ids,
  );
