import type {ProductType} from '@/foundation/domain';
import type {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';

/** What the customer has bought or subscribed to. */
export class EntitledProducts {
  /** By product id. */
  products = new Map<string, EntitledProductObject>();

  /** After a failure the products stay as they were. */
  async refresh(): Promise<void> {
    this.products = this.parseProducts(await boProxy.bo.getEntitledProducts());
  }

  /** The media of products that come more than once are put together. */
  parseProducts(list: readonly EntitledProductObject[]): Map<string, EntitledProductObject> {
    const products = new Map<string, EntitledProductObject>();
    for (const entitled of list) {
      const held = products.get(entitled.product.id);
      if (!held) products.set(entitled.product.id, entitled);
      else if (entitled.media?.length) held.media = [...(held.media ?? []), ...entitled.media];
    }
    return products;
  }

  getProducts(): EntitledProductObject[] {
    return [...this.products.values()];
  }

  getProductsByType(type: ProductType): EntitledProductObject[] {
    return this.getProducts().filter(({product}) => product.type === type);
  }
}
