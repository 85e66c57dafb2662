/*
 * Builds the requests for single titles, series, seasons, episodes and owned titles. Reads of one
 * series or season go through readSeries, and the larger ones are put together from sub-queries
 * for seasons, episodes and events. Whether guide events take part depends on the lineup: with no
 * channels the event parts are dropped and the title filter narrows to on-demand titles. The two
 * must change together, or titles would be let in for events that the query does not fetch.
 */
import {OwnedSource} from '@/mw/bo-proxy/bo/OwnedSource';
import {and, descending} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils, type PageWindow} from '../language/queryUtils';
import {Props, Propset, Relations, Resources} from '../language/vocabulary';
import {profileIdentity} from './identities';
import {
  appendAssetBasedTstvOptions,
  contentFilter,
  getAdultFilters,
  getPCPolicyAdultFilters,
  lineup,
  previewContents,
  pricedProducts,
  seriesChain,
  titlesFilter,
  titlesOrEventsFilter,
} from './sharedQueries';

/**
 * The limits are optional and separate: episodesLimit sits on the episodes, seasonsLimit on the
 * seasons around them.
 */
interface EpisodeOptions {
  includeTvEvents?: boolean | undefined;
  episodesLimit?: number;
  seasonsLimit?: number;
}

/**
 * Shared by titles and episodes, which differ only in the properties asked for. Contents, previews
 * and the contents of previews are each filtered for viewable ones. An empty alias type is treated
 * as none.
 */
export function createTitleQuery(props: string, resourceId: string, aliasType?: string): RequestRecord {
  const {Content, Series, Title} = queryProps.props;
  return queryUtils.createResourceQuery({
    resourceType: Resources.Title,
    resourceId,
    resourceAttributes: {aliasType: aliasType || undefined},
    identity: profileIdentity(),
    query: {
      props,
      Contents: {props: Content.personal, filter: Filters.isViewable, Products: pricedProducts()},
      ...seriesChain(Series.seriesCollection),
      Previews: {props: Title.preview, filter: Filters.isViewable, Contents: previewContents()},
    },
  });
}

export const getTitleById = (id: string, aliasType?: string) =>
  createTitleQuery(queryProps.props.Title.title, id, aliasType);

export const getEpisodeById = (id: string, aliasType?: string) =>
  createTitleQuery(queryProps.props.Title.episode, id, aliasType);

/** A season is a series resource too. */
const readSeries = (resourceId: string, query: QueryDescription) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Series,
    resourceId,
    identity: profileIdentity(),
    query,
  });

const parentSeries = (): QueryDescription => ({
  ParentSeriesCollection: {props: queryProps.props.Series.minimal},
});

/**
 * Meant for a lineup with channels; epgTitleFilterObject and seriesTitlesSubQuery both check that
 * before they use it.
 */
const onLineupFilter = () => and(Filters.hasChannels, Filters.channelIdsFilter(lineup()));

export const getSeriesById = (id: string) => readSeries(id, {props: queryProps.props.Series.personal});

/**
 * Leaves out seasons without titles. Callers spread this and add their own Titles part.
 */
export const seriesSeasonsSubQuery = (): QueryDescription => ({
  props: queryProps.props.Series.series,
  sort: Props.Ordinal,
  filter: Filters.hasTitles,
  ...parentSeries(),
});

/**
 * Undefined tells the caller that there are no channels to look for events on, and
 * getSeriesSeasonsById picks its title filter by that.
 */
export function epgTitleFilterObject(): QueryDescription | undefined {
  if (!lineup().length) return undefined;
  return {
    Events: {
      propset: Propset.None,
      filter: onLineupFilter(),
      Channels: {propset: Propset.None, filter: Filters.isViewable},
    },
  };
}

export const epgTilesFilter = (withEvents: boolean): string =>
  withEvents ? titlesOrEventsFilter() : titlesFilter();

/** Only seasons in which the server finds a playable episode. */
export function getSeriesSeasonsById(id: string): RequestRecord {
  // Used twice below, for the choice of filter and for the Events part, so that the two always
  // agree.
  const events = epgTitleFilterObject();
  // One episode is enough to show that a season has something to play, hence the limit of 1, and
  // its contents are asked for without properties.
  return readSeries(id, {
    props: queryProps.props.Series.personal,
    ChildSeriesCollection: {
      ...seriesSeasonsSubQuery(),
      Titles: {
        filter: epgTilesFilter(!!events),
        limit: 1,
        Contents: {propset: Propset.None, filter: contentFilter()},
        ...events,
      },
    },
  });
}

