import {AssetAccessStatus} from '@/foundation/domain';
import type {Product} from '@/mw/model/media/Product';
import {promptExtra, type Extra} from '../../extra';
import type {Connection} from '../Connection';
import type {AssetAccess} from '../mappers/AccessMapper';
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

  protected override async readProducts(
    titleId: string,
    access: Promise<AssetAccess>,
    extra?: Extra,
  ): Promise<Product[] | undefined> {
    const offers = this.orders.getProductsWithOffersById(titleId);
    const knownOffers = (extra ?? promptExtra)('price', offers, titleId);
    // Without an `extra`, through which they may come later, only who may watch it already can do without.
    const isNeeded = !extra && (await access).status === AssetAccessStatus.Unavailable;
    return isNeeded ? offers : knownOffers;
  }
}
