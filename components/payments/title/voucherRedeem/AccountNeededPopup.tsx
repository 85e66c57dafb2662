import {useTranslation} from 'react-i18next';
import {ModalTestID, Popup, popupDefaultActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';

const styles = createStyles({
  message: {marginVertical: dimensions.margins.large},
  menu: isBigScreen ? {height: 141, justifyContent: 'center', alignItems: 'center'} : {},
});

/** Asks a guest to sign up or sign in. */
export function AccountNeededPopup({onPositive, onClose}: {onPositive: () => void; onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <ModalTestID id="modal_account_needed">
      <Popup
        visible
        menuHasPreferredFocus
        title={t('common.accountNeededPopupTitle')}
        titleType={TextType.DialogTitle}
        actions={popupDefaultActions}
        negativeLabel={t('common.close')}
        positiveLabel={t('common.signUpSignIn')}
        menuStyle={styles.menu}
        onPositive={onPositive}
        onNegative={onClose}
        onModalClose={onClose}
      >
        <PaymentText centered textType={TextType.DialogMessage} style={styles.message}>
          {t('common.accountNeededPopupMessage')}
        </PaymentText>
      </Popup>
    </ModalTestID>
  );
}
