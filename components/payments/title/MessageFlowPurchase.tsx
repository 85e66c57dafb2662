import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {Popup, popupPositiveActions} from '@/components/kit/popups';
import {RichText} from '@/components/kit/richText';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useAsyncRequest} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {productMaxContainerWidth} from '../shared/lists/productListDimensions';
import {PaymentText} from '../shared/PaymentText';
import {centerHtml} from '../shared/texts/escapeHtml';
import {getMessageFlowPurchaseDescription} from '../shared/texts/getMessageFlowPurchaseDescription';

const {margins} = dimensions;
const styles = createStyles({content: {gap: margins.large, marginVertical: margins.large}});

interface Props {
  visible: boolean;
  style?: StyleProp<ViewStyle>;
  onClose: () => void;
}

/** Says where purchases can be made instead. */
export function MessageFlowPurchase({visible, style, onClose}: Props) {
  const {t} = useTranslation();
  const standard = t('payments.dialog.messageFlowDescription');
  const {data} = useAsyncRequest(() => getMessageFlowPurchaseDescription(standard), [], {enabled: visible});
  return (
    <Popup
      visible={visible}
      menuHasPreferredFocus
      actions={popupPositiveActions}
      width={isBigScreen ? productMaxContainerWidth + margins.xxxxLarge : undefined}
      onClose={onClose}
    >
      <View style={[styles.content, style]}>
        <PaymentText centered textType={TextType.DialogTitle}>
          {t('payments.dialog.messageFlowTitle')}
        </PaymentText>
        <RichText htmlContent={centerHtml(data || standard)} textType={TextType.DialogMessage} />
      </View>
    </Popup>
  );
}
