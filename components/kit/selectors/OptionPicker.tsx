import {isMobile} from '@/foundation/platform';
import {OptionPickerGrosso} from './OptionPickerGrosso';
import {OptionPickerPiccolo} from './OptionPickerPiccolo';

/** A button that shows the current choice of a short list and opens the list to change it. */
export const OptionPicker = isMobile ? OptionPickerPiccolo : OptionPickerGrosso;
