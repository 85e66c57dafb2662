import {isBigScreen} from '@/foundation/platform';
import {PagedListGrosso} from './PagedListGrosso';
import {PagedListPiccolo} from './PagedListPiccolo';

/** A row that shows a fixed number of tiles at a time. */
export const PagedList = isBigScreen ? PagedListGrosso : PagedListPiccolo;
