/*
 * Shares whether the renewal screen is shown, together with the main subscription; without a
 * provider, consumers read `visible: false`.
 */
import {createContext, useMemo, type ReactNode} from 'react';
import type {UserSubscriptionObject} from '@/mw/model/commerce/UserSubscriptionObject';

type CheckSubscription = {
  /** The screen for renewing the subscription is shown. */
  visible: boolean;
  mainSubscription?: UserSubscriptionObject | undefined;
};

export const CheckSubscriptionContext = createContext<CheckSubscription>({visible: false});

type Props = CheckSubscription & {children?: ReactNode};

/**
 * The memo keeps the same value object while both fields are unchanged, so a redraw of the
 * provider alone does not redraw the consumers.
 */
export const CheckSubscriptionContextProvider = ({visible, mainSubscription, children}: Props) => (
  <CheckSubscriptionContext value={useMemo(() => ({visible, mainSubscription}), [visible, mainSubscription])}>
    {children}
  </CheckSubscriptionContext>
);
CheckSubscriptionContextProvider.displayName = 'CheckSubscriptionContextProvider';
