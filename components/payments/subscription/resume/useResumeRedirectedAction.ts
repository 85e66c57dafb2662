/*
 * Picks up a flow after the user comes back from a payment page. The return type in the route
 * parameters selects one of four flows, whose result lands in a state of its own for the screen to
 * show and later close. Order matters: wait for the payment methods, clear the parameters, then
 * read the return or send requests. isResuming follows these steps so that the screen can show
 * that it is busy.
 */
import {useState} from 'react';
import {delay} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {
  hasBillToResume,
  readPurchaseReturn,
  readUpgradeReturn,
  resumeChangePaymentMethod,
  resumeRecurringPayment,
  type RouteParams,
} from '@/mw/payment/return/readReturn';
import {
  ResumeType,
  type ResumedChangePaymentMethod,
  type ResumedRecurringPayment,
  type ResumedRedirectedPurchase,
  type ResumedUpgrade,
} from '@/mw/payment/return/resumeTypes';
import {useStartOnce} from '../../shared/hooks/useStartOnce';

const TAG = 'useResumeRedirectedAction';
/** Milliseconds. */
const patience = 10_000;

/**
 * Maps each name to undefined, so that handing the object to setParams blanks the parameters of a
 * return.
 */
export const clearedReturnParams = Object.fromEntries(
  [
    'currency',
    'redirectResult',
    'resumeType',
    'subscriptionId',
    'storedPaymentMethodId',
    'paymentId',
    'userSubscriptionId',
    'upgradeResult',
    'orderId',
    'restoreSubscription',
    'paymentMethodType',
  ].map(name => [name, undefined]),
);

type Options = RouteParams & {navigation?: {setParams: (params: object) => void} | undefined};

/** Reads the return from a payment page, once, and tells which flow goes on. */
export function useResumeRedirectedAction({navigation, ...params}: Options = {}) {
  const safeAwait = useSafeAwait();
  const [resumedPurchase, setPurchase] = useState<ResumedRedirectedPurchase>();
  const [resumedChangePaymentMethod, setChangePaymentMethod] = useState<ResumedChangePaymentMethod>();
  const [resumedRecurringPayment, setRecurringPayment] = useState<ResumedRecurringPayment>();
  const [resumedUpgrade, setUpgrade] = useState<ResumedUpgrade>();
  const [isResuming, setResuming] = useState(false);

  // The redirect result is the key of the run, so rendering again with the same one does not
  // resume twice.
  useStartOnce(params['redirectResult'], async () => {
    const {subscriptionId, resumeType} = params;
    if (!subscriptionId && !resumeType) return;
    setPurchase(undefined);
    setChangePaymentMethod(undefined);
    // The parameter is free text from the address; a value outside the enum finds nothing and ends
    // the run.
    const type = Object.values(ResumeType).find(each => each === resumeType);
    if (!type) return;
    if (type === ResumeType.RecurringPayment && !hasBillToResume(params)) {
      Log.error(TAG, 'resumeRecurringPayment: no necessary parameters paymentId or subscriptionId');
      return;
    }
    setResuming(true);
    // Only they tell whose return it is. Until then it stays in the address, and is in nobody's way for long.
    const known = mw.payment.whenMethodsKnown();
    // Whichever comes first ends this wait, the methods or ten seconds.
    await safeAwait(Promise.race([known, delay(patience)]));
    // Still true if the methods arrived in time; otherwise the screen is released while the wait
    // goes on below without a limit.
    setResuming(mw.payment.methodsKnown);
    await safeAwait(known);
    setResuming(true);
    // Before any request: a reload must not repeat it.
    navigation?.setParams(clearedReturnParams);
    Log.debug(TAG, 'resuming', type);
    // These two just read the parameters, while the next two wait for an answer. Clearing the
    // address did no harm, as params still holds the values this run began with.
    if (type === ResumeType.Purchasing) setPurchase(readPurchaseReturn(params));
    if (type === ResumeType.Upgrade) setUpgrade(readUpgradeReturn(params));
    if (type === ResumeType.ChangePaymentMethod)
      setChangePaymentMethod(await safeAwait(resumeChangePaymentMethod(params)));
    if (type === ResumeType.RecurringPayment)
      setRecurringPayment(await safeAwait(resumeRecurringPayment(params)));
    setResuming(false);
  });

  return {
    /** The payment service is being asked before there is anything to show. */
    isResuming,
    resumedPurchase,
    resumedChangePaymentMethod,
    resumedRecurringPayment,
    resumedUpgrade,
    // Dropping the result is what closes the popup, and the same holds for the three below.
    onRedirectedPurchasePopupClose: () => setPurchase(undefined),
    onRedirectedChangePaymentMethodPopupClose: () => setChangePaymentMethod(undefined),
    onRedirectedRecurringPaymentClose: () => setRecurringPayment(undefined),
    onRedirectedUpgradePopupClose: () => setUpgrade(undefined),
  };
}
