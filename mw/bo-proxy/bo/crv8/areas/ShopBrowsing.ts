import {toObject} from '@/foundation/utils/json';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {Connection} from '../Connection';
import {TitleMapper} from '../mappers/TitleMapper';
import {Browsing} from './Browsing';
import type {Orders} from './Orders';
import type {Playback} from './Playback';
import type {ViewerLists} from './ViewerLists';

/** A catalogue whose titles come with the products that sell them. */
export class ShopBrowsing extends Browsing {
  constructor(
    connection: Connection,
    lists: ViewerLists,
    playback: Playback,
    private readonly orders: Pick<Orders, 'getProductsWithOffersById'>,
  ) {
    super(connection, lists, playback);
  }

  override async getTitleById(id: string): Promise<TitleObject> {
    const [products, answer] = await Promise.all([
      this.orders.getProductsWithOffersById(id),
      this.connection.requestAsset(id),
    ]);
    const asset = toObject(answer);
    const assetAccess = await this.playback.getAssetAccess(id, asset);
    return this.withExtras(TitleMapper.titleFromJson(asset, {products, assetAccess}), asset);
  }
}
