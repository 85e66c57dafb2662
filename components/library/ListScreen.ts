import {isBigScreen} from '@/foundation/platform';
import {ListScreenGrosso} from './ListScreenGrosso';
import {ListScreenPiccolo} from './ListScreenPiccolo';

/** The frame of the viewer's own lists: tabs, an order, a delete mode and the list. */
export const ListScreen = isBigScreen ? ListScreenGrosso : ListScreenPiccolo;
