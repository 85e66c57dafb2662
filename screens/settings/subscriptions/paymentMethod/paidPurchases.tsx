/*
 * Wraps the card and Adyen purchase components in loaders that import their modules dynamically,
 * with one fullscreen spinner shared as the placeholder.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {FullscreenActivityIndicator} from '@/components/kit/selection';

const spinner = <FullscreenActivityIndicator visible />;

/**
 * The component is a named export, so the loader picks it out of the imported module.
 */
export const CardPurchase = loadOnDemand(
  async () =>
    (await import('@/components/payments/subscription/methods/cards/CreditCardPurchaseSubscription'))
      .CreditCardPurchaseSubscription,
  spinner,
);

export const AdyenPurchase = loadOnDemand(
  async () =>
    (await import('@/components/payments/subscription/methods/adyen/AdyenPurchaseSubscription'))
      .AdyenPurchaseSubscription,
  spinner,
);
