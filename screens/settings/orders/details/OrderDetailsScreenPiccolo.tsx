/*
 * Lays out an order for smaller screens, either as a plan's payment rows with buttons below them
 * or as a page with price, date, description and media. Both forms hand a title and a retry
 * function to a shared frame, which supplies the header, the scrolling and the failure notice, and
 * they fill in the content once the product is there. The second form only informs: it has no
 * buttons for paying or cancelling the order.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PageFailure} from '@/components/pages/PageFailure';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {NonRecurringPlanLabel} from '@/components/payments/subscription/plans/SubscriptionPlanLabel';
import {HeadCellType, Table, type TableColumn} from '@/components/payments/title/order/Table';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {OrderDetailButtons} from './OrderDetailButtons';
import {OrderPaymentDetailRow} from './OrderPaymentDetailRow';
import {createPPVIcon, Fact, PriceBox, useOpenOrderedMedia} from './orderPieces';
import {formatOrderDate, getDescription} from './orderTexts';
import {shouldShowOrderSubscriptionDetails} from './shouldShowOrderSubscriptionDetails';
import {useBackToOrders} from './useBackToOrders';
import {useCRV8SubscriptionOrderDetails, useOrderDetails, type OrderDetailsProps} from './useOrderDetails';

const {margins, icon} = dimensions;

const styles = createStyles({
  content: {padding: margins.large, gap: margins.large},
  start: {alignSelf: 'flex-start'},
});
/**
 * The icon takes a colour and not a style, so this updater gives the bare theme value.
 */
const iconColorUpdater = new StylesUpdater(({table}) => table.text);

/**
 * Takes no props, so one element made when the module loads serves both forms.
 */
const nonRecurringLabel = (
  <View style={styles.start}>
    <NonRecurringPlanLabel />
  </View>
);

interface FrameProps {
  /**
   * Needed from the first render, since the header is there before the product has loaded.
   */
  title: string;
  /** After a failure. */
  retry: (() => void) | undefined;
  children: ReactNode;
}

/**
 * The header's back button and the screen's own back handling share one function, so both lead to
 * the orders. The failure notice stands outside the scroll view and does not move with the
 * content.
 */
function Frame({title, retry, children}: FrameProps) {
  const goBack = useBackToOrders();
  const contentStyle = useExtraBottomPadding(styles.content);
  return (
    <ZelvoScreen
      testID="order_details"
      mobileHeaderProps={{title, showBackButton: true, onBackPress: goBack}}
      onBackButtonPressed={goBack}
    >
      <ScrollView contentContainerStyle={contentStyle}>{children}</ScrollView>
      {retry && <PageFailure onRetry={retry} />}
    </ZelvoScreen>
  );
}

function OrderSubscriptionDetails({orderListItem}: OrderDetailsProps) {
  const {t} = useTranslation();
  const {product, retry, paymentsRows} = useCRV8SubscriptionOrderDetails(orderListItem);
  // All three come from the list item, so the header can show its number while the product is
  // still loading. That number is the item's id and does not depend on an order being present; the
  // buttons do.
  const {id, name, order} = orderListItem;
  return (
    <Frame title={`${t('payments.orderDetails.orderNumber')} ${id}`} retry={retry}>
      {product && (
        <>
          <PaymentText textType={TextType.Title}>{name}</PaymentText>
          {product.nonRecurring && nonRecurringLabel}
          {paymentsRows.map(row => (
            <OrderPaymentDetailRow key={row.description} {...row} />
          ))}
          {order && <OrderDetailButtons order={order} />}
        </>
      )}
    </Frame>
  );
}

function MediaTable({media}: {media: MediaObject[]}) {
  const open = useOpenOrderedMedia();
  const iconColor = useStyles(iconColorUpdater);
  // Spread first into the two text columns, so that fields written after it would win over these
  // defaults.
  const text = {type: HeadCellType.Left, textType: TextType.Body};
  // Built anew from the media on each render, as the set of columns depends on it. One row with an
  // icon is enough to add the 90 wide column for the whole table; with an icon in one row of
  // three, the other two keep an empty cell there.
  const columns: TableColumn<MediaObject>[] = [
    {...text, head: 'settings.orders.table.number', width: 56, content: ({index}) => index + 1},
    {...text, head: 'settings.orders.table.videoName', content: ({row}) => row.name},
    // Films have none, and their titles need the room.
    ...(media.some(createPPVIcon)
      ? [{width: 90, content: ({row}: {row: MediaObject}) => createPPVIcon(row)}]
      : []),
    {
      width: 32,
      // The column is only 32 wide, so hitSlop widens the area that reacts to a touch beyond the
      // icon itself.
      content: ({row}) => (
        <Interactive testID="button_more_info" hitSlop={margins.medium} onPress={() => open(row)}>
          <Icon type={IconType.MoreInfo} size={icon.xxsmall} color={iconColor} />
        </Interactive>
      ),
    },
  ];
  return <Table data={media} page={1} separator={false} tableConfig={columns} />;
}

function OrderDetails({orderListItem}: OrderDetailsProps) {
  const {t} = useTranslation();
  // Only the table's media is taken from the hook, since no action here needs the ordered media.
  // Until the product arrives the header has no name to show and the content stays empty.
  const {product, retry, tableMedia} = useOrderDetails(orderListItem);
  return (
    <Frame title={product?.name ?? ''} retry={retry}>
      {product && (
        <>
          <PriceBox orderListItem={orderListItem} />
          <PaymentText textType={TextType.Title}>{product.name}</PaymentText>
          <Fact label={t('payments.orderDetails.date')}>{formatOrderDate(orderListItem)}</Fact>
          {product.nonRecurring && nonRecurringLabel}
          <PaymentText textType={TextType.Body}>{getDescription(product)}</PaymentText>
          {tableMedia && <MediaTable media={tableMedia} />}
        </>
      )}
    </Frame>
  );
}

/**
 * Each form calls its own data hook, so the choice is made between components and not inside one.
 * It rests on the same predicate as the big screen layout, so an order gets the same form on both.
 */
export const OrderDetailsScreenPiccolo = (props: OrderDetailsProps) =>
  shouldShowOrderSubscriptionDetails(props.orderListItem) ? (
    <OrderSubscriptionDetails {...props} />
  ) : (
    <OrderDetails {...props} />
  );
