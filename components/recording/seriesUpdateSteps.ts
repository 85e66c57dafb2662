import {PVRRecordingScope, PVRSeriesScopeUpdateType} from '@/foundation/domain';
import type {GuardTimes, RecordingChanges} from '@/mw/bo-proxy/bo/BOAdapter/RecordingOperations';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';

export type SeriesUpdateStep = RecordingChanges;

export interface ScopeOptions {
  scope: PVRRecordingScope;
  startingSeason?: number;
}

const {ChangeStartingSeason, TurnOnOnlyNew, TurnOffOnlyNew, TurnOnOnlyNext, TurnOffOnlyNext} =
  PVRSeriesScopeUpdateType;
const modify = (type: PVRSeriesScopeUpdateType, options?: object) => ({
  modifySeriesScope: {type, ...options},
});

/** The back office takes one change of scope in a request. */
export function seriesUpdateSteps(
  series: RecordingObject,
  {scope, startingSeason}: ScopeOptions,
  guardTimes: GuardTimes,
  eventId: string | undefined,
): [first: SeriesUpdateStep, second?: SeriesUpdateStep] {
  const {seedSeriesNumber, seedEventId, recordOnlyNewSince, isDeleteProtected} = series;
  const hasStartingSeason = seedSeriesNumber !== undefined;
  const clearSeason = modify(ChangeStartingSeason, {startingSeason: null});
  switch (scope) {
    case PVRRecordingScope.All:
      if (hasStartingSeason) return [{guardTimes, ...clearSeason}];
      if (seedEventId) return [{guardTimes, ...modify(TurnOffOnlyNext)}];
      return [{guardTimes, ...(recordOnlyNewSince && modify(TurnOffOnlyNew))}];
    case PVRRecordingScope.StartingFromSeason: {
      const setSeason = modify(ChangeStartingSeason, {startingSeason});
      if (recordOnlyNewSince) return [{guardTimes, ...modify(TurnOffOnlyNew)}, setSeason];
      return [{guardTimes, ...(seedSeriesNumber !== startingSeason && setSeason)}];
    }
    case PVRRecordingScope.OnlyNew:
      if (hasStartingSeason) return [{guardTimes, isDeleteProtected, ...clearSeason}, modify(TurnOnOnlyNew)];
      return [{guardTimes, isDeleteProtected, ...(!recordOnlyNewSince && modify(TurnOnOnlyNew))}];
    case PVRRecordingScope.OnlyNext:
      return [seedEventId || !eventId ? {guardTimes} : {guardTimes, ...modify(TurnOnOnlyNext, {eventId})}];
  }
}
