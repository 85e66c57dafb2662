/*
 * Lets a customer confirm a plan while newer plans are still being read, and checks which ones the
 * hook then offers.
 */
import {act} from 'react';
import {expect, it, onTestFinished} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {SubscriptionObject} from '@/mw/model/commerce/SubscriptionObject';
import {subscription} from '@/mw/payment/testing/commerce';
import {usePlansForSale} from './usePlansForSale';

it.each([false, true])('takes the new plans unless one of the old is being paid for (%s)', async isPaid => {
  const [old, anew] = [subscription(), subscription()];
  // The test holds the answer back, so that the confirmation can fall between the request and its
  // arrival.
  const answer = createPromise<SubscriptionObject>();
  const hook = renderHook(
    (isConfirmed: boolean) => usePlansForSale(old, isConfirmed, () => answer.promise),
    false,
  );
  onTestFinished(hook.unmount);
  act(() => void hook.current.readAnew());
  hook.rerender(isPaid);
  await act(async () => answer.resolve(anew));
  // What counts is `isConfirmed` when the answer arrives, not when the reading began: it was false
  // then in both cases.
  expect(hook.current.subscription).toBe(isPaid ? old : anew);
});
