import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {installMw} from '@/testing/installMw';
import {useVoucherRedemption} from './useVoucherRedemption';
import {VoucherState} from './VoucherState';

it('spends a trimmed code once, and says so even when the answer names no title', async () => {
  const purchase = vi.fn().mockResolvedValue({});
  installMw({catalog: {purchase}});
  const hook = renderHook(useVoucherRedemption, undefined);
  onTestFinished(hook.unmount);

  await act(() => hook.current.redeem('  '));
  expect(hook.current.redemption.state).toBe(VoucherState.Redeem);
  await act(() => Promise.all([hook.current.redeem(' FILM '), hook.current.redeem(' FILM ')]));
  expect(purchase).toHaveBeenCalledExactlyOnceWith(
    PurchaseMethod.Voucher,
    expect.objectContaining({voucher: 'FILM'}),
  );
  expect(hook.current.redemption).toEqual({state: VoucherState.Activated, unlocked: undefined});
});
