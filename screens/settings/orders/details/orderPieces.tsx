/*
 * Building blocks for showing what an order bought: a price line, a labelled fact, a pay-per-view
 * tag and a way to open the media itself. The two row components draw on one styles updater, so
 * theme and spacing stay alike between them. The price text comes from formatOrderPrice, while the
 * tag and the navigation work from the media object handed to them.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {openMediaDetails} from '@/components/kit/navigation/openDetails';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {TagPosition, Tags} from '@/components/kit/tiles/tags/Tags';
import {TileIconsRow} from '@/components/kit/tiles/tags/TileIconsRow';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {isEvent} from '@/foundation/domain';
import {useNavigation} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {formatOrderPrice} from './orderTexts';
import type {OrderDetailsProps} from './useOrderDetails';

const {small, large} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({payments}) =>
  createStyles({
    price: {
      flexDirection: 'row',
      alignItems: 'center',
      alignSelf: 'flex-start',
      gap: small,
      paddingVertical: small,
      paddingHorizontal: large,
      borderRadius: 20,
      backgroundColor: payments.orderDetails.price.background,
    },
    fact: {flexDirection: 'row', alignItems: 'center', gap: small},
  }),
);

/**
 * Label and amount are two texts in one row, so that the amount alone is bold. Trimming the label
 * leaves the space between them to the row's gap.
 */
export function PriceBox({orderListItem}: OrderDetailsProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.price}>
      <PaymentText textType={TextType.Callout}>
        {t('payments.orderDetails.price', {price: ''}).trim()}
      </PaymentText>
      <PaymentText textType={TextType.CalloutBold}>{formatOrderPrice(orderListItem)}</PaymentText>
    </View>
  );
}

/** A label and, behind it, a text in bold or anything else. */
export function Fact({label, children}: {label: string; children: ReactNode}) {
  // A string child is wrapped in bold text here, because React Native accepts bare strings only
  // inside a text component. Elements are placed as they are and bring their own look.
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.fact}>
      <PaymentText dimmed textType={TextType.Callout}>
        {label.trim()}
      </PaymentText>
      {typeof children === 'string' ? (
        <PaymentText textType={TextType.CalloutBold}>{children}</PaymentText>
      ) : (
        children
      )}
    </View>
  );
}

/**
 * Null for media that is no event or not pay-per-view, so the result can go straight into JSX.
 */
export const createPPVIcon = (media: MediaObject) =>
  isEvent(media) && media.isPPV ? (
    <TileIconsRow mediaIcons={{tags: [Tags.purchasedPpv], icons: []}} tagsPosition={TagPosition.Title} />
  ) : null;

/**
 * The hook must run during render; the function it returns can run later, in a press handler.
 */
export function useOpenOrderedMedia() {
  const navigation = useNavigation();
  return (media: MediaObject) =>
    openMediaDetails(navigation, media.id, media.getType(), ContentLocation.Orders);
}
