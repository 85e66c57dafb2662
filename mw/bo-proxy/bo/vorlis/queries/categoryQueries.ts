/*
 * Builds the requests that read categories and their content. Small subquery builders at the top
 * decide which categories, series and contents count as worth showing, and the exported requests
 * nest them. The two largest requests fetch the content of categories: one reads the titles of
 * several categories at once, the other reads the various relations of a single category. Both
 * depend on the channel lineup and on whether the question is personal, which decides if the
 * profile is named.
 */
import {VodFilter} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import type {ContentQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import {and, descending, group, or} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils, type PageWindow, type ResourceId} from '../language/queryUtils';
import {resources} from '../language/resources';
import {Props, Relations, Resources} from '../language/vocabulary';
import {profileIdentity} from './identities';
import {
  appendAssetBasedTstvOptions,
  availableThisHour,
  contentFilter,
  eventFilter,
  getAdultFilters,
  lineup,
  prepareSortParameter,
  seriesChain,
  seriesCollectionSubquery,
  titlesFilter,
  titlesOrEventsFilter,
  viewableFilter,
  watchableEventFilter,
} from './sharedQueries';
import {seriesSeasonsSubQuery} from './titleQueries';

type ContentOptions = Pick<ContentQuery, 'filter' | 'sorting'>;

/** Personal categories, and those that lead to something. */
export function basicCategoryFilter(): string {
  // The clause helpers drop a false operand, so with the setting off only the first group remains:
  // Titles>0||SeriesCollection>0||ChildCategoryCount>0.
  const hasContent = and(
    group(or(Filters.hasTitles, Filters.hasSeries, Filters.childCategoriesCountPositive)),
    mw.configuration.vodEnabledContainsContentViewableOnCpe && group(Filters.containsContentViewableOnCpe),
  );
  // The outer brackets keep the adult filters applied to both alternatives. Without them a
  // personal category would escape those filters, as && binds tighter than ||.
  return and(group(or(Filters.isCategoryPersonal, group(hasContent))), ...getAdultFilters());
}

export const seriesFilter = (): string =>
  and(group(or(Filters.hasTitles, Filters.hasChildSeries)), ...getAdultFilters());

// These two only ask whether there is anything to play.

export const categoryTitlesSubQuery = (): QueryDescription => ({
  filter: titlesFilter(),
  limit: 1,
  Contents: {filter: contentFilter(), limit: 1},
});

/**
 * Looks at two levels, because the titles of a series may hang on it directly or on its child
 * series.
 */
export const categorySeriesSubQuery = (): QueryDescription => ({
  filter: seriesFilter(),
  limit: 1,
  Titles: categoryTitlesSubQuery(),
  ChildSeriesCollection: {filter: Filters.hasTitles, limit: 1, Titles: categoryTitlesSubQuery()},
});

/**
 * Goes one level down and asks for no children of the children, which ends the nesting. A child
 * that holds only further categories still passes the filter by its count.
 */
export const childCategoriesSubQuery = (): QueryDescription => ({
  props: queryProps.props.Category.extended,
  sort: Props.Ordinal,
  filter: basicCategoryFilter(),
  Titles: categoryTitlesSubQuery(),
  SeriesCollection: categorySeriesSubQuery(),
});

/**
 * A channel that the catalog doesn't know contributes no number. If none is left the number clause
 * vanishes: for the single id "unknown" the result is the adult clause and the one on virtual
 * channels.
 */
export const categoryChannelsFilter = (channelIds: readonly string[]): string =>
  and(
    Filters.channelLcnFilter(compactMap(channelIds, id => mw.catalog.getChannelById(id)?.lcn)),
    ...getAdultFilters(),
    Filters.isNotVirtualChannel,
  );

/**
 * Filters on two levels: the content must have products and be viewable, and the products listed
 * under it are narrowed to those available throughout the current hour. At 10:42 that means a
 * start before 10:00 and an end after 11:00.
 */
