import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Product} from '@/mw/model/media/Product';

/** A product that the customer has bought or subscribed to, with its media where the back office tells them. */
export class EntitledProductObject {
  constructor(
    readonly product: Product,
    public media?: MediaObject[],
  ) {}
}
