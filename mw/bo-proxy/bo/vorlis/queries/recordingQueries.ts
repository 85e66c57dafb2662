/*
 * Builds the filters, sort keys and requests for reading recordings, and maps the answers back to
 * recording objects. getRecordings is the dispatcher: it picks a request builder by parent, by
 * media or for the general list, and pairs it with the mapper that fits the shape of the answer.
 * The filters are put together from small ones for single and series recordings, which the
 * builders reuse at several levels of the recording tree.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isEvent, isSeries, RecordingStatus, RecordingType, SortRecordingsBy} from '@/foundation/domain';
import {getMediaSubtypes} from '@/foundation/media/subtypes';
import {toList, toObject} from '@/foundation/utils/json';
import type {RecordingsQuery} from '@/mw/bo-proxy/bo/BOAdapter';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import {entriesOf} from '../language/answerHelpers';
import {and, group, or, sortKey} from '../language/clauses';
import {Filters} from '../language/Filters';
import type {QueryDescription, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {Relations, Resources, SortByOptions} from '../language/vocabulary';
import {RecordingMapper} from '../mappers/RecordingMapper';
import {customerIdentity, profileIdentity} from './identities';
import {seriesChain, seriesCollectionSubquery, viewableFilter} from './sharedQueries';

/**
 * The two functions belong together: the answer to a child query is nested under its parent and
 * needs another mapper than a list. Take both from the same object.
 */
interface RecordingsRequest {
  requestFunction(query: RecordingsQuery): RequestRecord;
  responseMapper(answer: unknown): RecordingObject[];
}

/**
 * Used only when an offset is given without a limit.
 */
const defaultPageSize = 20;

/** Every status but `Scheduled` counts as recorded. */
export function singleRecordingFilter(status?: RecordingStatus): string {
  // Without a status there is no clause on the state, so scheduled and recorded singles both pass.
  if (status === undefined) return Filters.isSingle;
  return and(
    Filters.isSingle,
    status === RecordingStatus.Scheduled ? Filters.isRecordingScheduled() : Filters.isRecordingRecorded(),
  );
}

/**
 * Scheduled with fetchEmptySeries set gives isSeries and isSeriesActive; Recorded with the default
 * gives isSeries and hasChildRecordings. The active test is for scheduled series only, as
 * recordings of a series that is no longer active can still be listed.
 */
export const seriesRecordingFilter = (status?: RecordingStatus, fetchEmptySeries = false): string =>
  and(
    Filters.isSeries,
    !fetchEmptySeries && Filters.hasChildRecordings,
    status === RecordingStatus.Scheduled && Filters.isSeriesActive,
  );

/**
 * Each half is a chain of and-clauses, so it is grouped to stay whole on its side of the or.
 */
export const childRecordingsFilter = (status: RecordingStatus, fetchEmptySeries?: boolean): string =>
  or(group(seriesRecordingFilter(status, fetchEmptySeries)), group(singleRecordingFilter(status)));

/**
 * Sorting by start needs a status, since recorded and scheduled items keep their start under
 * different keys; a status other than Recorded or Scheduled throws.
 */
function sortKeysOf({sortBy, status}: RecordingsQuery): SortByOptions[] {
  switch (sortBy?.type) {
    case SortRecordingsBy.create:
      return [SortByOptions.CreateTime];
    case SortRecordingsBy.name:
      return [SortByOptions.Name];
    case SortRecordingsBy.lastViewDate:
      return [SortByOptions.LastViewDate];
    case SortRecordingsBy.start:
      if (status === RecordingStatus.Recorded) return [SortByOptions.PreviouslyScheduledStartTime];
      if (status === RecordingStatus.Scheduled)
        return [SortByOptions.StartTime, SortByOptions.NextScheduledStartTime];
      throw new Error(ErrorType.InvalidParameter, `Unexpected recording status: ${status}`);
    // A query without sortBy ends here as well, which is why the builders test sortBy before they
    // ask for the sorting.
    default:
      Log.error('VorlisQueries', 'getRecordingsSort: not implemented sortBy.type:', sortBy);
      throw new Error(ErrorType.InvalidParameter);
  }
}

/**
 * Each key gets the same direction. Sorting scheduled recordings by start yields two keys joined
 * by a comma, StartTime before NextScheduledStartTime.
 */
