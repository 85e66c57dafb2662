import type {EntitlementState, ProductType, TransactionType} from '@/foundation/domain';
import type {OfferObject} from '../commerce/OfferObject';

/** What the catalogue's and the shop's products have in common: why something may be played, and for how much. */
export interface Product {
  id: string;
  name: string;
  description?: string | undefined;
  type: ProductType;
  offers: OfferObject[];
  isAvailable: boolean;
  isAvailableToBuy: boolean;
  isAvailableToRent: boolean;
  isPPV: boolean;
  entitlementState?: EntitlementState | undefined;
  relationStart?: Date | undefined;
  relationEnd?: Date | undefined;
  readonly isEntitled: boolean;
  readonly isInRelationWindow: boolean;
  readonly isInBuyWindow: boolean;
  readonly transactionType: TransactionType;
  isAllowed(): boolean;
}
