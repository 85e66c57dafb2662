export {Button} from './Button';
export {ErrorPopup} from './ErrorPopup';
export {MessagePopup} from './MessagePopup';
export {Modal, type ModalProps} from './Modal';
export {ModalCloseBar} from './ModalCloseBar';
export {Overlay} from './Overlay';
export {Popup} from './Popup';
export {
  PopupAction,
  popupDefaultActions,
  popupNegativeActions,
  popupPositiveActions,
  popupReversedActions,
} from './PopupAction';
export {popupContentStylesUpdater, popupGradientUpdater} from './popupContentStyles';
export type {PopupProps} from './PopupProps';
export {SwipedModal, type SheetTrack} from './SwipedModal';
export {useErrorPopup, type ErrorPopupData} from './useErrorPopup';
export {ZelvoModal} from './ZelvoModal';
export {InfoPopup} from './InfoPopup';
export {ModalTestID} from './ModalTestID';
