/*
 * Holds the filters and nested query parts that the other query builders combine. Time limits are
 * rounded to the hour, and adult restrictions come as lists of clauses that are empty when nothing
 * is to be hidden, so callers can spread them without a check. Nearly everything is computed on
 * call from the current profile, configuration and clock. One function,
 * appendAssetBasedTstvOptions, changes the object it is given.
 */
import {DateUtils} from '@/foundation/core/dates';
import {SortChannelBy, SortVodBy, VodFilter} from '@/foundation/domain';
import type {Sorting} from '@/mw/bo-proxy/bo/BOAdapter';
import {mw} from '@/mw/mw';
import {PCType} from '@/mw/parentalControl/PCType';
import {and, group, or, sortKey} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {Props} from '../language/vocabulary';

/**
 * Only hasContentsOrEvents changes the result of titlesFilter; noEventCount gives the same filter
 * as no mode.
 */
export enum TitlesFilterMode {
  noEventCount = 'noEventCount',
  hasContentsOrEvents = 'hasContentsOrEvents',
}

/** On the local clock: in some zones the hour begins at half past in UTC. */
export function currentHour(): Date {
  const now = new Date();
  // At 14:20:05.250 this is (20 * 60 + 5) * 1000 + 250 = 1205250 ms, and taking it off leaves
  // 14:00:00.000.
  const elapsed =
    (now.getMinutes() * DateUtils.sInMin + now.getSeconds()) * DateUtils.msInSec + now.getMilliseconds();
  return DateUtils.addMilliseconds(now, -elapsed);
}

const nextHour = (): Date => DateUtils.addHours(currentHour(), 1);

/** The ids of the customer's channels. */
export const lineup = (): string[] => mw.catalog.getSortedChannelsIds();

/**
 * Both conditions are needed: parental control is on and the profile does not show adult content.
 * Without a current profile nothing is hidden.
 */
export function hidesAdultContent(): boolean {
  const profile = mw.customer.currentProfile;
  return !!profile?.isPCEnabled && !profile.showAdultContent;
}

export const getAdultFilters = (): string[] => (hidesAdultContent() ? [Filters.noAdult] : []);

/**
 * Comes on top of getAdultFilters and does not replace it; titlesFilter applies both. A policy
 * other than the two below adds no clause.
 */
export function getPCPolicyAdultFilters(): string[] {
  if (!hidesAdultContent()) return [];
  switch (mw.configuration.parentalControlPolicy) {
    case PCType.AgeBased:
      return [Filters.noAdultAgeBasedFilter()];
    case PCType.RatingsBased:
      return [Filters.noAdultRatingBasedFilter()];
    default:
      return [];
  }
}

/** From before the current hour to after the next: the text stays the same for an hour. */
export const availableThisHour = (kind: 'content' | 'product'): string =>
  and(Filters.availableBefore(currentHour(), kind), Filters.availableAfter(nextHour(), kind));

export const viewableFilter = (): string => and(Filters.isViewable, ...getAdultFilters());

/**
 * At 14:20 the content must be available from before 14:00 until after 15:00. One that begins at
 * 14:10 is therefore first found in the next hour.
 */
export const contentFilter = (): string =>
  and(availableThisHour('content'), Filters.productCountPositive, viewableFilter());

/**
 * Narrows titles to on-demand features, or in the wider mode also to titles with events. Values of
 * vodFilter other than seen and notSeen add no condition.
 */
export function titlesFilter(vodFilter?: string, mode?: TitlesFilterMode): string {
  const onDemand = and(Filters.hasContents, Filters.isFeature, Filters.noEventCount);
  // In the wider mode the on-demand clauses form one alternative, and the outer group keeps the
  // later clauses, such as the adult ones, binding on both alternatives.
  return and(
    mode === TitlesFilterMode.hasContentsOrEvents ? group(or(group(onDemand), Filters.hasEvents)) : onDemand,
    vodFilter === VodFilter.seen && Filters.isSeen,
    vodFilter === VodFilter.notSeen && Filters.isNotSeen,
    ...getAdultFilters(),
    ...getPCPolicyAdultFilters(),
  );
}

export const titlesOrEventsFilter = (vodFilter?: string): string =>
  titlesFilter(vodFilter, TitlesFilterMode.hasContentsOrEvents);

