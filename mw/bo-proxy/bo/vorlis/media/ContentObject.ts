import {ProductType} from '@/foundation/domain';
import {ContentObject as SharedContentObject} from '@/mw/model/media/ContentObject';
import type {Product} from '@/mw/model/media/Product';

const grantsForGood = (product: Product) => product.isAvailableToBuy && product.isAllowed();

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
    const isEndless = this.products.some(
      product => product.type === ProductType.Free || grantsForGood(product),
    );
    return this.isAllowed() && !isEndless ? this.entitlementEnd : undefined;
  }
}
