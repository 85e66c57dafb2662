import {ProductType} from '@/foundation/domain';
import {ContentObject as SharedContentObject} from '@/mw/model/media/ContentObject';
import type {Product} from '@/mw/model/media/Product';

const grantsForGood = (product: Product) => product.isAvailableToBuy && product.isAllowed();

/** A plan renews itself: its end is none to warn of. */
const isEndless = (product: Product) =>
  product.type === ProductType.Free ||
  (product.type === ProductType.Subscription && product.isAllowed()) ||
  grantsForGood(product);

/** This back office does not say how a content was acquired: its products tell. */
export class ContentObject extends SharedContentObject {
  override getAllowingProduct(): Product | undefined {
    return this.products.find(product => product.isAllowed());
  }

  override isBought(): boolean {
    return this.isAllowed() && this.products.some(grantsForGood);
  }

  override isRented(): boolean {
    return (
      this.isAllowed() && this.products.some(product => product.isAvailableToRent && product.isAllowed())
    );
  }

  override rentalEnd(): Date | undefined {
    return this.isAllowed() && !this.products.some(isEndless) ? this.entitlementEnd : undefined;
  }
}
