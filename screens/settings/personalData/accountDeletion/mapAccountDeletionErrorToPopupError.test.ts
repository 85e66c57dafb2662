/*
 * Checks the popup title for each kind of refusal against the real translations, including a
 * linked subscription with and without a store name. The store name is itself a translation key:
 * `common.ok` becomes "Ok" inside the title.
 */
import {expect, it} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {AccountDeletionErrorCode as Code} from '@/mw/bo-proxy/bo/AccountDeletionErrorCode';
import {mapAccountDeletionErrorToPopupError} from './mapAccountDeletionErrorToPopupError';

it.each([
  [Code.SubscriptionNotCancelled, undefined, 'You still have active subscriptions!'],
  [Code.ThirdPartySubscriptionLinked, {displayName: 'common.ok'}, 'Your subscription in Ok remains active.'],
  [Code.ThirdPartySubscriptionLinked, undefined, 'You still have active subscriptions!'],
  [Code.NotAllowedForAnotherReason, undefined, 'Something went wrong!'],
])('words the refusal %s with %o', (code, extra, title) => {
  // Built from the app's own `Error`, since the mapping tests with `instanceof` before it looks at
  // `code`.
  const refusal = Object.assign(new Error(ErrorType.UnknownError), {code, extra});
  expect(mapAccountDeletionErrorToPopupError(refusal, i18n.t)).toMatchObject({title, mwError: refusal});
});