export const getRecordingsSorting = (query: RecordingsQuery): string =>
  sortKeysOf(query)
    .map(key => sortKey(key, query.sortBy?.ascending))
    .join(',');

export const readRecordings = (query: QueryDescription) =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Recordings,
    identity: profileIdentity(),
    query,
  });

const readRecording = (resourceId: string, query: QueryDescription) =>
  queryUtils.createResourceQuery({
    resourceType: Resources.Recording,
    resourceId,
    identity: profileIdentity(),
    query,
  });

/**
 * A query without a type wants both kinds.
 */
const wants = ({type}: RecordingsQuery, kind: RecordingType) => !type || type === kind;

/**
 * Ids a and b give clause(a)||clause(b) in one group, so it can be joined to an and-chain. An
 * empty list yields an empty string before grouping; getRecordingStatus tests the result, while
 * mediaRecordingsFilter checks the length beforehand.
 */
const anyOf = (media: readonly MediaObject[], clause: (id: string) => string) =>
  group(media.map(({id}) => clause(id)).join('||'));

export const getNPVRQuota = () =>
  queryUtils.createRootRelationQuery({
    relationName: Relations.Customers,
    identity: customerIdentity(),
    query: {props: queryProps.props.Customer.quota},
  });

/**
 * Accepts two shapes: a Recording at the top, as when one is read by id, or a list under
 * Recordings.
 */
export function mapRecordings(answer: unknown): RecordingObject[] {
  const {Recording} = toObject(answer);
  return RecordingMapper.fromJSONArray(
    Recording ? toList(Recording) : entriesOf(answer, 'Recordings', 'Recording'),
  );
}

/**
 * The children sit inside the parent's own Recording entry, and the mapper is given the parent
 * along with them.
 */
export const mapChildRecordings = (answer: unknown, parent: RecordingObject): RecordingObject[] =>
  RecordingMapper.fromJSONArray(
    entriesOf(toObject(answer)['Recording'], 'ChildRecordings', 'Recording'),
    parent,
  );

export const getAllRecordingsCacheData = (): RecordingsRequest => ({
  requestFunction: () =>
    readRecordings({
      props: queryProps.props.Recording.cache,
      filter: or(
        Filters.isRecordingScheduled(),
        Filters.isRecordingRecorded(),
        group(and(Filters.isSeries, Filters.isSeriesActive)),
      ),
    }),
  responseMapper: mapRecordings,
});

/**
 * Reads the children through the parent, for which no properties are requested. Only with a status
 * are the children filtered and a second level added, holding singles of that same status. The
 * comparison is with undefined, so that a falsy status would still count.
 */
export function getNPVRChildRecordings(query: RecordingsQuery): RequestRecord {
  const {parentRecording, status, fetchEmptySeries, sortBy} = query;
  if (!parentRecording) throw new Error(ErrorType.InvalidParameter, 'no parentRecording set');
  const {Recording, Title} = queryProps.props;
  return readRecording(parentRecording.id, {
    ChildRecordings: {
      props: Recording.list,
      Titles: {props: Title.rootRecording, ...seriesCollectionSubquery()},
      ...seriesCollectionSubquery(),
      ...(status !== undefined && {
        filter: childRecordingsFilter(status, fetchEmptySeries),
        ChildRecordings: {
          props: Recording.basic,
          filter: singleRecordingFilter(status),
          Titles: {props: 'Pictures'},
        },
      }),
      sort: sortBy && getRecordingsSorting(query),
    },
  });
}

/** Empty when no recording can belong to the media. */
export function mediaRecordingsFilter({media, type}: RecordingsQuery): string {
  // A list is matched by event id against single recordings only; type is not looked at here.
  if (Array.isArray(media)) {
    return media.length ? group(group(and(anyOf(media, Filters.byEventID), Filters.isSingle))) : '';
  }
  const seriesId = isSeries(media) ? media.id : getMediaSubtypes(media).episode?.seriesId;
  // For an episode event E of series S and no type, the result is single recordings of E or series
  // recordings of S. Type Single drops the second half and Series the first, so a series asked for
  // with Single leaves nothing and gives the empty filter.
  return or(
    group(
      type !== RecordingType.Series && isEvent(media) && and(Filters.byEventID(media.id), Filters.isSingle),
    ),
    group(type !== RecordingType.Single && seriesId && and(Filters.bySeriesID(seriesId), Filters.isSeries)),
  );
}

