import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {FormResult} from '@/components/form/FormResult';
import {formStyles} from '@/components/form/formStyles';
import {logout} from '@/components/kit/profiles/logout';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {useDateTimeFormatter} from '@/foundation/hooks';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentMethodType} from '@/mw/model/commerce/PaymentMethodType';
import {mw} from '@/mw/mw';
import {FormButton} from '../../shared/FormButton';
import {OxxoPurchaseTerms} from '../../shared/oxxo/OxxoPurchaseTerms';
import {useOxxoBarcode} from '../../shared/oxxo/useOxxoBarcode';
import {ResultPicture} from '../../shared/ResultPicture';
import {SubscriptionSummaryTile} from '../result/SubscriptionSummaryTile';
import {FormAsyncButton} from './FormAsyncButton';
import type {OxxoReceipt} from './purchaseInfo';
import {useCancelConfirmation, type PendingSummaryProps} from './useCancelConfirmation';

const texts = 'registration.subscriptionSummary.oxxo';
const {margins, subscription} = dimensions;
const styles = createStyles({
  result: {maxWidth: isBigScreen ? subscription.summaryTile.width : '100%', alignItems: 'center'},
  block: {
    alignSelf: 'stretch',
    flexDirection: isBigScreen ? 'row' : 'column',
    alignItems: 'center',
    gap: margins.large,
    marginTop: margins.medium,
  },
  tile: isBigScreen ? {flex: 1} : {alignSelf: 'stretch'},
  barcode: {width: subscription.barcode.width, minHeight: subscription.barcode.height, maxWidth: '100%'},
  buttons: isTablet
    ? {alignSelf: 'stretch', flexDirection: 'row', gap: margins.medium}
    : {alignSelf: 'stretch'},
  share: {flex: 1},
});
const buttonStyle = isTablet ? styles.share : formStyles.column;

interface Props extends PendingSummaryProps {
  oxxoReceipt: OxxoReceipt;
  onBrowseCatalog: () => Promise<unknown>;
}

export function SubscriptionOxxoSummary(props: Props) {
  const {
    userSubscription,
    oxxoReceipt: {reference, email, expirationDate},
  } = props;
  const {t} = useTranslation();
  const {formatDateTime} = useDateTimeFormatter();
  const {barcode, downloadPdf} = useOxxoBarcode({code: reference, containerStyle: styles.barcode});
  const {askToCancel, confirmation} = useCancelConfirmation(props);
  const exit = mw.configuration.isBlockingWithoutSubsriptionEnabled
    ? {testID: 'button_logout', text: t(`${texts}.action.logout`), onPress: () => logout()}
    : {
        testID: 'button_browse_catalog',
        text: t(`${texts}.action.browseCatalog`),
        onPress: props.onBrowseCatalog,
      };

  return (
    <FormResult
      confirmComponent={<ResultPicture pending />}
      title={t(`${texts}.title`)}
      message={t(`${texts}.subtitle`, {email, expiry: formatDateTime(expirationDate)})}
      style={styles.result}
    >
      <OxxoPurchaseTerms textType={TextType.FormResultMessage} />
      <View style={styles.block}>
        <View style={styles.tile}>
          <SubscriptionSummaryTile
            flex
            oneColumn={!isTablet}
            userSubscription={userSubscription}
            paymentMethodType={PaymentMethodType.Oxxo}
            expirationDate={expirationDate}
          />
        </View>
        {barcode}
      </View>
      <View style={styles.buttons}>
        {downloadPdf && (
          <FormAsyncButton
            testID="button_save_receipt"
            text={t(`${texts}.action.saveReceipt`)}
            style={buttonStyle}
            onPress={() =>
              downloadPdf({
                email,
                expirationDate,
                price: userSubscription.getPrice(),
                currency: userSubscription.order.currency,
              })
            }
          />
        )}
        <FormAsyncButton {...exit} positive hasTvPreferredFocus style={buttonStyle} />
        <FormButton
          testID="button_cancel_order"
          text={t(`${texts}.action.cancelOrder`)}
          style={buttonStyle}
          onPress={askToCancel}
        />
      </View>
      {confirmation}
    </FormResult>
  );
}
