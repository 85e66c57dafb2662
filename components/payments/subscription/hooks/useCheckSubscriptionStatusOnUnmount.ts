/*
 * Has the subscription status checked for changes when the component that uses the hook unmounts.
 */
import {useUnmountEffect} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

export const useCheckSubscriptionStatusOnUnmount = (): void =>
  useUnmountEffect(() => mw.subscriptions.checkIfSubscriptionStatusChanged());
