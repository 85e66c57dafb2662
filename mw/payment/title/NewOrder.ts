import type {Money} from '@/mw/bo-proxy/bo/BOAdapter';

export interface NewOrder {
  productId: string;
  /** Only with a product that gives one asset. */
  mediaId: string | undefined;
  amount: Money;
}