/**
 * Unlike seriesSeasonsSubQuery this sets no filter, so seasons without titles are listed too.
 */
export const getSeriesSeasonsIds = (id: string) =>
  readSeries(id, {props: queryProps.props.Series.seasons, ChildSeriesCollection: {sort: Props.Ordinal}});

/**
 * The TSTV options are added in place to the object made here, so each call needs a fresh one.
 */
function episodeEvents(): QueryDescription {
  const {Channel, Event, Product} = queryProps.props;
  return appendAssetBasedTstvOptions({
    props: Event.details,
    sort: Props.AvailabilityStart,
    filter: onLineupFilter(),
    Channels: {props: Channel.basic, filter: Filters.isViewable},
    Products: {props: Product.basic},
  });
}

/**
 * Describes the episodes of one season, in order. It is nested under each season by
 * getSeriesEpisodesById and placed directly under the season by getSeasonEpisodesById.
 */
export function seriesTitlesSubQuery(paging?: PageWindow, options: EpisodeOptions = {}): QueryDescription {
  const {Content, Product, Title} = queryProps.props;
  // Wanting events is not enough: without channels on the lineup the filter and the Events part
  // both fall back to on-demand.
  const withEvents = !!options.includeTvEvents && lineup().length > 0;
  return {
    props: Title.episode,
    sort: Props.Ordinal,
    filter: epgTilesFilter(withEvents),
    paging: paging && queryUtils.createPagingParameter(paging),
    Contents: {props: Content.personal, filter: contentFilter(), Products: {props: Product.personal}},
    Previews: {props: Title.title, Contents: previewContents()},
    Events: withEvents ? episodeEvents() : undefined,
    limit: options.episodesLimit,
  };
}

/**
 * The id is that of a series. The page window lies inside the seasons, so it pages the episodes
 * within a season and not the seasons.
 */
export const getSeriesEpisodesById = (id: string, paging?: PageWindow, options?: EpisodeOptions) =>
  readSeries(id, {
    props: queryProps.props.Series.personal,
    ChildSeriesCollection: {
      ...seriesSeasonsSubQuery(),
      Titles: seriesTitlesSubQuery(paging, options),
      limit: options?.seasonsLimit,
    },
    ...parentSeries(),
  });

/**
 * The id is that of a season, so its titles are the episodes and no level of child collections is
 * needed. Paging is required here.
 */
export const getSeasonEpisodesById = (id: string, paging: PageWindow, options?: EpisodeOptions) =>
  readSeries(id, {
    props: queryProps.props.Series.personalAndTitles,
    Titles: seriesTitlesSubQuery(paging, options),
    ...parentSeries(),
  });

/**
 * Undefined for All means no condition on products, not an empty result.
 */
const ownedProducts: Record<OwnedSource, string | undefined> = {
  [OwnedSource.All]: undefined,
  [OwnedSource.Bought]: Filters.isProductBought,
  [OwnedSource.Rented]: Filters.isProductRented,
};

/**
 * Lists the purchased titles of the current profile, latest entitlement first.
 */
export function getOwnedTitles(source: OwnedSource): RequestRecord {
  const {Content, Series, Title} = queryProps.props;
  const products = ownedProducts[source];
  // For Bought, contents must have products, and the products must be entitled and bought. For All
  // both conditions fall away, and Products is undefined.
  return queryUtils.createRootRelationQuery({
    relationName: Relations.PurchasedTitles,
    identity: profileIdentity(),
    query: {
      props: Title.basic,
      filter: and(
        Filters.noEventCount,
        Filters.hasContents,
        ...getAdultFilters(),
        ...getPCPolicyAdultFilters(),
      ),
      sort: descending(Props.EntitlementStart),
      ...seriesChain(Series.minimal),
      Contents: {
        props: Content.content,
        filter: and(contentFilter(), products && Filters.hasProducts),
        Products: products && {filter: and(Filters.isEntitled, products)},
      },
    },
  });
}
