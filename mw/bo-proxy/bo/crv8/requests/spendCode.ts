import type {ErrorType} from '@/foundation/core/errors';
import type {CRV8Requester, CRV8RequestDescriptor} from '@/foundation/http';
import {sendOnce} from '../../sendOnce';
import {handled} from './handled';

/**
 * For a request with a code or a token that works once. After a lost answer it is sent again, and one of the
 * `refusals` then tells that it has worked.
 */
export function spendCode(
  requester: CRV8Requester,
  request: CRV8RequestDescriptor,
  refusals: readonly (string | ErrorType)[],
): Promise<unknown> {
  const {otherParams: _once, maxRetries: _none, ...again} = request;
  return sendOnce(
    () => requester.sendRequest(request),
    () =>
      requester.sendRequest(again).catch(
        handled(error => {
          if (!refusals.includes(error.code ?? error.type)) throw error;
          return {};
        }),
      ),
  );
}
