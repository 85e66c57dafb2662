/*
 * Frames a payment step: a popup that holds the order summary, with the content of the step
 * beneath it. The summary can also be used without the popup. It takes its prices from the chosen
 * offer and its name and billing period from the product, then sizes the tile for the screen
 * before handing everything to the order layout.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {useScreenInfo} from '@/components/kit/contexts';
import type {PopupProps} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import type {ProductObject} from '@/mw/model/commerce/ProductObject';
import {SubscriptionPopup} from '../../shared/SubscriptionPopup';
import {getTileSize} from './planListDimensions';
import {SubscriptionMakeOrder} from './SubscriptionMakeOrder';

/**
 * Only big screens need the side margins, as the popup is given a fixed width there.
 */
const styles = createStyles({details: {marginHorizontal: isBigScreen ? dimensions.margins.xxLarge : 0}});

interface SubscriptionDetailsProps {
  product: ProductObject;
  /**
   * Should be one of the product's own offers; the two are shown together without a check.
   */
  offer: OfferObject;
  voucher?: ProductVoucherInfo | undefined;
  voucherRefusal?: string | undefined;
  children?: ReactNode;
}

export function SubscriptionDetails({
  product,
  offer,
  voucher,
  voucherRefusal,
  children,
}: SubscriptionDetailsProps) {
  const {t} = useTranslation();
  // An offer with a return policy gets the taller tile, because the policy adds text under the
  // price. The last argument takes off the height of the radio mark and status row, which a
  // summary does not have.
  const {width, height} = getTileSize(useScreenInfo().size.width, Boolean(offer.returnPolicy), true);
  return (
    <SubscriptionMakeOrder
      title={t('subscription.purchase.popup.title')}
      productName={product.name}
      billingPeriod={product.billingPeriod}
      offer={offer}
      returnPolicy={offer.returnPolicy}
      voucher={voucher}
      voucherRefusal={voucherRefusal}
      tileWidth={width}
      tileHeight={height}
      creditCardLabelVisible={false}
      style={styles.details}
    >
      {children}
    </SubscriptionMakeOrder>
  );
}

/**
 * Popup props are spread after the defaults, so a caller can replace the width, the scrolling or
 * the close handlers. Unless replaced, both the negative button and the closing of the modal call
 * onCancel, which should therefore bear being called more than once.
 */
export interface SubscriptionPaymentPopupProps extends SubscriptionDetailsProps, Partial<PopupProps> {
  onCancel: () => void;
}

/** The frame of a payment step: the order above whatever the step asks. */
export const SubscriptionPaymentPopup = ({
  product,
  offer,
  voucher,
  voucherRefusal,
  children,
  onCancel,
  ...popupProps
}: SubscriptionPaymentPopupProps) => (
  <SubscriptionPopup
    scrollable
    width={isBigScreen ? 920 : undefined}
    onNegative={onCancel}
    onModalClose={onCancel}
    {...popupProps}
  >
    <SubscriptionDetails {...{product, offer, voucher, voucherRefusal}}>{children}</SubscriptionDetails>
  </SubscriptionPopup>
);
