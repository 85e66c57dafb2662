/*
 * Chooses the buttons under a subscription order by its payment method. SpinPro orders can get a
 * receipt button, a cancel button or both, on any screen size; other orders get a cancel button in
 * a box with a note, and only on big screens. The predicates from the cancel folder decide on each
 * button, and when none applies nothing is rendered, so no empty row or box remains.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {SubscriptionOxxoReceiptPopup} from '@/components/payments/shared/oxxo/SubscriptionOxxoReceiptPopup';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {OrderObject} from '@/mw/model/commerce/OrderObject';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {CancelOrderButton} from '../cancel/CancelOrderButton';
import {shouldDisplayCancelButton, shouldDisplayOxxoReceiptButton} from '../cancel/orderActions';
import {ActionBox} from './ActionBox';

/**
 * Buttons are 344 wide and pushed to the end on a big screen, 315 wide and centred elsewhere. The
 * maxWidth lets them shrink in a narrower row, and wrapping puts a second button below the first
 * when both do not fit.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: isBigScreen ? 'flex-end' : 'center',
    gap: dimensions.margins.large,
  },
  button: {width: isBigScreen ? 344 : 315, maxWidth: '100%'},
});

interface Props {
  order: OrderObject;
}

function GeneralOrderDetailsButtons({order}: Props) {
  const {t} = useTranslation();
  if (!shouldDisplayCancelButton(order)) return null;
  const note = (
    <PaymentText textType={TextType.TableLabel}>
      {t('payments.orderDetails.cancelOrderDescription')}
    </PaymentText>
  );
  return (
    <ActionBox note={note}>
      <CancelOrderButton order={order} />
    </ActionBox>
  );
}

function OxxoOrderDetailsButtons({order}: Props) {
  const {t} = useTranslation();
  const [isReceiptShown, setReceiptShown] = useState(false);
  const hasReceipt = shouldDisplayOxxoReceiptButton(order);
  const canCancel = shouldDisplayCancelButton(order);
  // Comes after the hooks, which have to run in the same order on each render.
  if (!hasReceipt && !canCancel) return null;
  return (
    <FocusParent style={styles.row}>
      {hasReceipt && (
        <ZelvoButton
          text={t('payments.orderDetails.oxxoReceipt')}
          style={styles.button}
          onPress={() => setReceiptShown(true)}
        />
      )}
      {canCancel && <CancelOrderButton order={order} style={styles.button} />}
      {isReceiptShown && (
        <SubscriptionOxxoReceiptPopup
          userSubscriptionId={order.userSubscriptionId ?? ''}
          onClose={() => setReceiptShown(false)}
        />
      )}
    </FocusParent>
  );
}

/** Under the details of a plan's order. */
export function OrderDetailButtons({order}: Props) {
  // Tested before the screen size, so these orders keep their buttons on small screens too.
  if (order.paymentMethodId === PaymentMethodId.SpinPro) return <OxxoOrderDetailsButtons order={order} />;
  // On a small screen this gives false, which React renders as nothing.
  return isBigScreen && <GeneralOrderDetailsButtons order={order} />;
}
