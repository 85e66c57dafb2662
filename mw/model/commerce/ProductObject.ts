import {ProductType, type EntitlementState, type TransactionType} from '@/foundation/domain';
import {mapToTransactionType} from '../media/mapToTransactionType';
import type {Product} from '../media/Product';
import type {OfferObject} from './OfferObject';

/** A product as the shop describes it: nothing here is worked out from the catalogue. */
export class ProductObject implements Product {
  id: string;
  name = '';
  description?: string | undefined;
  type = ProductType.Unknown;
  offers: OfferObject[] = [];
  isAvailable = false;
  isAvailableToBuy = false;
  isAvailableToRent = false;
  isPPV = false;
  isInBuyWindow = false;
  isEntitled = false;
  isInRelationWindow = true;
  /** The product gives one asset. */
  isSingle?: boolean | undefined;
  /** The rental period in milliseconds; 0 when the product is not rented. */
  duration?: number | undefined;
  /** The catalogue filter that lists the product's contents. */
  filterId?: string | undefined;
  entitlementState?: EntitlementState | undefined;
  /** An ISO 8601 duration. */
  billingPeriod?: string | undefined;
  /** For a plan's product: the plan, and the product's level in it. */
  parent?: {id: string; relation: {level: number}} | undefined;
  nonRecurring?: boolean | undefined;

  constructor(id: string) {
    this.id = id;
  }

  isAllowed(): boolean {
    return true;
  }

  get transactionType(): TransactionType {
    return mapToTransactionType(this.type);
  }
}
