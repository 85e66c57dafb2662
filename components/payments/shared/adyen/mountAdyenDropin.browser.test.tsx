/*
 * Mounts the Drop-in in a real browser page and pays through it, once with Adyen's library and
 * once with a local kit. Each row gives an answer of the back office, the callback that must end
 * the attempt and the value it must receive. Every case goes through the same steps: mount, wait
 * until the form is valid, submit twice, then count the calls.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {AdyenPaymentMethodType, AdyenPaymentResultCode, AdyenResponseError} from '@/mw/payment/adyenTypes';
import {adyenKit} from '@/operator/bank/adyenKit';
import * as adyenLibrary from '@/platform/payments/adyenLibrary';
import type {AdyenKit} from '@/platform/payments/kits';
import {fake} from '@/testing/fake';
import {mountAdyenDropin} from './mountAdyenDropin';

const {Authorised, Cancelled, Pending, PresentToShopper, Received, Refused} = AdyenPaymentResultCode;
/**
 * An address below the test page's own origin, which stands in for each of Adyen's services in the
 * configuration.
 */
const nowhere = `${location.origin}/checkoutshopper-test/`;
const refusal = new Error(ErrorType.BOBadResponse, 'No');

/**
 * The only method is a Boleto that asks for no personal details, address or email, so the form
 * becomes valid without any typing.
 */
const configuration = {
  environment: 'TEST',
  clientKey: 'test_demonstration',
  countryCode: 'BR',
  amount: {value: 799, currency: 'BRL'},
  paymentMethods: [
    {
      type: AdyenPaymentMethodType.BoletoBancario,
      name: 'Boleto',
      personalDetailsRequired: false,
      billingAddressRequired: false,
      showEmailAddress: false,
    },
  ],
  analytics: {enabled: false},
  risk: {enabled: false},
  _environmentUrls: {api: nowhere, analytics: nowhere, cdn: {images: nowhere, translations: nowhere}},
};

/**
 * Set by each case once its form is mounted, so that afterEach can take the form down also when an
 * expectation fails.
 */
let unmount: () => void;
afterEach(() => unmount());

// In the second kit the component classes are undefined, so mountAdyenDropin must get along with a
// list of empty entries.
describe.each([
  ["Adyen's own Drop-in", adyenLibrary],
  [
    "the local bank's stand-in",
    fake<AdyenKit>(
      Object.assign({}, adyenKit, {Card: undefined, Boleto: undefined, PayPal: undefined}) as object,
    ),
  ],
])('%s', (_name, kit) => {
  // Received arrives as a rejection and still has to end in onSuccess, with the code taken out of
  // the error. PresentToShopper carries an action and must end the attempt as well, without
  // waiting for the shopper.
  it.each<[unknown, 'onSuccess' | 'onFailure', unknown]>([
    [{resultCode: Authorised}, 'onSuccess', Authorised],
    [
      {resultCode: PresentToShopper, action: {type: 'voucher', paymentMethodType: 'boletobancario'}},
      'onSuccess',
      PresentToShopper,
    ],
    [{resultCode: Pending}, 'onSuccess', Pending],
    [new AdyenResponseError('', {resultCode: Received}), 'onSuccess', Received],
    [{resultCode: Refused}, 'onFailure', expect.any(AdyenResponseError)],
    [{resultCode: Cancelled}, 'onFailure', expect.objectContaining({type: ErrorType.OperationCanceled})],
    [refusal, 'onFailure', refusal],
  ])('pays once, and ends on answer %# with one call', async (answer, ending, value) => {
    // Error is the class imported above, not the global one. An answer of that class makes
    // makePayment reject, any other is what it resolves to.
    const callbacks = {
      makePayment:
        answer instanceof Error ? vi.fn().mockRejectedValue(answer) : vi.fn().mockResolvedValue(answer),
      makePaymentDetails: vi.fn(),
      onSuccess: vi.fn(),
      onFailure: vi.fn(),
      onValidationStateChanged: vi.fn(),
      onSelectPaymentMethod: vi.fn(),
    };
    const container = document.body.appendChild(document.createElement('div'));
    const dropin = await mountAdyenDropin({
      kit,
      container,
      configuration,
      locale: 'en',
      returnUrl: 'https://tv/',
      storeCardDetailsEnabled: false,
      getCallbacks: () => callbacks,
    });
    unmount = dropin.unmount;
    // A submit before the form is valid would end in onFailure as cancelled and never reach
    // makePayment.
    await vi.waitFor(() => expect(callbacks.onValidationStateChanged).toHaveBeenLastCalledWith(true), 10_000);
    expect(callbacks.onSelectPaymentMethod).toHaveBeenLastCalledWith(PaymentMethodType.BoletoBancario);

    // The second call comes while the first is still under way and must be ignored, hence the
    // single makePayment expected below.
    dropin.submit();
    dropin.submit();
    await vi.waitFor(() => expect(callbacks[ending]).toHaveBeenCalledExactlyOnceWith(value), 10_000);
    expect(callbacks.makePayment).toHaveBeenCalledExactlyOnceWith(
      expect.objectContaining({returnUrl: 'https://tv/'}),
    );
    // The opposite ending must stay silent, also when the answer came as a rejection.
    expect(callbacks[ending === 'onSuccess' ? 'onFailure' : 'onSuccess']).not.toHaveBeenCalled();
  });
});
