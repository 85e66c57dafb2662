/*
 * Lays out an order from top to bottom: a title, the ordered plan as a tile, details of its
 * voucher, an optional card label and the form passed as children. The price data goes to the tile
 * unchanged, and the tile works out the texts. The tile is for display only, and nothing here
 * keeps state or reports back.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {useScreenInfo} from '@/components/kit/contexts';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PaymentText} from '../../shared/PaymentText';
import {PromoCodeDetails} from '../vouchers/PromoCodeDetails';
import type {PlanPrice} from './getTilePriceInfo';
import {SubscriptionTile} from './SubscriptionTile';

const {margins} = dimensions;

const styles = createStyles({
  order: {gap: margins.medium},
  landscape: {marginHorizontal: 2 * margins.huge},
  tile: {alignSelf: 'center', maxWidth: '100%'},
});

/**
 * These four props are gathered by the rest parameter and spread into the tile, so a further name
 * picked here reaches the tile without other changes.
 */
interface Props extends Pick<PlanPrice, 'offer' | 'billingPeriod' | 'voucher' | 'returnPolicy'> {
  title: string;
  /**
   * Becomes the title of the tile, while the title prop is the heading above it.
   */
  productName: string;
  /** Why the voucher could not be redeemed. */
  voucherRefusal?: string | undefined;
  /**
   * Without sizes the tile is laid out by its content.
   */
  tileWidth?: number | undefined;
  tileHeight?: number | undefined;
  /**
   * Shown unless it is turned off; a caller whose children are not a card form should pass false.
   */
  creditCardLabelVisible?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
  /** The form that pays. */
  children?: ReactNode;
}

/** The plan that is being ordered, with its voucher. */
export function SubscriptionMakeOrder({
  title,
  productName,
  voucherRefusal,
  tileWidth,
  tileHeight,
  creditCardLabelVisible = true,
  style,
  children,
  ...price
}: Props) {
  const {t} = useTranslation();
  // Only a tablet held in landscape gets the wide side margins; other devices ignore the
  // orientation.
  const {isLandscape} = useScreenInfo().orientation;
  return (
    <View style={[styles.order, isTablet && isLandscape && styles.landscape, style]}>
      <PaymentText centered textType={TextType.SubscriptionTitle} numberOfLines={2}>
        {title}
      </PaymentText>
      <SubscriptionTile
        {...price}
        title={productName}
        width={tileWidth}
        height={tileHeight}
        isSelectable={false}
        disabled
        selected
        markSelectedAsFocused
        style={styles.tile}
      />
      {price.voucher && <PromoCodeDetails voucher={price.voucher} refusal={voucherRefusal} />}
      {creditCardLabelVisible && (
        <PaymentText
          centered={isBigScreen}
          textType={isBigScreen ? TextType.CalloutBold : TextType.FormLabel}
        >
          {t('payments.order.creditCard.number')}
        </PaymentText>
      )}
      {children}
    </View>
  );
}
