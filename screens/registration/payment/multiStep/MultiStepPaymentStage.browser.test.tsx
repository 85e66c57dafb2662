import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {createPromise} from '@/foundation/core/async';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {AdyenPaymentMethodType} from '@/mw/payment/adyenTypes';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {adyenKit} from '@/operator/bank/adyenKit';
import {findAll, press, see} from '@/screens/settings/testing/viewer';
import {installMw} from '@/testing/installMw';
import {NewCustomer, plansAt} from '../testing/NewCustomer';
import {MultiStepPaymentStage} from './MultiStepPaymentStage';

/** Anna's plan costs 13.99 by now, and what is ordered at 11.99 is refused. */
async function open() {
  vi.stubGlobal('AdyenWeb', adyenKit);
  onTestFinished(() => void vi.unstubAllGlobals());
  const ordered: number[] = [];
  const createOrder = async ({offeredPrice = 0}) => {
    ordered.push(offeredPrice);
    throw new MWOrderError(ErrorType.HttpBadRequest);
  };
  const plans = createPromise<SubscriptionObject>();
  const getMainUserSubscriptions = vi.fn(async () => []);
  installMw({
    configuration: {gtmEventNamePrefix: '', uiLanguage: 'en'},
    payment: {
      ...paying(PaymentMethodId.Adyen),
      createOrder,
      getRemovableCards: async () => [],
      getAdyenConfiguration: async () => ({
        countryCode: 'BR',
        paymentMethods: [{type: AdyenPaymentMethodType.BoletoBancario, name: 'Boleto'}],
      }),
    },
    subscriptions: {
      getSubscriptionById: () => plans.promise,
      getMainUserSubscriptions,
      isSecondaryPaymentMethodSupported: () => false,
      voucherInRegistrationEnabled: () => false,
    },
  });
  const view = await mount(<NewCustomer Stage={MultiStepPaymentStage} price={11.99} />);
  onTestFinished(view.unmount);
  await see('€11.99');
  await press('button_next', 'button_purchase');
  await see('The cost calculation is no longer valid');
  return {ordered, plans, getMainUserSubscriptions};
}

it.each([
  ['has come by then', true],
  ['comes just then', false],
])(
  'leads from a refused price back to the plans, and orders nothing until the new one, which %s, was chosen',
  async (_, isThere) => {
    const {ordered, plans} = await open();
    plans.resolve(plansAt(13.99));
    if (isThere) await see('€13.99');
    await press('key_back');
    await see('€13.99');
    expect(findAll('button_purchase')).toEqual([]);
    await press('button_next', 'button_purchase');
    await vi.waitFor(() => expect(ordered).toEqual([11.99, 13.99]));
  },
);

it('orders at no price that has come while the old one was being looked into', async () => {
  const {ordered, plans, getMainUserSubscriptions} = await open();
  const own = createPromise<[]>();
  getMainUserSubscriptions.mockReturnValueOnce(own.promise);
  await press('key_back', 'button_next');
  await vi.waitFor(() => expect(getMainUserSubscriptions).toHaveBeenCalledTimes(2));
  plans.resolve(plansAt(13.99));
  await plans.promise;
  own.resolve([]);
  await press('button_purchase');
  await vi.waitFor(() => expect(ordered).toEqual([11.99, 11.99]));
});
