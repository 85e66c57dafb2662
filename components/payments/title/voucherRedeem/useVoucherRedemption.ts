import {useState} from 'react';
import {
  createDataFetcherFactoryFromArray,
  createDataFetcherFactoryFromIterator,
  type DataFetcherFactory,
} from '@/components/kit/data/DataFetcher';
import type {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useSafeAwait} from '@/foundation/hooks';
import {defaultPageSize} from '@/foundation/ui/constants';
import type {PurchaseResult} from '@/mw/bo-proxy/bo/BOAdapter';
import {isForbiddenTransactionError, unknownToMWError} from '@/mw/model/commerce/transactionErrors';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {describeVoucherError} from '@/mw/payment/describeError';
import {PurchaseMethod} from '@/mw/payment/PaymentMethod';
import {useSingleFlight} from '../../shared/hooks/useSingleFlight';
import {clearVoucherCode} from '../../shared/texts/voucherTexts';
import {VoucherState} from './VoucherState';

const TAG = 'VoucherRedeem';

export interface Unlocked {
  source: DataFetcherFactory<MediaObject>;
  isSingle: boolean;
}

type Redemption =
  | {state: VoucherState.Redeem | VoucherState.Loading}
  | {state: VoucherState.Activated; unlocked: Unlocked | undefined}
  | {state: VoucherState.RedeemError | VoucherState.ForbiddenTransactionError; error: Error};

function getUnlocked({result}: PurchaseResult): Unlocked | undefined {
  if (!result) return undefined;
  return 'next' in result
    ? {source: createDataFetcherFactoryFromIterator(result), isSingle: false}
    : {source: createDataFetcherFactoryFromArray<MediaObject>([result]), isSingle: true};
}

export function useVoucherRedemption() {
  const safeAwait = useSafeAwait();
  const [redemption, setRedemption] = useState<Redemption>({state: VoucherState.Redeem});

  const [redeem] = useSingleFlight(async (typed: string) => {
    // Trimmed here too: a remote control never takes the focus from the field.
    const voucher = clearVoucherCode(typed);
    if (!voucher) return;
    setRedemption({state: VoucherState.Loading});
    Log.debug(TAG, 'Redeeming a code');
    try {
      const parameters = {voucher, load: true, queryParameters: {pageSize: defaultPageSize}};
      const answer = await safeAwait(mw.catalog.purchase(PurchaseMethod.Voucher, parameters));
      setRedemption({state: VoucherState.Activated, unlocked: getUnlocked(answer)});
    } catch (failure) {
      Log.debug(TAG, `Error on code redeem ${describeVoucherError(failure)}`);
      const error = unknownToMWError(failure);
      const isForbidden = isForbiddenTransactionError(error);
      setRedemption({
        state: isForbidden ? VoucherState.ForbiddenTransactionError : VoucherState.RedeemError,
        error,
      });
    }
  });

  return {redemption, redeem, startOver: () => setRedemption({state: VoucherState.Redeem})};
}
