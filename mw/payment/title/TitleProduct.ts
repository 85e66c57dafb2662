import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import type {Product} from '@/mw/model/media/Product';

/** Only the shop tells how long a product lasts and whether it gives one title. */
export type TitleProduct = Product & Pick<ProductObject, 'duration' | 'isSingle'>;
