/*
 * Reports that the back office is offline and offers another try. It does not close itself: the
 * owner must stop rendering it, and cancelling and dismissing the modal both end in onClose.
 */
import {useTranslation} from 'react-i18next';
import {Popup, popupReversedActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {PopupMessage} from '@/components/login/PopupMessage';
import {isBigScreen, isPhone} from '@/foundation/platform';

/**
 * Off the big screen, a tablet gets just the limits, as spreading false adds nothing. A phone also
 * gets a width: 80% of 360 is 288.
 */
const styles = createStyles({
  button: isBigScreen
    ? {minWidth: 250}
    : {maxWidth: '80%', minWidth: 120, ...(isPhone && {width: '80%', marginHorizontal: 'auto'})},
});

export function OfflinePopup({onTryAgain, onClose}: {onTryAgain: () => void; onClose: () => void}) {
  const {t} = useTranslation();
  return (
    <Popup
      visible
      title={t('credentials.connectionProblem')}
      actions={popupReversedActions}
      positiveLabel={t('credentials.tryAgain')}
      negativeLabel={t('credentials.cancel')}
      menuHasPreferredFocus
      menuButtonStyle={styles.button}
      onPositive={onTryAgain}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <PopupMessage>{t('credentials.backOfficeOffline')}</PopupMessage>
    </Popup>
  );
}