export function getNPVRRecordingsDetails(query: RecordingsQuery): RequestRecord {
  const filter = mediaRecordingsFilter(query);
  // An empty filter would not narrow the request to the media, so it is refused. This also covers
  // an empty media list.
  if (!filter) throw new Error(ErrorType.InvalidParameter);
  const {Content, Recording, Series, Title} = queryProps.props;
  return readRecordings({
    props: Recording.details,
    Titles: {props: Title.extendedRecording, ...seriesChain(Series.minimal)},
    Contents: {props: Content.entitlements, filter: Filters.isViewable},
    ParentRecordings: {props: Recording.parent},
    ...(wants(query, RecordingType.Series) && seriesCollectionSubquery()),
    filter,
  });
}

/**
 * Serves both a single recording by id and the top-level list, with one description for the two.
 * Properties of series and the child level are requested only if the query's type allows series.
 */
export function getNPVRRecordings(query: RecordingsQuery): RequestRecord {
  const {id, status, fetchEmptySeries, offset, limit, sortBy} = query;
  const {Content, Recording, Series, Title} = queryProps.props;
  const withSeries = wants(query, RecordingType.Series);
  const singleFilter = wants(query, RecordingType.Single) ? singleRecordingFilter(status) : undefined;
  // Used for the children and, in the list, for the top level too. With type Single and status
  // Recorded only isSingle and isRecordingRecorded remain; without a type, either kind may match.
  const kindFilter = group(
    or(group(singleFilter), group(withSeries && seriesRecordingFilter(status, fetchEmptySeries))),
  );
  // An offset, even 0, switches from a plain limit to paging: offset 40 without a limit asks for
  // 20 recordings from position 40. Below each child at most one further recording is read.
  const description: QueryDescription = {
    props: Recording.list,
    Titles: {props: Title.rootRecording, ...seriesChain(Series.seriesCollection, Series.seriesCollection)},
    ...(withSeries && seriesCollectionSubquery()),
    Contents: {props: Content.preview, filter: viewableFilter()},
    Channels: {props: 'Pictures'},
    ...(withSeries && {
      ChildRecordings: {
        props: Recording.basic,
        Titles: {props: Title.rootRecording},
        filter: kindFilter,
        ChildRecordings: {limit: 1, filter: singleFilter},
      },
    }),
    ...(offset === undefined
      ? {limit}
      : {paging: queryUtils.createPagingParameter({offset, pageSize: limit ?? defaultPageSize})}),
    sort: sortBy && getRecordingsSorting(query),
  };
  // By id the recording is taken as it is, without the filter. The list keeps only recordings that
  // have no parent, so an episode does not appear next to the series it belongs to.
  return id
    ? readRecording(id, description)
    : readRecordings({...description, filter: and(Filters.parentRecordingCount(0), kindFilter)});
}

export function getRecordings({parentRecording, media}: RecordingsQuery): RecordingsRequest {
  // The parent wins if both parent and media are set.
  if (parentRecording) {
    return {
      requestFunction: getNPVRChildRecordings,
      // The mapper receives nothing but the answer, so the parent is captured here for it.
      responseMapper: answer => mapChildRecordings(answer, parentRecording),
    };
  }
  return {
    requestFunction: media ? getNPVRRecordingsDetails : getNPVRRecordings,
    responseMapper: mapRecordings,
  };
}

export function getRecordingStatus(media: readonly MediaObject[]): RequestRecord {
  // Whatever is not an event is looked up as a series by its id.
  const events = anyOf(media.filter(isEvent), Filters.byEventID);
  const series = anyOf(
    media.filter(item => !isEvent(item)),
    Filters.bySeriesID,
  );
  // Applies to the event half only: single recordings must be scheduled or recorded, whereas a
  // series recording matches in any state.
  const exists = group(or(Filters.isRecordingScheduled(), Filters.isRecordingRecorded()));
  return readRecordings({
    filter: or(group(events && and(exists, events)), group(series && and(Filters.isSeries, series))),
    props: queryProps.props.Recording.cache,
  });
}
