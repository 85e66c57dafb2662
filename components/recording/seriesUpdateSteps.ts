/*
 * Works out which changes turn a series recording from its present scope into the chosen one, as a
 * list of updates to be sent in order. `scopeChanges` compares the two scopes, and
 * `seriesUpdateSteps` spreads the result over requests, with the other settings in the first.
 */
import {PVRRecordingScope, PVRSeriesScopeUpdateType} from '@/foundation/domain';
import type {
  GuardTimes,
  RecordingChanges,
  SeriesScopeChange,
} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';

export type SeriesUpdateStep = RecordingChanges;

export interface ScopeOptions {
  scope: PVRRecordingScope;
  startingSeason?: number;
}

const {ChangeStartingSeason, TurnOnOnlyNew, TurnOffOnlyNew, TurnOnOnlyNext, TurnOffOnlyNext} =
  PVRSeriesScopeUpdateType;

function scopeChanges(
  {seedSeriesNumber, seedEventId, recordOnlyNewSince}: RecordingObject,
  {scope, startingSeason}: ScopeOptions,
  eventId: string | undefined,
): SeriesScopeChange[] {
  const hasStartingSeason = seedSeriesNumber !== undefined;
  // A starting season of null removes the one that is set.
  const clearSeason = hasStartingSeason ? [{type: ChangeStartingSeason, startingSeason: null}] : [];
  // Lifts the restrictions to new or next episodes, as far as the series has them.
  const everyEpisode = [
    ...(recordOnlyNewSince ? [{type: TurnOffOnlyNew}] : []),
    ...(seedEventId ? [{type: TurnOffOnlyNext}] : []),
  ];
  switch (scope) {
    case PVRRecordingScope.All:
      return [...everyEpisode, ...clearSeason];
    case PVRRecordingScope.StartingFromSeason:
      return seedSeriesNumber === startingSeason
        ? everyEpisode
        : [...everyEpisode, {type: ChangeStartingSeason, startingSeason}];
    case PVRRecordingScope.OnlyNew:
      // A series with both a starting season and `recordOnlyNewSince` loses the season and gets
      // TurnOnOnlyNew again.
      return recordOnlyNewSince && !hasStartingSeason ? [] : [...clearSeason, {type: TurnOnOnlyNew}];
    case PVRRecordingScope.OnlyNext:
      // Without an event id there is nothing to count the next episodes from, so the scope stays.
      return seedEventId || !eventId ? [] : [{type: TurnOnOnlyNext, eventId}];
  }
}

/** The back office takes one change of scope in a request. */
export function seriesUpdateSteps(
  series: RecordingObject,
  options: ScopeOptions,
  guardTimes: GuardTimes,
  eventId: string | undefined,
): [SeriesUpdateStep, ...SeriesUpdateStep[]] {
  // With no change of scope `first` is undefined and spreads to nothing; one step with the guard
  // times still remains.
  const [first, ...others] = scopeChanges(series, options, eventId).map(modifySeriesScope => ({
    modifySeriesScope,
  }));
  const {isDeleteProtected} = series;
  const settings = {guardTimes, ...(options.scope === PVRRecordingScope.OnlyNew && {isDeleteProtected})};
  return [{...settings, ...first}, ...others];
}
