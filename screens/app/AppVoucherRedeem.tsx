/*
 * Lets the voucher form navigate from outside the navigators, by wrapping it in a delegate built
 * on the navigation reference.
 */
import {DelegatedNavigation} from '@/components/login/navigation/DelegatedNavigation';
import {NavigationDelegate} from '@/components/login/navigation/NavigationDelegate';
import {VoucherRedeem} from '@/components/payments/title/voucherRedeem/VoucherRedeem';
import {useLazyValue} from '@/foundation/hooks';
import {CustomMenuItemRoute} from '@/mw/cms/predefinedMenus';
import type {NavigationRef} from '@/screens/navigation/NavigationRef';

/**
 * No navigator supplies a route up here, so this fixed one stands in. Being outside the component,
 * it is the same object on every render.
 */
const route = {key: CustomMenuItemRoute.VoucherRedemption, name: CustomMenuItemRoute.VoucherRedemption};

/** The voucher's screen stands above the navigators, and opens what was redeemed in them. */
export function AppVoucherRedeem({
  navigationRef,
  onClose,
}: {
  navigationRef: NavigationRef;
  onClose: () => void;
}) {
  const delegate = useLazyValue(() => new NavigationDelegate(navigationRef));
  return (
    <DelegatedNavigation {...{delegate, route}}>
      <VoucherRedeem onClose={onClose} />
    </DelegatedNavigation>
  );
}
