/*
 * Guards the way to the payment methods: depending on the configured purchase flow, an action
 * either navigates there or opens a popup saying that they can be managed only on the web. The
 * hook owns the visibility of the popup, and the component merely draws it. A caller has to render
 * what renderPopup returns, or the message flow shows nothing.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Popup, PopupAction} from '@/components/kit/popups';
import {TextType} from '@/components/kit/text';
import {useFunction} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {PurchaseFlowType} from '@/packages/brand/current';
import {PaymentText} from '../shared/PaymentText';

/**
 * Kept outside the component so that the popup gets the same array on each render.
 */
const actions = [PopupAction.NEUTRAL];

export function PaymentsManagementGuardPopup({
  popupVisible,
  onClose,
}: {
  popupVisible: boolean;
  onClose: () => void;
}) {
  const {t} = useTranslation();
  return (
    <Popup visible={popupVisible} actions={actions} neutralLabel={t('common.ok')} onClose={onClose}>
      <PaymentText centered textType={TextType.DialogMessage}>
        {t('payments.method.managePossibleOnlyOnWeb')}
      </PaymentText>
    </Popup>
  );
}

/** Opens the payment methods, or tells where they can be managed. */
export function usePaymentsManagementGuardPopup(
  navigators?: {paymentMethods: () => void} | null,
  navigation?: {navigate: (route: string, params: object) => void},
) {
  const [popupVisible, setPopupVisible] = useState(false);
  const hidePopup = useFunction(() => setPopupVisible(false));
  const onActionPress = useFunction(() => {
    // Read at the time of the press, so the configuration in force then decides.
    const {purchaseFlowType} = mw.configuration;
    if (purchaseFlowType === PurchaseFlowType.Message) setPopupVisible(true);
    // Any flow other than Full stops here; one that is neither Message nor Full does nothing at
    // all.
    if (purchaseFlowType !== PurchaseFlowType.Full) return;
    // Big screens use the navigators and other devices the navigation object. Both are optional,
    // and without the one that applies the press has no effect.
    if (isBigScreen) navigators?.paymentMethods();
    else navigation?.navigate(AppRoutes.PaymentMethods, {});
  });
  const renderPopup = () => <PaymentsManagementGuardPopup popupVisible={popupVisible} onClose={hidePopup} />;
  return {onActionPress, popupVisible, hidePopup, renderPopup};
}