export const tstvContentsSubquery = (): QueryDescription => ({
  props: 'Products',
  filter: and(Filters.hasProducts, viewableFilter()),
  Products: {
    props: queryProps.props.Product.relations,
    filter: and(availableThisHour('product'), Filters.entitledSubscriptionProducts()),
  },
});

/**
 * Reads one root, the first by ordinal that passes the filter, together with its children in the
 * same request.
 */
export const getRootCategories = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.RootCategories,
    query: {
      props: queryProps.props.Category.rootcategory,
      sort: Props.Ordinal,
      limit: 1,
      filter: basicCategoryFilter(),
      ChildCategories: childCategoriesSubQuery(),
    },
  });

export const getRootCategorySoftLinks = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.RootCategories,
    query: {props: Props.SoftLinks, sort: Props.Ordinal, limit: 1},
  });

export const getCategory = (resourceId: string) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Category,
    resourceId,
    query: {
      props: queryProps.props.Category.extended,
      Titles: categoryTitlesSubQuery(),
      SeriesCollection: categorySeriesSubQuery(),
      ChildCategories: childCategoriesSubQuery(),
    },
  });

/**
 * Only the adult filters apply to the children here, so categories without content are returned as
 * well, unlike in getCategory.
 */
export const getSoftlinkCategory = (resourceId: string, aliasType: string) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Category,
    resourceId,
    resourceAttributes: {aliasType},
    query: {
      ChildCategories: {
        props: queryProps.props.Category.extended,
        sort: Props.Ordinal,
        filter: and(...getAdultFilters()),
      },
    },
  });

export const getSoftlinkContent = (resourceId: string, aliasType: string, resourceType: Resources) =>
  queryUtils.createResourceQuery({
    resourceType,
    resourceId,
    resourceAttributes: {aliasType},
    query: {props: Props.Name},
  });

export const getCategoriesWithIsAdult = (resourceIds: readonly ResourceId[]) =>
  queryUtils.createResourcesQuery({
    resourceType: Resources.Category,
    resourceIds,
    identity: profileIdentity(),
    query: {props: queryProps.props.Category.adults},
  });

/**
 * Whether the answer depends on the profile. Seen and not seen do, since they filter on what the
 * profile has watched, and a single personal category is enough to make the whole request
 * personal.
 */
const isPersonal = (categories: readonly CMSFilter[], {filter}: ContentOptions): boolean =>
  categories.some(category => category.isPersonal) ||
  filter === VodFilter.seen ||
  filter === VodFilter.notSeen;

/**
 * Newest showings first, so that the configured limit cuts off the oldest.
 */
const titleEvents = (channelIds: readonly string[]): QueryDescription => ({
  props: queryProps.props.Event.basic,
  filter: eventFilter(channelIds),
  sort: descending(Props.AvailabilityStart),
  limit: mw.configuration.swimlaneEventsLimit.Limit,
});

export function getMultipleCategoriesQuery(
  categories: readonly CMSFilter[],
  paging: PageWindow,
  options: ContentOptions = {},
): RequestRecord {
  const personal = isPersonal(categories, options);
  // With an empty lineup there is no channel to look for showings on, and the Events subquery is
  // left out altogether.
  const channelIds = lineup();
  return queryUtils.createResourcesRelationQuery({
    resourceType: Resources.Category,
    relationName: Relations.Titles,
    resources: categories.map(({value, aliasType}) => ({id: value, aliasType})),
    identity: personal ? profileIdentity() : undefined,
    query: {
      props: queryProps.props.Title.basic,
      paging: queryUtils.createPagingParameter(paging),
      sort: prepareSortParameter(options.sorting),
      filter: titlesOrEventsFilter(options.filter),
      ...seriesCollectionSubquery(),
      Events: channelIds.length ? appendAssetBasedTstvOptions(titleEvents(channelIds), !personal) : undefined,
    },
  });
}

/** One of the relations in which a category holds its content, and what is asked of its members. */
interface ContentKind {
  relation: Relations;
  resourceType: Resources;
  /**
   * Asked of the members themselves, while subQueries reach one relation further.
   */
  options: QueryDescription;
  /**
   * Keyed by the name of the relation to read from each member. subQueriesOf turns the key into
   * relationName, so it must be a name that the server knows.
   */
  subQueries: Record<string, QueryDescription>;
}

