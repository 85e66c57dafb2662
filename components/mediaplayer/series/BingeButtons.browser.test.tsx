/*
 * Checks that the countdown of the binge buttons starts the next episode while the app is in view
 * and does not while it is in the background.
 */
import {expect, it, vi} from 'vitest';
import {makeEpisode} from '@/components/mediadetails/testing/madeMedia';
import {pass, setInBackground, setUpScreen} from '@/components/player/testing/setUpScreen';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {BingeButtons} from './BingeButtons';

it.each([
  ['goes on to the next episode by itself', false, 1],
  ['leaves who looks elsewhere his episode', true, 0],
])('%s', async (_name, isHidden, times) => {
  const {render} = setUpScreen({
    configuration: {bingeWatchAutostartTimeInSeconds: 10, isPurchaseAllowed: false},
    customer: {isAnonymous: false},
    payment: paying(PaymentMethodId.Stripe),
  });
  const onBingeWatch = vi.fn();
  render(BingeButtons.type, {
    title: makeEpisode(1, 2),
    onBingeWatch,
    onBuyPress: vi.fn(),
    onRentPress: vi.fn(),
  });
  // Five of the ten seconds pass in view. The twenty that follow would be more than enough for the
  // rest, so zero calls can only mean that the countdown paused.
  await pass(5000);
  await setInBackground(isHidden);
  for (let second = 0; second < 20; second++) await pass(1000);
  await setInBackground(false);
  expect(onBingeWatch).toHaveBeenCalledTimes(times);
});
