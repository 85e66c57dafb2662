/*
 * Turns a failed recording operation into the title and message of an error popup, and hands the
 * error itself on as `mwError`. Two kinds of error have a title of their own and are tested first;
 * everything else gets the common title and a message chosen by context in `getMessage`.
 */
import type {TFunction} from 'i18next';
import {ErrorType, type Error} from '@/foundation/core/errors';
import type {EventObject} from '@/mw/model/media/EventObject';
import {ErrorContext, type RecordingError} from './RecordingError';

function getMessage({context, error}: RecordingError, t: TFunction, event?: EventObject): string {
  switch (context) {
    // Resuming a series is reported like scheduling, including the special case of an event too
    // far in the past.
    case ErrorContext.Scheduling:
    case ErrorContext.SchedulingSeries:
    case ErrorContext.ResumingSeries:
      return error?.type === ErrorType.PvrOutsidePastLimit
        ? t('recordings.errors.scheduleRecordingNoLongerPossible', {eventName: event?.name})
        : t('recordings.errors.scheduleRecordingFailed');
    case ErrorContext.Updating:
    case ErrorContext.UpdatingSeries:
      return t('recordings.errors.updateRecordingFailed');
    case ErrorContext.Cancelling:
    case ErrorContext.CancellingSeries:
      return t('recordings.errors.cancelRecordingFailed');
    case ErrorContext.Deleting:
      return t('recordings.errors.deleteRecordingFailed');
    case ErrorContext.Other:
      // With no error type there is no code to show.
      return error?.type === undefined ? '' : t('recordings.errors.common.message', {errorCode: error.type});
  }
}

export function translateRecordingError(
  failure: RecordingError,
  t: TFunction,
  event?: EventObject,
): {mwError: Error | undefined; title: string; message: string} {
  const {context, error: mwError} = failure;
  // Tested before the context, so it holds for each operation.
  if (mwError?.type === ErrorType.BOPvrQuotaExceeded) {
    return {
      mwError,
      title: t('recordings.errors.quotaExceeded.title'),
      message: t('recordings.errors.quotaExceeded.message'),
    };
  }
  // Limited to Other: in the remaining contexts the message names the operation that failed, even
  // when the connection was the cause.
  if (context === ErrorContext.Other && mwError?.type === ErrorType.NetworkNoConnection) {
    return {
      mwError,
      title: t('common.noInternetConnectionTitle'),
      message: t('common.noInternetConnectionMessage'),
    };
  }
  return {mwError, title: t('recordings.errors.common.title'), message: getMessage(failure, t, event)};
}
