import {Popup, type PopupProps} from '@/components/kit/popups';
import {TextType} from '@/components/kit/text';
import {commonPopupStyle} from './commonPopup';

/** A popup in the look that all subscription flows share. */
export const SubscriptionPopup = ({visible = true, ...props}: Partial<PopupProps>) => (
  <Popup
    visible={visible}
    titleType={TextType.SubscriptionPopupTitle}
    titleStyle={commonPopupStyle.title}
    containerStyle={commonPopupStyle.modal}
    menuStyle={commonPopupStyle.menu}
    {...props}
  />
);
