import {AssetAccessStatus} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {promptExtra} from '../../extra';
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
    const offers = this.orders.getProductsWithOffersById(id);
    const knownOffers = promptExtra('price', offers);
    const asset = toObject(await this.connection.requestAsset(id));
    const assetAccess = await this.playback.getAssetAccess(id, asset);
    // Only who may watch it already can do without.
    const isForSale = assetAccess.status === AssetAccessStatus.Unavailable;
    const products = await (isForSale ? offers : knownOffers);
    return this.withExtras(TitleMapper.titleFromJson(asset, {products, assetAccess}), asset);
  }
}
