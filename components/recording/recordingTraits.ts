/*
 * Small predicates on a single or series recording, which answer false when there is none.
 */
import {RecordingStatus} from '@/foundation/domain';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';

type Recording = RecordingObject | undefined;

export const isActive = (series: Recording): boolean => series?.status === RecordingStatus.Active;

/**
 * Either mark is enough: an event to count from or a date since when.
 */
export const recordsOnlyNewOrNext = (series: Recording): boolean =>
  Boolean(series?.seedEventId || series?.recordOnlyNewSince);

/** Scheduled by itself, not by a series recording. */
export const isStandalone = (single: Recording): boolean => single !== undefined && !single.parentRecordingId;

/**
 * A failed recording counts as finished too.
 */
export const isFinished = (single: Recording): boolean =>
  single?.status === RecordingStatus.Recorded || single?.status === RecordingStatus.Failed;
