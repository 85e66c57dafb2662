import {TextType} from '@/components/kit/text';
import {NoticePopup} from '@/components/payments/shared/NoticePopup';

/** Back does what its one button does. */
export const CheckSubscriptionPopup = ({text, onPositive}: {text: string; onPositive: () => void}) => (
  <NoticePopup message={text} messageType={TextType.Subhead} onClose={onPositive} />
);
