/*
 * Builds the requests that schedule, update, delete, cancel and resume recordings under the
 * current profile's identity. Scheduling turns the request into a Record action on an event or a
 * series, and the other actions go through prepareRecordingsAction, which takes a list of
 * recordings. Times are converted on the way: dates to JSON dates, guard times from minutes to a
 * duration string.
 */
import {convertJSDateToJSONDate, convertSecondsToScorm, DateUtils} from '@/foundation/core/dates';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PVRRecordingScope, PVRSeriesScopeUpdateType, RecordingType} from '@/foundation/domain';
import type {RecordingChanges, ScheduleRecordingRequest, SeriesScopeChange} from '@/mw/bo-proxy/bo/BOAdapter';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {Entries, RequestRecord} from '../language/QueryDescription';
import {queryProps} from '../language/queryProps';
import {queryUtils} from '../language/queryUtils';
import {resources} from '../language/resources';
import {RecordingsAction, Resources} from '../language/vocabulary';
import {profileIdentity} from './identities';
import {mapMediaToResources} from './sharedQueries';

const now = () => convertJSDateToJSONDate(new Date());

/**
 * Minutes are turned into seconds before the conversion, and an empty result becomes undefined.
 * For a new recording, no guard time and a guard time of 0 are thus treated alike;
 * changedGuardTime is there for updates, where they differ.
 */
const guardTime = (minutes = 0): string | undefined =>
  convertSecondsToScorm(minutes * DateUtils.sInMin) || undefined;

/** An update must be able to take a guard time away. */
const changedGuardTime = (minutes: number | undefined) =>
  minutes === undefined ? undefined : (guardTime(minutes) ?? 'PT0S');

/**
 * A request has one scope, so at most one of the first three arguments is present; a false
 * condition spreads to nothing. The channel does not depend on the scope, and an empty channel id
 * becomes undefined.
 */
const seedArguments = ({
  scope,
  event,
  startingSeason,
  boundChannelId,
}: ScheduleRecordingRequest): Entries => ({
  ...(scope === PVRRecordingScope.OnlyNext && {SeedEventId: event.id}),
  ...(scope === PVRRecordingScope.OnlyNew && {RecordOnlyNewSince: now()}),
  ...(scope === PVRRecordingScope.StartingFromSeason && {SeedSeriesNumber: startingSeason}),
  SeedChannelId: boundChannelId || undefined,
});

export function scheduleRecordingImpl(
  request: ScheduleRecordingRequest,
  resourceType: Resources,
  resourceId: string,
): RequestRecord {
  // Support depends on the resource type: a backend may record events but not series, so the check
  // uses the type passed in.
  if (!resources.isActionSupported(resourceType, RecordingsAction.Record)) {
    throw new Error(
      ErrorType.NotSupported,
      `Failed to create query to schedule a new recording - BO do not support Record action on ${resourceType} resource`,
    );
  }
  const {guardTimes, startTime, isDeleteProtected} = request;
  // Seed arguments make sense only for a series and are left out for an event, even if the request
  // has a scope. The options ask for the basic properties of the recording in the answer.
  return queryUtils.createActionQuery({
    actionName: RecordingsAction.Record,
    resourceType,
    resourceId,
    identity: profileIdentity(),
    args: {
      Location: 'Network',
      GuardTimeStart: guardTime(guardTimes?.start),
      GuardTimeEnd: guardTime(guardTimes?.end),
      StartTime: startTime && convertJSDateToJSONDate(startTime),
      IsDeleteProtected: isDeleteProtected,
      ...(resourceType === Resources.Series && seedArguments(request)),
    },
    options: {props: queryProps.props.Recording.basic},
  });
}

/**
 * A single recording is made on the event, a series recording on the series that the event's
 * episode belongs to. Other types are refused before the title is looked at.
 */
export function scheduleRecording(request: ScheduleRecordingRequest): RequestRecord {
  const {type, event} = request;
  if (type === RecordingType.Single) return scheduleRecordingImpl(request, Resources.Event, event.id);
  if (type !== RecordingType.Series)
    throw new Error(ErrorType.InvalidParameter, 'not supported recording type', undefined, request);
  // A title without an episode has no series id, so a series recording of it ends in
  // InvalidParameter.
  const seriesId = event.title.episode?.seriesId;
  if (!seriesId) throw new Error(ErrorType.InvalidParameter, 'no parameter seriesId');
  return scheduleRecordingImpl(request, Resources.Series, seriesId);
}

/**
 * One request covers the whole list. The extra arguments go to mapMediaToResources with the
 * recordings, not to the query as a whole.
 */
export const prepareRecordingsAction = (
  actionName: RecordingsAction,
  recordings: readonly RecordingObject[],
  extra: {args?: Entries} = {},
) =>
  queryUtils.createActionsQuery({
    actionName,
    resourceType: Resources.Recording,
    identity: profileIdentity(),
    resources: mapMediaToResources(recordings, extra),
  });

/**
 * Fixes the action and leaves the recordings open, which yields the three exported functions
 * below.
 */
const onRecordings = (action: RecordingsAction) => (recordings: readonly RecordingObject[]) =>
  prepareRecordingsAction(action, recordings);

export const deleteRecordings = onRecordings(RecordingsAction.Delete);
export const cancelRecordings = onRecordings(RecordingsAction.Cancel);
export const resumeRecordings = onRecordings(RecordingsAction.Resume);

/**
 * Maps each kind of scope change to its arguments. Turning a scope off sends an explicit value,
 * '0' or 'delete', because a missing key would not tell the backend that anything is to be
 * removed.
 */
const scopeArguments: Record<PVRSeriesScopeUpdateType, (change: SeriesScopeChange) => Entries> = {
  [PVRSeriesScopeUpdateType.ChangeStartingSeason]: ({startingSeason}) => ({
    SeedSeriesNumber: startingSeason ?? 0,
  }),
  [PVRSeriesScopeUpdateType.TurnOnOnlyNew]: () => ({RecordOnlyNewSince: now()}),
  [PVRSeriesScopeUpdateType.TurnOffOnlyNew]: () => ({RecordOnlyNewSince: '0'}),
  [PVRSeriesScopeUpdateType.TurnOnOnlyNext]: ({eventId}) => ({SeedEventId: eventId}),
  [PVRSeriesScopeUpdateType.TurnOffOnlyNext]: () => ({SeedEventId: 'delete'}),
};

/**
 * Guard times have three cases here: undefined stays undefined, a length is converted, and one
 * that guardTime reduces to undefined is sent as 'PT0S'. The scope arguments are added only when
 * the changes contain a scope change.
 */
export const updateRecording = (
  recording: RecordingObject,
  {modifySeriesScope, guardTimes, isDeleteProtected}: RecordingChanges,
) =>
  prepareRecordingsAction(RecordingsAction.Update, [recording], {
    args: {
      ...(modifySeriesScope && scopeArguments[modifySeriesScope.type](modifySeriesScope)),
      GuardTimeStart: changedGuardTime(guardTimes?.start),
      GuardTimeEnd: changedGuardTime(guardTimes?.end),
      IsDeleteProtected: isDeleteProtected,
    },
  });
