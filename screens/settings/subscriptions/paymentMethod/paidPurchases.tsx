import {FullscreenActivityIndicator} from '@/components/kit/selection';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';

const spinner = <FullscreenActivityIndicator visible />;

export const CardPurchase = loadOnDemand(
  async () =>
    (await import('@/components/payments/methods/cards/CreditCardPurchaseSubscription'))
      .CreditCardPurchaseSubscription,
  spinner,
);

export const AdyenPurchase = loadOnDemand(
  async () =>
    (await import('@/components/payments/methods/adyen/AdyenPurchaseSubscription')).AdyenPurchaseSubscription,
  spinner,
);
