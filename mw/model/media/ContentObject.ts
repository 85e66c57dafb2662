/*
 * Models a playable asset together with the customer's right to it. Access needs both the entitled
 * state and dates that enclose the present moment; the bought and rented answers add the
 * transaction type to that check, and the rental end builds on the rented one. The same
 * transaction type also picks, from the content's products, the one that grants access.
 */
import {EntitlementState, PlayableType, ProductType, type ContentManager} from '@/foundation/domain';
import {ContentTransactionType} from './ContentTransactionType';
import type {Playable} from './Playable';
import type {Product} from './Product';

/**
 * Types without a case of their own, such as Subscription and TransactionRent, count as rented,
 * and so would a newly added type. Unknown gives undefined, which equals no content's transaction
 * type.
 */
const transactionTypeOf = (type: ProductType): ContentTransactionType | undefined => {
  switch (type) {
    case ProductType.Free:
      return ContentTransactionType.Free;
    case ProductType.TransactionBuy:
      return ContentTransactionType.Bought;
    case ProductType.Unknown:
      return undefined;
    default:
      return ContentTransactionType.Rented;
  }
};

/**
 * Shared by contents without external ids, and frozen so that one content cannot write into
 * another's.
 */
const noIds = Object.freeze({});

/** One playable version of a title, or the time-shift copy of an event. */
export class ContentObject implements Playable {
  id: string;
  products: Product[];
  entitlementState: EntitlementState;
  transactionType: ContentTransactionType;
  /** Seconds. */
  duration = 0;
  isAdult = false;
  /** Where playback starts when the caller names no position, in seconds. */
  recommendedPlaybackOffset = 0;
  /** The asset's ids in other systems, passed on to playback reporting. */
  externalIds: Readonly<Record<string, string>> = noIds;
  entitlementEnd?: Date | undefined;
  firstAvailability?: Date | undefined;
  lastAvailability?: Date | undefined;
  contentManager?: ContentManager | undefined;

  /**
   * With an id alone the content is not entitled and has no dates, so isAllowed is false until
   * both are filled in.
   */
  constructor(
    id: string,
    products: Product[] = [],
    entitlementState = EntitlementState.NotEntitled,
    transactionType = ContentTransactionType.None,
  ) {
    this.id = id;
    this.products = products;
    this.entitlementState = entitlementState;
    this.transactionType = transactionType;
  }

  getUrl(): string {
    return '';
  }

  getPlayableType(): PlayableType {
    return PlayableType.Content;
  }

  getId(): string {
    return this.id;
  }

  get isEntitled(): boolean {
    return this.entitlementState === EntitlementState.Entitled;
  }

  /**
   * A missing date refuses access, and the comparisons are strict: an entitlement that ends at
   * this very millisecond is already over.
   */
  isAllowed(): boolean {
    const now = Date.now();
    return (
      this.isEntitled &&
      !!this.entitlementEnd &&
      this.entitlementEnd.getTime() > now &&
      !!this.firstAvailability &&
      this.firstAvailability.getTime() < now &&
      !!this.lastAvailability &&
      this.lastAvailability.getTime() > now
    );
  }

  hasFallbackPlayback(): boolean {
    return false;
  }

  getContentManager(): ContentManager | undefined {
    return this.contentManager;
  }

  /**
   * The first match in list order wins. A content of type None finds nothing, as no product type
   * maps to None.
   */
  getAllowingProduct(): Product | undefined {
    return this.products.find(product => transactionTypeOf(product.type) === this.transactionType);
  }

  isBought(): boolean {
    return this.transactionType === ContentTransactionType.Bought && this.isAllowed();
  }

  isRented(): boolean {
    return this.transactionType === ContentTransactionType.Rented && this.isAllowed();
  }

  /**
   * A rental that has run out gives undefined, not its past end.
   */
  rentalEnd(): Date | undefined {
    return this.isRented() ? this.entitlementEnd : undefined;
  }
}
