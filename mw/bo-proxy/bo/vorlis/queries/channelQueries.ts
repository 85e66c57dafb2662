/*
 * Builds the requests about channels, the programme guide, single events and bookmarks. What is
 * asked depends on the server: pay-per-view clauses, policies and the bookmark action are chosen
 * from what resources reports while a request is being built. Requests also differ in whose view
 * they ask for, as the identity may be that of the customer, the device or the profile. A guide
 * request carries none.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {MediaType} from '@/foundation/domain';
import type {EPGRequest} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mapMediaTypeToVorlisResources} from '../language/answerHelpers';
import {and, group, or} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {resources} from '../language/resources';
import {BookmarkActions, ChannelActions, Props, Propset, Relations, Resources} from '../language/vocabulary';
import {customerIdentity, deviceIdentity, profileIdentity} from './identities';
import {
  appendAssetBasedTstvOptions,
  mapMediaIdsToResources,
  mapMediaToResources,
  seriesChain,
  viewableFilter,
} from './sharedQueries';

/**
 * A function and not a constant, so the server's description is consulted for each request and not
 * when the module loads.
 */
const hasPpvChannels = () => resources.hasProperties(Resources.Channel, Props.IsPpv);

/**
 * Where the server knows pay-per-view, a channel without products still qualifies if it is marked
 * so. The brackets keep that alternative from swallowing the clauses around it. Virtual channels
 * are included by default, and the last operand is then false and drops out.
 */
export const channelsFilter = (includeVirtual = true): string =>
  and(
    Filters.isLogicalChannelNumber,
    hasPpvChannels() ? group(or(Filters.hasProducts, Filters.isPPV)) : Filters.hasProducts,
    viewableFilter(),
    !includeVirtual && Filters.isNotVirtualChannel,
  );

/**
 * Undefined leaves the policies out of the channel request, for servers that don't have the
 * relation.
 */
export const policiesSubQuery = (): QueryDescription | undefined =>
  resources.hasRelation(Resources.Channel, Relations.Policies)
    ? {props: queryProps.props.Policy.basic}
    : undefined;

export const getChannels = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Channels,
    identity: customerIdentity(),
    query: {
      props: queryProps.props.Channel.channel,
      sort: Props.LogicalChannelNumber,
      filter: channelsFilter(),
      Products: {
        props: queryProps.props.Product.minimal,
        filter: or(Filters.isEntitled, hasPpvChannels() && Filters.isPPV),
      },
      Policies: policiesSubQuery(),
    },
  });

export const getChannelsByIds = (ids: readonly string[]) =>
  queryUtils.createResourcesQuery({
    resourceType: Resources.Channel,
    resourceIds: mapMediaIdsToResources(ids),
    identity: customerIdentity(),
    query: {props: queryProps.props.Channel.channel},
  });

export const getFavoriteChannels = (profileId: string) =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Favorites,
    identity: profileIdentity(profileId),
    query: {propset: Propset.None, filter: Filters.isViewable, sort: Props.LogicalChannelNumber},
  });

/**
 * Fixes the action first and returns the builder, so adding and removing differ in nothing but the
 * action name.
 */
const favoritesAction = (actionName: ChannelActions) => (profileId: string, resourceId: string) =>
  queryUtils.createActionQuery({
    actionName,
    resourceType: Resources.Channel,
    resourceId,
    identity: profileIdentity(profileId),
  });

export const addChannelToFavorites = favoritesAction(ChannelActions.AddToFavorites);
export const removeChannelFromFavorites = favoritesAction(ChannelActions.DeleteFromFavorites);

export const getChannelLocations = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.ChannelLocations,
    identity: deviceIdentity(),
    query: {props: Props.Locations, filter: Filters.isViewable},
  });

/**
 * The genre filter sits on the titles, not on the events. Several genres are alternatives, so two
 * of them give two clauses joined by "or"; without genres no such clause is passed.
 */
