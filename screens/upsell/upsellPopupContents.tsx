/*
 * Supplies the contents of the add-on popups: the details with price, optional warning and channel
 * icons, and the confirmation before a purchase. Both take the product and an offer that may be
 * absent, and share the same outer block. On a big screen the details stand in two columns of a
 * fixed height; elsewhere they are stacked and padded.
 */
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {RichText} from '@/components/kit/richText';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {ChannelIcon} from '@/components/kit/tiles/channels/ChannelIcon';
import {ChannelIconSizeType, ChannelIconType} from '@/components/kit/tiles/channels/channelIconSizes';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {centerHtml, escapeHtml} from '@/components/payments/shared/texts/escapeHtml';
import {formatCurrency} from '@/components/payments/shared/texts/formatCurrency';
import {doNothing} from '@/foundation/core/functions';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {OfferObject} from '@/mw/model/commerce/OfferObject';
import {PurchaseFlowType} from '@/packages/brand/BrandBuildConfig';
import {PurchaseWarning} from './PurchaseWarning';
import type {UpsellProduct} from './useUpsellProducts';

const {large, small} = dimensions.margins;
/**
 * The fixed height on a big screen gives the details and the confirmation the same size, so the
 * content does not jump between those steps.
 */
const block = {
  alignSelf: 'stretch',
  gap: large,
  ...(isBigScreen ? {height: 632} : {padding: large}),
} as const;
/**
 * Gives the two columns equal shares of the row on a big screen. Stacked, they keep their natural
 * height instead.
 */
const half = isBigScreen ? {flex: 1} : {};

/**
 * Off the big screen the channel list is capped at 280 and scrolls inside a popup that scrolls
 * too, which is why its ScrollView enables nested scrolling.
 */
const stylesUpdater = new StylesUpdater(({upsellPopup}) =>
  createStyles({
    details: {...block, flexDirection: isBigScreen ? 'row' : 'column'},
    about: {...half, gap: large},
    description: {flexShrink: 1},
    price: {flexDirection: 'row', alignItems: 'baseline', gap: small},
    channelList: {
      ...half,
      maxHeight: isBigScreen ? undefined : 280,
      borderRadius: 20,
      backgroundColor: upsellPopup.channelListBackground,
    },
    channels: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: large, padding: large},
    confirmation: {...block, justifyContent: 'center'},
  }),
);

interface Props {
  product: UpsellProduct;
  /**
   * Without an offer neither popup shows a price; the rest is still drawn.
   */
  offer: OfferObject | undefined;
}

interface DetailsProps extends Props {
  purchaseFlowType: PurchaseFlowType;
  /**
   * If left out, the warning falls back to its translated text.
   */
  messageFlowPurchaseDescription?: string | undefined;
  /**
   * Has an effect only together with the Message flow; alone it shows nothing.
   */
  showMessagePurchaseFlowWarning?: boolean | undefined;
}

/**
 * The price appears only for an add-on not yet owned and only if it is not zero, since offer.price
 * is tested for truth. A pending cancellation takes the place of the description, and a missing
 * description becomes empty text. The two optional warning props are gathered in message.
 */
export function UpsellDetails({product, offer, purchaseFlowType, ...message}: DetailsProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.details}>
      <View style={styles.about}>
        <PaymentText textType={TextType.UpsellPopupTitle} numberOfLines={2}>
          {product.name}
        </PaymentText>
        <PaymentText textType={TextType.UpsellPopupDescription} numberOfLines={12} style={styles.description}>
          {product.unsubscriptionPending ? t('upsell.pendingUnsubscription') : (product.description ?? '')}
        </PaymentText>
        {offer?.price && !product.isEntitled ? (
          <View>
            <PaymentText dimmed textType={TextType.UpsellPopupPriceTitle}>
              {t('payments.dialog.value')}
            </PaymentText>
            <View style={styles.price}>
              <PaymentText textType={TextType.UpsellPopupPriceValue}>
                {formatCurrency(offer.price, offer.currency)}
              </PaymentText>
              <PaymentText textType={TextType.UpsellPopupPriceDuration}>
                {`/ ${t('subscription.subscriptionPeriod')}`}
              </PaymentText>
            </View>
          </View>
        ) : null}
        {purchaseFlowType === PurchaseFlowType.Message && message.showMessagePurchaseFlowWarning && (
          <PurchaseWarning html={message.messageFlowPurchaseDescription} />
        )}
      </View>
      <ScrollView nestedScrollEnabled style={styles.channelList}>
        <FocusParent rememberLastFocused style={styles.channels}>
          {product.channels?.map(({id}) => (
            // Focusable, so that the remote control can scroll the list.
            <ChannelIcon
              key={id}
              isSelected
              channelId={id}
              type={ChannelIconType.Primary}
              size={ChannelIconSizeType.XL}
              onFocus={doNothing}
            />
          ))}
        </FocusParent>
      </ScrollView>
    </View>
  );
}

/**
 * Names the product and the price once more before the PIN is asked for. With no offer the
 * sentence about the price is left out, while the heading and the name remain.
 */
export function UpsellPurchaseConfirmation({product, offer}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // The price goes into a translated sentence that is rendered as HTML, so it is escaped first and
  // only then wrapped in bold tags; the other way round the tags themselves would show as text.
  // Only the offer is tested here, so a price of 0 is still written out, unlike in the details.
  const value = offer && `<b>${escapeHtml(formatCurrency(offer.price, offer.currency))}</b>`;
  return (
    <View style={styles.confirmation}>
      <PaymentText centered textType={TextType.Title1}>
        {t('common.buy')}
      </PaymentText>
      {value && (
        <RichText
          textType={TextType.DialogMessage}
          htmlContent={centerHtml(`<p>${t('subscription.purchaseConfirmationPopupMessage', {value})}</p>`)}
        />
      )}
      <PaymentText centered textType={TextType.Title} numberOfLines={2}>
        {product.name}
      </PaymentText>
    </View>
  );
}
