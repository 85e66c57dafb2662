/*
 * Builds the requests behind a profile's continue-watching lists, and the action that takes an
 * asset off them. Titles and events are read through root relation queries, while recordings go
 * through readRecordings; both kinds carry the profile identity. The four getLastViewed lists
 * share the sort key lastViewedFirst and differ mainly in the filter clauses they hand to a common
 * builder. Nothing is sent from here: the functions return request records, and the filters that
 * depend on the profile or the backend are worked out during the call.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {RecordingStatus} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mapMediaTypeToVorlisResources} from '../language/answerHelpers';
import {and, descending} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {resources} from '../language/resources';
import {
  ContinueWatchingAction,
  ExcludeFromContinueWatching,
  Props,
  Propset,
  Relations,
  Resources,
} from '../language/vocabulary';
import {profileIdentity} from './identities';
import {childRecordingsFilter, readRecordings, singleRecordingFilter} from './recordingQueries';
import {
  appendAssetBasedTstvOptions,
  getAdultFilters,
  getPCPolicyAdultFilters,
  seriesChain,
  seriesCollectionSubquery,
  titlesOrEventsFilter,
  viewableFilter,
} from './sharedQueries';

const lastViewedFirst = descending(Props.LastViewDate);

/**
 * The clause goes in only when the Title resource has the property; otherwise an empty string
 * takes its place in the list given to and. It is a function so that the check runs for each
 * request and not once at module load. viewedRecordings relies on the same Title check for
 * recordings.
 */
const notExcluded = (): string =>
  resources.hasProperties(Resources.Title, Props.ExcludeFromContinueWatching)
    ? Filters.notExcludedFromContinueWatching
    : '';

const parentalFilter = (): string => and(...getAdultFilters(), ...getPCPolicyAdultFilters());

/**
 * The clauses choose the titles, whereas the filter under Contents only trims the contents listed
 * inside each title. Since extra is spread last, a key in it replaces the one set here, be it
 * filter, limit or Contents.
 */
export const getViewedTitles = (
  limit: number,
  clauses: readonly string[],
  sort?: string,
  extra?: QueryDescription,
) =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.ViewedTitles,
    identity: profileIdentity(),
    query: {
      props: queryProps.props.Title.viewedTitle,
      sort,
      Contents: {
        props: queryProps.props.Content.content,
        filter: and(Filters.isViewable, Filters.isEntitled),
      },
      limit,
      filter: and(...clauses),
      ...extra,
    },
  });

export function getLastViewedVodTitles(limit: number): RequestRecord {
  const {hasContents, noEvents, isNotSeen, isFeature, noSeries, personalBookmarkPositive} = Filters;
  // The noSeries clause leaves episodes to getLastViewedSeriesTitles, so the two lists do not
  // overlap. A positive bookmark together with isNotSeen means started but not finished.
  const clauses = [hasContents, noEvents, isNotSeen, isFeature, noSeries, personalBookmarkPositive];
  return getViewedTitles(limit, [...clauses, parentalFilter(), notExcluded()], lastViewedFirst);
}

/** Also those watched to their end: the next episode takes their place. */
export function getLastViewedSeriesTitles(limit: number): RequestRecord {
  const {hasContents, noEvents, isFeature, seriesCountPositive, personalBookmarkPositive} = Filters;
  // Here seriesCountPositive stands where the VOD list has noSeries, and isNotSeen is missing on
  // purpose. The series chain passed as extra brings the series data along with each title, which
  // is needed to get from a finished episode to the next one.
  const clauses = [hasContents, noEvents, isFeature, seriesCountPositive, personalBookmarkPositive];
  return getViewedTitles(
    limit,
    [...clauses, parentalFilter(), notExcluded()],
    lastViewedFirst,
    seriesChain(queryProps.props.Series.minimal),
  );
}

export function getViewedEvents(limit: number, clauses: readonly string[], sort?: string): RequestRecord {
  const {Event, Series, Title} = queryProps.props;
  // The caller's clauses and limit apply to the events; the nested Titles have a filter of their
  // own, which does not depend on those clauses.
  const events = {
    props: Event.viewedEvent,
    sort,
    limit,
    filter: and(...clauses),
    Titles: {
      props: Title.titleEvent,
      filter: titlesOrEventsFilter(),
      ...seriesChain(Series.seriesCollection),
    },
  };
  return queryUtils.createRootRelationQuery({
    relationName: Relations.ViewedEvents,
    identity: profileIdentity(),
    query: appendAssetBasedTstvOptions(events, false, [Filters.isEntitled]),
  });
}

