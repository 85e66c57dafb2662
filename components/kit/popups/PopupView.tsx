import {isBigScreen} from '@/foundation/platform';
import {PopupGrosso} from './PopupGrosso';
import {PopupPiccolo} from './PopupPiccolo';
import type {PopupProps} from './PopupProps';

const ShownPopup = isBigScreen ? PopupGrosso : PopupPiccolo;

/** Each time it is shown the popup starts anew. */
export default function PopupView(props: PopupProps) {
  return props.visible && <ShownPopup {...props} />;
}
