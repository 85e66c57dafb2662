import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ProductType} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodId, PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {titleProduct} from '@/mw/payment/testing/titles';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {installMw} from '@/testing/installMw';
import {lineupPendingKey, UpsellWizardStep, useUpsellWizard} from './useUpsellWizard';

it.each([
  [undefined, 'upsell.purchaseSuccess'],
  [ErrorType.RefreshChannelListFailed, lineupPendingKey],
  [ErrorType.TransactionNotFinalized, 'payments.paymentIsBeingProcessed'],
  [ErrorType.PurchaseAlreadyAcquired, 'payments.error.alreadyAcquiredPPV'],
  [ErrorType.BOBadResponse, 'common.unexpectedError'],
])('bills an add-on once, and tells how it ended (%s)', async (failure, resultKey) => {
  const answer = createPromise<void>();
  const purchase = vi.fn().mockReturnValue(answer.promise);
  const product = titleProduct(ProductType.Subscription, PaymentMethodId.Billing);
  installMw({
    payment: paying(PaymentMethodId.Billing),
    catalog: {purchase, getProducts: async () => [product]},
  });
  const hook = renderHook(() => useUpsellWizard(product, PurchaseFlowType.Full, vi.fn()), undefined);
  onTestFinished(hook.unmount);

  await act(async () => hook.current.purchase());
  await act(async () => hook.current.purchase());
  expect(hook.current.busy).toBe(true);
  await act(async () => (failure ? answer.reject(new Error(failure)) : answer.resolve()));
  expect(purchase).toHaveBeenCalledOnce();
  expect(hook.current).toMatchObject({busy: false, step: UpsellWizardStep.Result, resultKey});
});

it.each([
  ['another id', {id: 'new'}, 'new', 'upsell.purchaseSuccess'],
  ['another price', {price: 5.99}, undefined, 'subscription.error.cost'],
])(
  'bills an add-on only at the price that was confirmed: its offer has got %s',
  async (_, more, billed, resultKey) => {
    const purchase = vi.fn();
    const sold = (now = {}) => titleProduct(ProductType.Subscription, PaymentMethodId.Billing, now);
    installMw({
      payment: paying(PaymentMethodId.Billing),
      catalog: {purchase, getProducts: async () => [sold(more)]},
    });
    const hook = renderHook(() => useUpsellWizard(sold(), PurchaseFlowType.Full, vi.fn()), undefined);
    onTestFinished(hook.unmount);
    await act(async () => hook.current.purchase());
    expect(purchase.mock.calls).toMatchObject(billed ? [[PurchaseMethod.Billing, {offerId: billed}]] : []);
    expect(hook.current.resultKey).toBe(resultKey);
  },
);
