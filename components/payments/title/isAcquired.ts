import {ProductType} from '@/foundation/domain';
import type {Product} from '@/mw/model/media/Product';
import type {TitleObject} from '@/mw/model/media/TitleObject';

/** Whether the title, read anew, has what the products sell. */
export function isAcquired(
  title: TitleObject,
  asOffered: TitleObject,
  products: readonly Product[],
): boolean {
  // A title that another provider shows counts as playable, though nobody has paid for it.
  if (!title.isPlayAllowed() || !title.isEntitled) return false;
  // The details offer a rented title to keep.
  const isKeptAfterRental =
    products.every(({type}) => type === ProductType.TransactionBuy) &&
    asOffered.contents.some(content => content.isRented());
  return !isKeptAfterRental || title.contents.some(content => content.isBought());
}
