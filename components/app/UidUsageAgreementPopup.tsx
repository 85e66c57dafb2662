/*
 * Asks the user to accept a translated agreement text and hands the answer to the owner. The popup
 * keeps no state of its own: the owner sets visible, and has to clear it in both callbacks for the
 * popup to go away.
 */
import {useTranslation} from 'react-i18next';
import {Popup, popupPositiveActions} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

/**
 * On big screens the button grows with its label; elsewhere it has the fixed width of popup
 * buttons.
 */
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    message: {textAlign: 'center', color: popup.text},
    button: {width: isBigScreen ? 'auto' : dimensions.popup.button.width},
  }),
);

type Props = {visible: boolean; onConfirm: () => void; onCancel: () => void};

/**
 * Closing the modal is wired to onCancel, so it counts as a refusal.
 */
export function UidUsageAgreementPopup({visible, onConfirm, onCancel}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <Popup
      visible={visible}
      actions={popupPositiveActions}
      positiveLabel={t('common.ok')}
      menuHasPreferredFocus
      menuButtonStyle={styles.button}
      onPositive={onConfirm}
      onModalClose={onCancel}
    >
      <ZelvoText textType={TextType.DialogMessage} style={styles.message}>
        {t('common.uidUsageAgreementMessage')}
      </ZelvoText>
    </Popup>
  );
}
