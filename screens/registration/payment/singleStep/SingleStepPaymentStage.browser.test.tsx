import {useState} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {ErrorType, MWOrderError} from '@/foundation/core/errors';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {offer, paying, plan, subscription} from '@/mw/payment/testing/commerce';
import {press, see} from '@/screens/settings/testing/viewer';
import {installMw} from '@/testing/installMw';
import {SingleStepPaymentStage} from './SingleStepPaymentStage';

const handlers = {setBackBlocked() {}, async onNextStage() {}, onCancel() {}, onUnexpectedError() {}};

function Stage({price}: {price: number}) {
  const [stepIndex, changeStep] = useState(0);
  const [given] = useState(() => subscription('main', [plan('family', 1, offer(price))]));
  return (
    <SingleStepPaymentStage
      {...{stepIndex, changeStep}}
      subscription={given}
      resumedPurchase={undefined}
      account={undefined}
      isLastStage
      {...handlers}
    />
  );
}

it('offers a new customer the new price once an order at the old one was refused', async () => {
  const createOrder = vi.fn(() => Promise.reject(new MWOrderError(ErrorType.HttpBadRequest)));
  installMw({
    configuration: {gtmEventNamePrefix: ''},
    payment: {...paying(PaymentMethodId.SpinPro), createOrder, getRemovableCards: async () => []},
    subscriptions: {
      getSubscriptionById: async () => subscription('main', [plan('family', 1, offer(13.99))]),
      getMainUserSubscriptions: async () => [],
      isSecondaryPaymentMethodSupported: () => false,
      voucherInRegistrationEnabled: () => false,
    },
  });
  const view = await mount(
    <DialogPage>
      <Stage price={11.99} />
    </DialogPage>,
  );
  onTestFinished(view.unmount);
  await see('€11.99');
  await press('button_next');
  await see('The cost calculation is no longer valid');
  expect(createOrder).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({offeredPrice: 11.99}));
  await press('button_stage_result');
  await see('€13.99');
});
