import {isBigScreen} from '@/foundation/platform';
import {SelectionPopupGrosso} from './SelectionPopupGrosso';
import {SelectionPopupPiccolo} from './SelectionPopupPiccolo';

/** Offers a choice among buttons. It never closes by itself when one is pressed. */
export const SelectionPopup = isBigScreen ? SelectionPopupGrosso : SelectionPopupPiccolo;
