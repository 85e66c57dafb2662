import {useRef} from 'react';
import {Log} from '@/foundation/core/log';
import {useFunction, useLazyEffect} from '@/foundation/hooks';
import {Reattempts} from '@/foundation/http/Reattempts';
import {describeError} from '@/mw/payment/describeError';

const logFailure = (error: unknown) =>
  Log.error('useSettledPurchase', 'Error reading how a payment has ended', describeError(error));

/**
 * For a page that calls a purchase "being processed". As soon as nothing is being paid for any more `look` finds out how
 * that has ended: again and again, until the page says something else.
 */
export function useSettledPurchase(
  isShown: boolean,
  isBeingPaid: boolean,
  look: () => Promise<unknown>,
  isPaid = false,
): void {
  const lookNow = useFunction(look);
  // The record names a purchase only a moment after it has begun, and never one that was paid at once.
  const isNamed = useRef(false);
  useLazyEffect(() => {
    isNamed.current ||= isBeingPaid || isPaid;
    if (!isShown || isBeingPaid || !isNamed.current) return undefined;
    const reattempts = new Reattempts();
    let isOver = false;
    const ask = async () => {
      await lookNow().catch(logFailure);
      if (!isOver) reattempts.schedule(() => void ask());
    };
    void ask();
    return () => {
      isOver = true;
      reattempts.end();
    };
  }, [isShown, isBeingPaid]);
}
