export {DeleteConfirmationPopup} from './DeleteConfirmationPopup';
export {DeleteSelectionMenu, DeleteSelectionMenuActionKey} from './DeleteSelectionMenu';
export {FullscreenActivityIndicator} from './FullscreenActivityIndicator';
export {hasAll, hasAny, hasNone, Selection} from './Selection';
export {SelectionMenu, type SelectionMenuAction} from './SelectionMenu';