/**
 * The kinds that aren't asked for in every case. Channels and events need a lineup, recordings a
 * personal category, and all three a server that has the relation. A personal category with an
 * empty lineup thus yields recordings at most.
 */
function optionalKinds(category: CMSFilter, channelIds: readonly string[]): ContentKind[] {
  const {Channel, Event, Product, Recording, Series, Title} = queryProps.props;
  const broadcast: ContentKind[] = [
    {
      relation: Relations.Channels,
      resourceType: Resources.Channel,
      options: {props: Channel.basic, filter: categoryChannelsFilter(channelIds)},
      subQueries: {Products: {props: Product.minimal}},
    },
    {
      relation: Relations.Events,
      resourceType: Resources.Event,
      options: {
        props: Event.basic,
        filter: and(Filters.channelIdsFilter(channelIds), watchableEventFilter()),
      },
      subQueries: {Titles: {props: Title.titleEvent}, TstvContents: tstvContentsSubquery()},
    },
  ];
  const recordings: ContentKind = {
    relation: Relations.Recordings,
    resourceType: Resources.Recording,
    options: {props: Recording.basic, filter: Filters.hasTitles},
    subQueries: {
      Titles: {props: Title.basic, filter: and(...getAdultFilters()), ...seriesChain(Series.minimal)},
      Events: {props: Event.basic},
    },
  };
  return [...(channelIds.length ? broadcast : []), ...(category.isPersonal ? [recordings] : [])].filter(
    ({relation}) => resources.hasRelation(Resources.Category, relation),
  );
}

/**
 * Flattens the subqueries of one kind into a list. The events kind gives two entries, one for
 * Titles and one for TstvContents, both with the resource type Event.
 */
const subQueriesOf = ({resourceType, subQueries}: Pick<ContentKind, 'resourceType' | 'subQueries'>) =>
  Object.entries(subQueries).map(([relationName, subQuery]) => ({resourceType, relationName, subQuery}));

export function getCategoryRelationsQuery(
  category: CMSFilter,
  paging: PageWindow,
  options: ContentOptions = {},
): RequestRecord {
  const {Content, Series, Title} = queryProps.props;
  const channelIds = lineup();
  // Asked for in every case, without checking that the server has the relations.
  const onDemand: ContentKind[] = [
    {
      relation: Relations.Titles,
      resourceType: Resources.Title,
      options: {props: Title.basic, filter: titlesOrEventsFilter(options.filter)},
      subQueries: {
        Contents: {props: Content.content, filter: contentFilter()},
        SeriesCollection: seriesSeasonsSubQuery(),
      },
    },
    {
      relation: Relations.SeriesCollection,
      resourceType: Resources.Series,
      options: {props: Series.basic, filter: seriesFilter()},
      subQueries: {Titles: categoryTitlesSubQuery(), ChildSeriesCollection: categorySeriesSubQuery()},
    },
  ];
  // Showings hang on the titles and aren't a relation of the category, so they only add a subquery
  // for titles. They stay out of kinds, whose entries each have to name a relation.
  const showings = {
    resourceType: Resources.Title,
    subQueries: {Events: {...titleEvents(channelIds), TstvContents: tstvContentsSubquery()}},
  };
  const optional = optionalKinds(category, channelIds);
  const kinds = [...onDemand, ...optional];
  // The relations, options and subqueries all derive from the same kinds, so a kind left out
  // disappears from all three. The first options entry names no resource type and carries the
  // paging alone; the others add the options of their own type.
  return queryUtils.createRelationsQuery({
    resourceType: Resources.Category,
    resourceId: category.value,
    aliasType: category.aliasType,
    identity: isPersonal([category], options) ? profileIdentity() : undefined,
    relations: kinds.map(({relation}) => relation),
    options: [{options: {paging: queryUtils.createPagingParameter(paging)}}, ...kinds],
    subQueries: [...onDemand, ...(channelIds.length ? [showings] : []), ...optional].flatMap(subQueriesOf),
  });
}
