import {useState} from 'react';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';
import {CancelUnpaidSubscription} from '../cancelUnpaid/CancelUnpaidSubscription';

export interface PendingSummaryProps {
  userSubscription: UserSubscriptionObject;
  /** The order has been cancelled. */
  onBack: () => void;
  onSubscriptionActivated: (userSubscription: UserSubscriptionObject) => void;
}

/** The question before an order that is still to be paid is given up. */
export function useCancelConfirmation({
  userSubscription,
  onBack,
  onSubscriptionActivated,
}: PendingSummaryProps) {
  const [isOpen, setOpen] = useState(false);
  return {
    askToCancel: () => setOpen(true),
    confirmation: isOpen && (
      <CancelUnpaidSubscription
        userSubscriptionId={userSubscription.id}
        onSubscriptionActivated={active => {
          setOpen(false);
          onSubscriptionActivated(active);
        }}
        onSubscriptionCancelled={onBack}
        onSubscriptionCancellationAborted={() => setOpen(false)}
      />
    ),
  };
}
