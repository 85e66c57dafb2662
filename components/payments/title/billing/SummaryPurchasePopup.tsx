import {useTranslation} from 'react-i18next';
import {Popup, popupDefaultActions, popupNegativeActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isMobileBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';

const styles = createStyles({title: {marginVertical: dimensions.margins.large}});

interface Props {
  productTitle: string;
  visible: boolean;
  isPlayable: boolean;
  /** "Watch". */
  onPositive: () => void;
  onClose: () => void;
}

function PurchaseSuccess({productTitle}: Pick<Props, 'productTitle'>) {
  const {t} = useTranslation();
  return (
    <PaymentText centered textType={TextType.DialogTitle} style={styles.title}>
      {t('payments.dialog.accessAcquired', {name: productTitle})}
    </PaymentText>
  );
}

export function SummaryPurchasePopup({productTitle, visible, isPlayable, onPositive, onClose}: Props) {
  const {t} = useTranslation();
  return (
    <Popup
      visible={visible}
      menuHasPreferredFocus
      actions={isPlayable && !isMobileBrowser ? popupDefaultActions : popupNegativeActions}
      negativeLabel={t('common.close')}
      positiveLabel={t('common.watch')}
      onPositive={onPositive}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <PurchaseSuccess productTitle={productTitle} />
    </Popup>
  );
}
