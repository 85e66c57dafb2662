import type {EventObject} from '@/mw/model/media/EventObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';

/** What can be bought or rented by itself. */
export type PurchasableMedia = TitleObject | EventObject;
