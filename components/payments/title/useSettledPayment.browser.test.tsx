import {act} from 'react';
import {expect, it, onTestFinished, vi} from 'vitest';
import {makeEvent, makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {createPromise} from '@/foundation/core/async';
import {EntitlementState} from '@/foundation/domain';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {openPurchases, type OpenPurchase} from '@/mw/payment/openPurchases';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {readSold} from './readSold';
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

it('gives a programme that was paid for after its dialog had been closed', async () => {
  let tell: (open: OpenPurchase[]) => void = vi.fn();
  vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
    tell = listener;
    return vi.fn();
  });
  const products = [fake<Product>({id: 'fight', isAllowed: () => false})];
  const forSale = makeEvent(-0.5, {isPPV: true, products});
  const bought = makeEvent(-0.5, {isPPV: true});
  installMw({catalog: {getEventById: async () => bought}});
  const onSettled = vi.fn();
  const hook = renderHook(() => useSettledPayment(forSale, onSettled), undefined);
  onTestFinished(hook.unmount);
  await act(async () => tell([]));
  await act(async () => tell([{kind: 'product', id: 'fight', since: 0, details: {}}]));
  expect(onSettled).not.toHaveBeenCalled();
  await act(async () => tell([]));
  expect(onSettled.mock.calls).toEqual([[bought]]);
});

it('gives a title that cannot be read when its payment has ended as soon as that is possible', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(openPurchases, 'observe').mockImplementation(listener => {
    listener([]);
    return vi.fn();
  });
  const getTitleById = vi.fn().mockRejectedValue(new TypeError('down'));
  installMw({catalog: {getTitleById}});
  const bought = makeTitle('paid');
  const onSettled = vi.fn();
  const hook = renderHook((title: PurchasableMedia) => useSettledPayment(title, onSettled), bought);
  onTestFinished(hook.unmount);
  hook.rerender(await readSold(bought));
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(onSettled).not.toHaveBeenCalled();
  const read = makeTitle('paid');
  getTitleById.mockResolvedValue(read);
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(onSettled.mock.calls).toEqual([[read]]);
});
