/*
 * Connects the route's parameters to the popup that finishes the matching kind of action. The hook
 * reads the parameters and hands back up to four resumed objects; each one present mounts its own
 * popup. Closing a popup runs the hook's close function for that kind and then tells the parent
 * which kind was closed.
 */
import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {useResumeRedirectedAction} from '@/components/payments/subscription/resume/useResumeRedirectedAction';
import {useNavigation, useRouteParams} from '@/foundation/hooks';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import {RedirectedChangePaymentMethod} from './RedirectedChangePaymentMethod';
import {RedirectedPurchase} from './RedirectedPurchase';
import {RedirectedRecurringPayment} from './RedirectedRecurringPayment';
import {RedirectedUpgrade} from './RedirectedUpgrade';

/** Finishes the payment from which the browser has come back to this screen's route, and shows how it went. */
export function ResumeRedirectedAction({onClose}: {onClose: (resumeType: ResumeType) => void}) {
  const resume = useResumeRedirectedAction({...useRouteParams(), navigation: useNavigation()});
  const {resumedPurchase, resumedChangePaymentMethod, resumedRecurringPayment, resumedUpgrade} = resume;
  // Returns a handler instead of running at once, so each popup gets one bound to its own close
  // function and type. `forget` runs before `onClose`, so the hook has been told of the closing
  // before the parent reacts.
  const closing = (forget: () => void, resumeType: ResumeType) => () => {
    forget();
    onClose(resumeType);
  };
  // The indicator follows `isResuming` alone, and each popup depends only on its own resumed
  // object.
  return (
    <>
      <FullscreenActivityIndicator visible={resume.isResuming} />
      {resumedPurchase && (
        <RedirectedPurchase
          resumedPurchase={resumedPurchase}
          onClose={closing(resume.onRedirectedPurchasePopupClose, ResumeType.Purchasing)}
        />
      )}
      {resumedChangePaymentMethod && (
        <RedirectedChangePaymentMethod
          resumedChangePaymentMethod={resumedChangePaymentMethod}
          onClose={closing(resume.onRedirectedChangePaymentMethodPopupClose, ResumeType.ChangePaymentMethod)}
        />
      )}
      {resumedRecurringPayment && (
        <RedirectedRecurringPayment
          resumedRecurringPayment={resumedRecurringPayment}
          onClose={closing(resume.onRedirectedRecurringPaymentClose, ResumeType.RecurringPayment)}
        />
      )}
      {resumedUpgrade && (
        <RedirectedUpgrade
          resumedUpgrade={resumedUpgrade}
          onClose={closing(resume.onRedirectedUpgradePopupClose, ResumeType.Upgrade)}
        />
      )}
    </>
  );
}
