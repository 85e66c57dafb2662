import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {createPromise} from '@/foundation/core/async';
import {EntitlementState} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import {installMw} from '@/testing/installMw';
import {useSettledPayment} from './useSettledPayment';

const beingPaid = makeTitle('paid', {entitlementState: EntitlementState.EntitlementInProgress});

it.each([
  {shown: beingPaid, times: 1},
  {shown: makeTitle('other'), times: 0},
])('gives a paid title to the screen that shows $shown.id by then $times times', async ({shown, times}) => {
  let tell: (open: OpenPurchase[]) => void = vi.fn();
  vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
    tell = listener;
    return vi.fn();
  });
  const read = createPromise<TitleObject>();
  installMw({catalog: {getTitleById: () => read.promise}});
  const onSettled = vi.fn();
  const hook = renderHook((title: TitleObject) => useSettledPayment(title, onSettled), beingPaid);
  onTestFinished(hook.unmount);

  tell([]);
  hook.rerender(shown);
  await act(async () => read.resolve(makeTitle('paid')));
  expect(onSettled).toHaveBeenCalledTimes(times);
});
