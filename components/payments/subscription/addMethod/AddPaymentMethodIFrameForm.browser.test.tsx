/*
 * Runs the card form in a real browser against a faked payment service whose card page is already
 * the success address. That address has the origin of the test, so the form can read it once the
 * frame has loaded and take the id from its query.
 */
import {expect, it, vi} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {show} from '@/components/login/testing/dialogs';
import {Log} from '@/foundation/core/log';
import type {CustomerPaymentMethod} from '@/mw/model/commerce/CustomerPaymentMethod';
import {FormState} from '@/mw/payment/FormState';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {AddPaymentMethodIFrameForm} from './AddPaymentMethodIFrameForm';

it('takes the card of the page that it has ended on, and logs no query', async () => {
  const debug = vi.spyOn(Log, 'debug').mockReturnValue();
  installMw({
    payment: {
      getAddCustomerPaymentMethodUrl: async () =>
        `${location.origin}/success?customerPaymentMethodId=17&token=secret`,
      getCustomerPaymentMethodById: async (id: number) => fake<CustomerPaymentMethod>({id}),
    },
  });
  const told: unknown[] = [];
  // States and results go into one list, so the test also proves their order.
  const tell = (news: unknown) => void told.push(news);
  await show(
    <AddPaymentMethodIFrameForm
      returnUrl={location.origin}
      makePayment={async ({id}) => id}
      onFormStateChanged={tell}
      onReady={() => {}}
      onValidationStateChanged={() => {}}
      onSuccess={tell}
      onError={tell}
    />,
  );
  const {Loading, Idle, Success} = FormState;
  // The first pair comes from fetching the address, the second from taking the card; 17 is the id
  // from the query, handed back by makePayment.
  await waitFor(() => expect(told).toEqual([Loading, Idle, Loading, Success, 17]));
  // Proves that the address was logged at all, without which the next check would pass for
  // nothing.
  expect(debug.mock.calls.join()).toContain('/success');
  expect(debug.mock.calls.join()).not.toContain('secret');
});