/** Can be watched again, or has not ended before the current hour. */
export const watchableEventFilter = (): string =>
  group(or(Filters.hasTstvContents, Filters.availableAfter(currentHour())));

/**
 * With hoursAhead 3 at 14:20 the upper bound is 17:00, counted from the full hour. The default is
 * read from the configuration at each call.
 */
export const eventFilter = (
  channelIds: readonly string[],
  hoursAhead = mw.configuration.swimlaneEventsLimit.CategoryHoursAhead,
): string =>
  and(
    Filters.availableBefore(DateUtils.addHours(currentHour(), hoursAhead)),
    watchableEventFilter(),
    Filters.channelIdsFilter(channelIds),
  );

/**
 * Returns undefined without a sorting, so that the caller can put its own default after it. Every
 * type other than name or title sorts by production date.
 */
export function prepareSortParameter(sorting: Sorting | undefined): string | undefined {
  if (!sorting) return undefined;
  const isByName = sorting.type === SortChannelBy.name || sorting.type === SortVodBy.title;
  return sortKey(isByName ? Props.Name : Props.ProductionDate, sorting.ascending);
}

/**
 * Skips empty lists, which would otherwise leave a stray comma: an empty list and "a,b" give
 * "a,b".
 */
export const joinProps = (...lists: string[]): string => lists.filter(Boolean).join(',');

/**
 * With future set, the contents must stay available past the next full hour; otherwise the filter
 * for the last availability applies.
 */
export const getTstvContentOption = (
  extraFilters: readonly string[] = [],
  future = false,
): QueryDescription => ({
  props: queryProps.props.Content.tstv,
  filter: and(
    Filters.isViewable,
    future ? Filters.availableAfter(nextHour(), 'content') : Filters.beforeLastAvailabilityEnded,
    ...getAdultFilters(),
    ...extraFilters,
  ),
  Products: {props: queryProps.props.Product.relations},
});

/** Changes the description of events in place, and returns it. */
export function appendAssetBasedTstvOptions(
  events: QueryDescription,
  nonPersonal = false,
  extraFilters: readonly string[] = [],
): QueryDescription {
  // Without the feature the events come back untouched, so callers can wrap their description
  // unconditionally.
  if (!mw.configuration.isAssetBasedTstvEnabled) return events;
  const {Event} = queryProps.props;
  // Both are taken out before they are overwritten below, so the caller's own properties and title
  // options survive.
  const {props, Titles} = events;
  events['props'] = joinProps(
    typeof props === 'string' ? props : '',
    nonPersonal ? Event.tstv : Event.personalTstv,
  );
  events['TstvContents'] = getTstvContentOption(extraFilters);
  if (mw.configuration.playbackEnabledFutureTSTV) {
    // Keeps what the caller set for Titles but replaces any Events in it. The sort and the limit
    // of 1 leave the event whose availability ends first.
    events['Titles'] = {
      ...(typeof Titles === 'object' && Titles),
      Events: {
        props: 'TstvContents',
        filter: and(Filters.hasTstvContents, Filters.notAfterAvailabilityEnded),
        sort: Props.AvailabilityEnd,
        limit: 1,
        TstvContents: getTstvContentOption(extraFilters),
      },
    };
  }
  return events;
}

/** A title's season, and that season's series. */
export const seriesChain = (
  props: string,
  parentProps = queryProps.props.Series.minimal,
): QueryDescription => ({
  SeriesCollection: {props, ParentSeriesCollection: {props: parentProps}},
});

/**
 * Reaches both ways from a collection, to its parent and its children, where seriesChain only goes
 * up.
 */
export function seriesCollectionSubquery(): QueryDescription {
  const props = queryProps.props.Series.seriesCollection;
  return {SeriesCollection: {props, ParentSeriesCollection: {props}, ChildSeriesCollection: {props}}};
}

export const previewContents = (): QueryDescription => ({
  props: queryProps.props.Content.preview,
  filter: Filters.isViewable,
});

export const pricedProducts = (): QueryDescription => ({
  props: queryProps.props.Product.personal,
  sort: Props.ListPrice,
});

export const mapMediaIdsToResources = (ids: readonly string[]) => ids.map(id => ({id}));

/**
 * Only the id is taken from each media item. The extra fields are the same for all, and an id
 * among them would win.
 */
export const mapMediaToResources = <Extra extends object>(media: readonly {id: string}[], extra?: Extra) =>
  media.map(({id}) => ({id, ...extra}));
