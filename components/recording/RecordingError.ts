/*
 * Describes a failure by the attempted task and, where there is one, the underlying error. The
 * context is required, so a message can be chosen without an error.
 */
import type {Error} from '@/foundation/core/errors';

/** What the viewer was doing when it failed. */
export enum ErrorContext {
  Scheduling = 'Scheduling',
  SchedulingSeries = 'SchedulingSeries',
  ResumingSeries = 'ResumingSeries',
  Updating = 'Updating',
  UpdatingSeries = 'UpdatingSeries',
  Cancelling = 'Cancelling',
  CancellingSeries = 'CancellingSeries',
  Deleting = 'Deleting',
  Other = 'Other',
}

export interface RecordingError {
  context: ErrorContext;
  error?: Error | undefined;
}