export const getLastViewedEvents = (limit: number) =>
  getViewedEvents(
    limit,
    [Filters.hasTitles, Filters.personalBookmarkPositive, Filters.isNotSeen, Filters.hasTstvContents],
    lastViewedFirst,
  );

/**
 * Common builder for single and episode recordings; kindFilter tells the two apart. The order of
 * the keys matters: extra can replace whatever stands before it, but sort comes last and so stays
 * on the last view date. The parental filter sits on the nested Titles, after the series chain, so
 * it would win over a filter from the chain.
 */
function viewedRecordings(limit: number, kindFilter: string, titleProps: string, extra?: QueryDescription) {
  const {Content, Recording, Series} = queryProps.props;
  return readRecordings({
    props: Recording.list,
    limit,
    filter: and(
      Filters.personalBookmarkPositive,
      kindFilter,
      Filters.hasContents,
      Filters.hasTitles,
      notExcluded(),
    ),
    Titles: {props: titleProps, ...seriesChain(Series.minimal), filter: parentalFilter()},
    Contents: {props: Content.preview, filter: viewableFilter()},
    Channels: {props: 'Pictures'},
    ...extra,
    sort: lastViewedFirst,
  });
}

/**
 * Completed is not Scheduled, so singleRecordingFilter answers with isSingle and
 * isRecordingRecorded, the same pair it gives for Recorded. The noParentRecording clause keeps
 * episodes of a recorded series out of this list.
 */
export const getLastViewedRecordings = (limit: number) =>
  viewedRecordings(
    limit,
    and(Filters.isNotSeen, Filters.noParentRecording, singleRecordingFilter(RecordingStatus.Completed)),
    queryProps.props.Title.viewedRecording,
  );

/**
 * Requiring a parent makes this list the complement of getLastViewedRecordings, which requires
 * that there is none. As with series titles, isNotSeen is left out, so episodes watched to the end
 * stay in.
 */
export const getLastViewedSeriesRecordings = (limit: number) =>
  viewedRecordings(
    limit,
    and(Filters.isRecordingEpisode, Filters.withParentRecording, Filters.isRecordingComplete),
    queryProps.props.Title.rootRecording,
    {
      ParentRecordings: {propset: Propset.None},
    },
  );

/**
 * Reads a recorded series as a tree: the root is found by series id and gives only its Type, its
 * children are series or single recordings, and their children are singles. Episodes are thus
 * found both directly under the series and one level lower. Because fetchEmptySeries is not
 * passed, child series without recordings are left out. The Titles object is shared by both
 * levels, so a change to it affects both.
 */
export function getRecordingSeries(seriesId: string): RequestRecord {
  const {Recording, Title} = queryProps.props;
  const Titles = {props: Title.viewedRecording, ...seriesCollectionSubquery()};
  return readRecordings({
    props: 'Type',
    filter: and(Filters.isSeries, Filters.bySeriesID(seriesId)),
    ChildRecordings: {
      props: Recording.list,
      filter: childRecordingsFilter(RecordingStatus.Completed),
      Titles,
      ...seriesCollectionSubquery(),
      ChildRecordings: {
        props: Recording.basic,
        filter: singleRecordingFilter(RecordingStatus.Completed),
        Titles,
      },
    },
  });
}

export function removeAssetFromContinueWatching(media: MediaObject): RequestRecord {
  const resourceType = mapMediaTypeToVorlisResources(media.getType());
  // Only titles and recordings can carry the restriction, so media that map to another resource
  // fail here, before a request is built.
  if (resourceType !== Resources.Title && resourceType !== Resources.Recording) {
    throw new Error(ErrorType.InvalidParameter, `Unsupported media type: ${media.getType()}`);
  }
  return queryUtils.createActionQuery({
    actionName: ContinueWatchingAction.SetContinueWatchingRestriction,
    resourceType,
    resourceId: media.id,
    identity: profileIdentity(),
    args: {ExcludeFromContinueWatching: ExcludeFromContinueWatching.UntilPlayedAgain},
  });
}
