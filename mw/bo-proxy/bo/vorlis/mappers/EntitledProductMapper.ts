/*
 * Wraps each finished product in an `EntitledProductObject`, keeping the order; no JSON is read
 * here.
 */
import {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import type {ProductObject} from '@/mw/model/media/ProductObject';

export const EntitledProductMapper = {
  fromProducts: (products: readonly ProductObject[]) =>
    products.map(product => new EntitledProductObject(product)),
};
