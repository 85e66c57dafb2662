import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {press, see} from '@/screens/settings/testing/viewer';
import {installMw} from '@/testing/installMw';
import {NewCustomer, plansAt} from '../testing/NewCustomer';
import {SingleStepPaymentStage} from './SingleStepPaymentStage';

it('offers a new customer the new price once an order at the old one was refused', async () => {
  const createOrder = vi.fn(() => Promise.reject(new MWOrderError(ErrorType.HttpBadRequest)));
  installMw({
    configuration: {gtmEventNamePrefix: ''},
    payment: {...paying(PaymentMethodId.SpinPro), createOrder, getRemovableCards: async () => []},
    subscriptions: {
      getSubscriptionById: async () => plansAt(13.99),
      getMainUserSubscriptions: async () => [],
      isSecondaryPaymentMethodSupported: () => false,
      voucherInRegistrationEnabled: () => false,
    },
  });
  const view = await mount(<NewCustomer Stage={SingleStepPaymentStage} price={11.99} />);
  onTestFinished(view.unmount);
  await see('€11.99');
  await press('button_next');
  await see('The cost calculation is no longer valid');
  expect(createOrder).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({offeredPrice: 11.99}));
  await press('button_stage_result');
  await see('€13.99');
});
