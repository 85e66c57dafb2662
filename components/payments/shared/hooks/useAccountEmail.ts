import {Log} from '@/foundation/core/log';
import {useAsyncRequest} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** Nothing while it is loaded; empty when it cannot be. */
export function useAccountEmail(tag: string): string | undefined {
  return useAsyncRequest(async () => {
    try {
      return (await mw.customer.getAccount()).email ?? '';
    } catch (error) {
      Log.error(tag, 'Error loading account', error);
      return '';
    }
  }).data;
}