export function getEPG({channels, startTime, endTime, genres = []}: EPGRequest): RequestRecord {
  const {Channel, Event, Series, Title} = queryProps.props;
  const events = {
    props: Event.event,
    sort: Props.AvailabilityEnd,
    filter: and(Filters.availableAfter(startTime), Filters.availableBefore(endTime), Filters.hasTitles),
    Titles: {
      props: Title.titleEvent,
      ...seriesChain(Series.seriesCollection),
      filter: or(...genres.map(Filters.hasGenre)),
    },
  };
  return queryUtils.createResourcesQuery({
    resourceType: Resources.Channel,
    resourceIds: mapMediaToResources(channels),
    query: {props: Channel.events, Events: appendAssetBasedTstvOptions(events, true)},
  });
}

/**
 * This and readEvents name the current profile, because bookmarks and personal products are read
 * through them. The first takes a single id, the second a list of media.
 */
const readEvent = (resourceId: string, query: QueryDescription) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Event,
    resourceId,
    identity: profileIdentity(),
    query,
  });

const readEvents = (events: readonly MediaObject[], query: QueryDescription) =>
  queryUtils.createResourcesQuery({
    resourceType: Resources.Event,
    resourceIds: mapMediaToResources(events),
    identity: profileIdentity(),
    query,
  });

export function getEventById(id: string): RequestRecord {
  const {Event, Product, Series, Title} = queryProps.props;
  // The whole event query goes through the helper, which can add a subquery for earlier showings
  // under Titles, beside the series chain, when the configuration allows time-shifting into the
  // future.
  return readEvent(
    id,
    appendAssetBasedTstvOptions({
      props: Event.details,
      Titles: {props: Title.detailedTitleEvent, ...seriesChain(Series.seriesCollection)},
      Products: {props: Product.personal},
    }),
  );
}

export const getBookmarkForEvent = (id: string) => readEvent(id, {props: queryProps.props.Event.bookmark});

/**
 * Asks for nothing about the events themselves, only for their pay-per-view products with the
 * personal properties.
 */
export const getPPVEventsStatus = (events: readonly MediaObject[]) =>
  readEvents(events, {
    propset: Propset.None,
    Products: {props: queryProps.props.Product.personal, filter: Filters.isPPV},
  });

export const getIsRecorded = (events: readonly MediaObject[]) => readEvents(events, {props: 'IsRecorded'});

/**
 * The actions acceptable for each media type. An event accepts the personal one alone, so a server
 * that offers just SetBookmark for events can't store an event bookmark. Types without an entry,
 * such as channels, are refused before the server's abilities are looked at.
 */
const bookmarkActions: Partial<Record<MediaType, BookmarkActions[]>> = {
  [MediaType.Title]: [BookmarkActions.SetPersonalBookmark, BookmarkActions.SetBookmark],
  [MediaType.Recording]: [BookmarkActions.SetPersonalBookmark, BookmarkActions.SetBookmark],
  [MediaType.Event]: [BookmarkActions.SetPersonalBookmark],
};

/**
 * Throws NotSupported in two cases, told apart by the message: the media type has no entry in the
 * table, or the server supports none of its actions. Either way no request is built.
 */
export function setBookmark(media: MediaObject, position: number, profileId: string): RequestRecord {
  const choices = bookmarkActions[media.getType()];
  if (!choices) throw new Error(ErrorType.NotSupported, `setBookmark not supported for: ${media.getType()}`);
  const resourceType = mapMediaTypeToVorlisResources(media.getType());
  const actionName = resources.chooseSupportedAction(resourceType, choices);
  if (!actionName) {
    // Logs the candidate actions, which the error message doesn't mention.
    Log.error('VorlisQueries', 'bookmarkAction', resourceType, choices);
    throw new Error(ErrorType.NotSupported, `BO not support actions Bookmark at: ${resourceType}`);
  }
  return queryUtils.createActionQuery({
    actionName,
    resourceType,
    resourceId: media.id,
    identity: profileIdentity(profileId),
    args: {Bookmark: position},
  });
}
