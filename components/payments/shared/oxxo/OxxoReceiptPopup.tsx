/*
 * Shows a receipt for a payment by OXXO, with instructions, terms, price and barcode, and offers
 * to save it as a PDF where that is possible. The code goes to useOxxoBarcode, which gives back
 * both the drawn barcode and the download function; the other receipt values are handed over only
 * when the user saves. Whether that function exists decides which buttons appear, and the state of
 * a running save disables its button.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {PopupAction} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useDateTimeFormatter} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useSingleFlight} from '../hooks/useSingleFlight';
import {PaymentText} from '../PaymentText';
import {SubscriptionPopup} from '../SubscriptionPopup';
import {formatCurrency} from '../texts/formatCurrency';
import {OxxoPurchaseTerms} from './OxxoPurchaseTerms';
import {useOxxoBarcode} from './useOxxoBarcode';

/**
 * NEGATIVE stands for closing and POSITIVE for saving throughout this popup.
 */
const {margins} = dimensions;
const {NEGATIVE, POSITIVE} = PopupAction;

const stylesUpdater = new StylesUpdater(({receiptPopup}) =>
  createStyles({
    content: {gap: margins.medium, marginVertical: margins.medium},
    price: {flexDirection: 'row', justifyContent: 'center', alignItems: 'baseline', gap: margins.small},
    priceLabel: {color: receiptPopup.price.text},
    barcode: isPhone ? {width: '100%', maxWidth: 400} : {},
  }),
);

/**
 * The price is a plain amount in the given currency; it is formatted separately for the popup and
 * for the saved document.
 */
interface Props {
  code: string;
  userEmail: string;
  expirationDate: Date;
  price: number;
  currency: string;
  onClose: () => void;
}

/** What the customer shows at the till. */
export function OxxoReceiptPopup({code, userEmail, expirationDate, price, currency, onClose}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {formatDateTime} = useDateTimeFormatter();
  // Without support for saving, downloadPdf is undefined, and the barcode is still drawn.
  const {barcode, downloadPdf} = useOxxoBarcode({code, containerStyle: styles.barcode});
  // Saving does not close the popup, so the customer can still show the barcode afterwards.
  const [save, isSaving] = useSingleFlight(async () => {
    try {
      await downloadPdf?.({email: userEmail, expirationDate, price, currency});
    } catch (error) {
      // The failure is logged and goes no further. The promise then settles normally, and the
      // popup stays open for another try.
      Log.error('OxxoReceiptPopup', 'onPositivePress: error downloading PDF', error);
    }
  });
  // Phones list closing first, other devices saving first. Closing always survives the filter,
  // while saving needs a download function, so a phone without one gets [NEGATIVE].
  const actions = (isPhone ? [NEGATIVE, POSITIVE] : [POSITIVE, NEGATIVE]).filter(
    action => action === NEGATIVE || downloadPdf,
  );
  // These flags are matched to the buttons by position, so they must be derived from the filtered
  // list. During a save on a phone they are [false, true]: only the save button is disabled and
  // shows the loading state, and closing remains possible.
  const saving = actions.map(action => action === POSITIVE && isSaving);
  return (
    <SubscriptionPopup
      scrollable
      width={isBigScreen ? 1600 : undefined}
      title={t('subscription.oxxoReceiptPopup.title')}
      titleType={TextType.ReceiptPopupTitle}
      actions={actions}
      highlightedAction={NEGATIVE}
      notHighlightedActionTheme={ZelvoButtonTheme.Primary}
      negativeLabel={t('common.close')}
      positiveLabel={t('subscription.oxxoReceiptPopup.saveReceipt')}
      menuButtonDisabled={saving}
      menuButtonLoading={saving}
      onPositive={save}
      onNegative={onClose}
      onModalClose={onClose}
    >
      <View style={styles.content}>
        <PaymentText centered textType={TextType.ReceiptPopupSubtitle}>
          {t('subscription.oxxoReceiptPopup.instructions', {
            userEmail,
            expirationDate: formatDateTime(expirationDate),
          })}
        </PaymentText>
        <OxxoPurchaseTerms textType={TextType.ReceiptPopupSubtitle} />
        <View style={styles.price}>
          <ZelvoText textType={TextType.ReceiptPopupPriceText} style={styles.priceLabel}>
            {t('subscription.oxxoReceiptPopup.price')}
          </ZelvoText>
          <PaymentText textType={TextType.ReceiptPopupPriceValue}>
            {formatCurrency(price, currency)}
          </PaymentText>
        </View>
        {barcode}
      </View>
    </SubscriptionPopup>
  );
}
