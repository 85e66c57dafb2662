import {DateUtils} from '@/foundation/core/dates';
import {EntitlementState, ProductType, type TransactionType} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import type {OfferObject} from '../commerce/OfferObject';
import type {ChannelObject} from './ChannelObject';
import type {EventObject} from './EventObject';
import {mapToTransactionType} from './mapToTransactionType';
import type {Product} from './Product';
import type {TitleObject} from './TitleObject';

/** A product as the catalogue attaches it to media: it says why something may be played. */
export class ProductObject implements Product {
  id: string;
  isAvailable = false;
  name = '';
  offers: OfferObject[] = [];
  type = ProductType.Unknown;
  isAvailableToBuy = false;
  isAvailableToRent = false;
  isPPV = false;
  /** Absent: the customer's entitled products decide. */
  entitlementState?: EntitlementState | undefined;
  /** The window in which the product grants the related media. */
  relationStart?: Date | undefined;
  relationEnd?: Date | undefined;
  /** The window in which the product can be bought. */
  availabilityStart?: Date | undefined;
  availabilityEnd?: Date | undefined;
  entitlementStart?: Date | undefined;
  aliasId?: string | undefined;
  currency?: string | undefined;
  description?: string | undefined;
  shortDescription?: string | undefined;
  purchasedPrice?: number | undefined;
  contentsTitles?: TitleObject[] | undefined;
  channels?: ChannelObject[] | undefined;
  events?: EventObject[] | undefined;
  unsubscriptionPending?: boolean | undefined;
  onlineUnsubscriptionAllowed?: boolean | undefined;

  constructor(id: string) {
    this.id = id;
  }

  isAllowed(): boolean {
    return this.entitlementState === undefined ? this.checkEntitlement() : this.isEntitled;
  }

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  checkEntitlement(): boolean {
    return mw.catalog.entitledProducts.products.has(this.id);
  }

  get isInRelationWindow(): boolean {
    if (!this.relationStart || !this.relationEnd) return true;
    return DateUtils.isDateBetween(new Date(), this.relationStart, this.relationEnd);
  }

  get isInBuyWindow(): boolean {
    if (!this.availabilityStart || !this.availabilityEnd) return false;
    return DateUtils.isDateBetween(new Date(), this.availabilityStart, this.availabilityEnd);
  }

  /** Throws when neither this product nor the customer's entitled one tells its type. */
  get transactionType(): TransactionType {
    if (this.type !== ProductType.Unknown) return mapToTransactionType(this.type);
    return mapToTransactionType(mw.catalog.entitledProducts.products.get(this.id)?.product.type);
  }
}
