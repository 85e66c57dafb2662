/*
 * Runs the hook against payment methods that take longer to load than it is willing to hold up the
 * screen. Fake timers move the clock, and a promise resolved by hand stands for the methods
 * becoming known.
 */
import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {ResumeType} from '@/mw/payment/return/resumeTypes';
import {paying} from '@/mw/payment/testing/commerce';
import {installMw} from '@/testing/installMw';
import {useResumeRedirectedAction} from './useResumeRedirectedAction';

it('a return from the bank waits for the payment methods, in the address and in nobody’s way', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const {promise, resolve} = createPromise<void>();
  const payment = {...paying(PaymentMethodId.Adyen), methodsKnown: false, whenMethodsKnown: () => promise};
  installMw({payment});
  const navigation = {setParams: vi.fn()};
  const address = {resumeType: ResumeType.Purchasing, orderId: '1', redirectResult: 'r'};
  const hook = renderHook(useResumeRedirectedAction, {...address, navigation});
  onTestFinished(hook.unmount);
  // Five seconds is within the hook's patience of ten, so it still reports that it is resuming.
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(hook.current.isResuming).toBe(true);
  // Now 15 seconds have passed: the screen is released, yet the parameters stay in the address, so
  // the return is not lost.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(hook.current.isResuming).toBe(false);
  expect(navigation.setParams).not.toHaveBeenCalled();

  payment.methodsKnown = true;
  // Knowing the methods late still resumes the purchase, and the address is then cleared a single
  // time.
  await act(async () => resolve());
  expect(hook.current.resumedPurchase).toMatchObject({params: {orderId: '1', redirectResult: 'r'}});
  expect(navigation.setParams).toHaveBeenCalledOnce();
});
