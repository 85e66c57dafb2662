/*
 * Checks title and message for pairs of failure context and error type, using the application's
 * real translations. The expected texts are therefore the English ones and change with them.
 */
import {expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {EventObject} from '@/mw/model/media/EventObject';
import {ErrorContext} from './RecordingError';
import {translateRecordingError} from './translateRecordingError';

const {Scheduling, ResumingSeries, UpdatingSeries, Cancelling, Deleting, Other} = ErrorContext;
const {BOPvrQuotaExceeded, PvrOutsidePastLimit, NetworkNoConnection, HttpTimeout} = ErrorType;

// The first row shows that a full quota outweighs the context, here Deleting. A lost connection
// gets its own title only under Other; when resuming a series it reads as a failure to schedule.
it.each([
  [Deleting, BOPvrQuotaExceeded, 'Insufficient space', /^There's not enough space/],
  [Scheduling, PvrOutsidePastLimit, 'Recording error', /^Scheduling of News is no longer possible$/],
  [ResumingSeries, NetworkNoConnection, 'Recording error', /^Failed to schedule/],
  [UpdatingSeries, HttpTimeout, 'Recording error', /^Failed to update/],
  [Cancelling, HttpTimeout, 'Recording error', /^Failed to cancel/],
  [Other, NetworkNoConnection, 'No Internet Connection', /^Network connection is lost/],
  [Other, HttpTimeout, 'Recording error', new RegExp(`^Error code: ${HttpTimeout}$`)],
  [Other, undefined, 'Recording error', /^$/],
])('explains a failure of %s with %s', (context, type, title, message) => {
  // The last row stands for a failure that came without an error.
  const error = type === undefined ? undefined : new Error(type);
  expect(translateRecordingError({context, error}, i18n.t, new EventObject('news', 'News'))).toEqual({
    mwError: error,
    title,
    message: expect.stringMatching(message),
  });
});
