import {useAsyncRequest} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** The plan that takes over at the next billing, if a change is scheduled. */
export function useNextProductId({changeToOrderId}: {changeToOrderId?: string | undefined} = {}):
  string | undefined {
  const {data} = useAsyncRequest(() => mw.catalog.getOrderById(changeToOrderId ?? ''), [changeToOrderId], {
    enabled: Boolean(changeToOrderId),
  });
  return changeToOrderId ? data?.productId : undefined;
}
