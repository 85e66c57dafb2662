/*
 * Lays out an order for big screens in one of two forms: a plan's payment rows beside its
 * description, or a scrolling page with price, status, media and the actions on the order. Both
 * sit in the same frame, which handles going back, and both take their data from a hook that
 * returns the product and a retry function separately, so content and failure are each shown on
 * their own condition. The scrolling page keeps its own copy of the order, which a repayment
 * replaces.
 */
import {useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {ActivityIndicator, ScrollView, View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {BackButton} from '@/components/kit/inputs/BackButton';
import {InlineBackButton} from '@/components/kit/inputs/InlineBackButton';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PageFailure} from '@/components/pages/PageFailure';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {NonRecurringPlanLabel} from '@/components/payments/subscription/plans/SubscriptionPlanLabel';
import {StatusLabel} from '@/components/payments/title/order/StatusLabel';
import {HeadCellType, Table, type TableColumn} from '@/components/payments/title/order/Table';
import {useZelvoBackCapture} from '@/components/screen/useZelvoBackCapture';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {isTitle, OrderStatus} from '@/foundation/domain';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {CancelOrderButton} from '../cancel/CancelOrderButton';
import {shouldDisplayCancelButton} from '../cancel/orderActions';
import {FocusedContent} from '../FocusedContent';
import {ActionBox} from './ActionBox';
import {OrderDetailButtons} from './OrderDetailButtons';
import {OrderPaymentDetailRow} from './OrderPaymentDetailRow';
import {createPPVIcon, Fact, PriceBox, useOpenOrderedMedia} from './orderPieces';
import {formatOrderDate, getDescription} from './orderTexts';
import {Repayment} from './Repayment';
import {shouldShowOrderSubscriptionDetails} from './shouldShowOrderSubscriptionDetails';
import {useBackToOrders} from './useBackToOrders';
import {useCRV8SubscriptionOrderDetails, useOrderDetails, type OrderDetailsProps} from './useOrderDetails';

const {margins, backButton, screen} = dimensions;
const upperCase = {postProcess: PostProcessors.ToUpperCase};

/**
 * The header's negative margins undo the frame's padding, so that its band reaches the edges; the
 * two have to change together. The back button's top centres it in the header: with a height of
 * 100 and a button of 40 it would be (100 - 40) / 2 = 30.
 */
const styles = createStyles({
  frame: {flex: 1, padding: margins.xxLarge, gap: margins.xLarge},
  header: {
    height: screen.header.height,
    justifyContent: 'center',
    marginTop: -margins.xxLarge,
    marginHorizontal: -margins.xxLarge,
  },
  back: {top: (screen.header.height - backButton.size) / 2, start: margins.xxLarge},
  start: {alignSelf: 'flex-start'},
  stack: {gap: margins.large},
  row: {flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start'},
  name: {flex: 1},
  about: {width: '45%', paddingEnd: margins.xxLarge, gap: margins.large, alignItems: 'flex-start'},
  payment: {width: '55%', gap: margins.large},
  fullWidth: {width: '100%', minWidth: 0},
});
/**
 * Kept apart from the static styles because the colour comes from the theme.
 */
const bandUpdater = new StylesUpdater(({settingsScreen}) => ({
  backgroundColor: settingsScreen.headerBackground,
}));

function Frame({children}: {children: ReactNode}) {
  const goBack = useBackToOrders();
  const {isScreenFocused} = useIsScreenFocused();
  // Goes back only while this screen has the focus. Otherwise the callback gives false, so details
  // that stay mounted under another screen do not navigate.
  useZelvoBackCapture(() => isScreenFocused && goBack());
  return (
    <ZelvoScreen testID="screen_settings" embedded>
      <FocusedContent style={styles.frame}>{children}</FocusedContent>
    </ZelvoScreen>
  );
}

/**
 * The name comes from the list item and the description from the loaded product, but both wait for
 * the product. A list item may have no order; the order number and the buttons are then left out
 * and the rest is shown as usual.
 */
function OrderSubscriptionDetails({orderListItem}: OrderDetailsProps) {
  const {t} = useTranslation();
  const goBack = useBackToOrders();
  const {product, loading, retry, paymentsRows} = useCRV8SubscriptionOrderDetails(orderListItem);
  const {order, name} = orderListItem;
  return (
    <Frame>
      <InlineBackButton text={t('settings.orders.title', upperCase)} style={styles.start} onPress={goBack} />
      {loading && <ActivityIndicator size="large" />}
      {retry && <PageFailure onRetry={retry} />}
      {product && (
        <View style={styles.row}>
          <View style={styles.about}>
            {order && <Fact label={t('payments.orderDetails.orderNumber')}>{order.id}</Fact>}
            {product.nonRecurring && <NonRecurringPlanLabel />}
            <PaymentText textType={TextType.Title1}>{name}</PaymentText>
            <PaymentText textType={TextType.Callout}>{getDescription(product)}</PaymentText>
          </View>
          <View style={styles.payment}>
            {paymentsRows.map(row => (
              <OrderPaymentDetailRow key={row.description} {...row} />
            ))}
          </View>
        </View>
      )}
      {product && order && <OrderDetailButtons order={order} />}
    </Frame>
  );
}

function MediaTable({media}: {media: MediaObject[]}) {
  const {t} = useTranslation();
  const open = useOpenOrderedMedia();
  // Columns without a head carry the icon and the button. The name column has no width of its own,
  // unlike the other three.
  const columns: TableColumn<MediaObject>[] = [
    {
      head: 'settings.orders.table.number',
      width: 80,
      type: HeadCellType.Default,
      // The index starts at zero, so the first row shows 1. The whole list is passed as page 1, so
      // the numbers run on to the last item.
      content: ({index}) => index + 1,
    },
    {head: 'settings.orders.table.orderItems', type: HeadCellType.Left, content: ({row}) => row.name},
    {width: 160, content: ({row}) => createPPVIcon(row)},
    {
      width: 280,
      // The press goes to the row's own media object, so the table needs no lookup by index.
      content: ({row}) => (
        <ZelvoButton
          text={t('common.moreInfo', upperCase)}
          style={styles.fullWidth}
          onPress={() => open(row)}
        />
      ),
    },
  ];
  return <Table data={media} page={1} separator={false} tableConfig={columns} />;
}

/**
 * Repayment and cancelling have separate conditions. Repayment needs the web, ordered media that
 * is a title, and an order that mw.payment allows to be repaid; cancelling needs the ordered media
 * and shouldDisplayCancelButton. Both look at the order in state, so an order that comes back from
 * a repayment as no longer Unpaid loses its cancel button at the next render.
 */
function OrderDetails({orderListItem}: OrderDetailsProps) {
  const {t} = useTranslation();
  const goBack = useBackToOrders();
  // The two kinds of media are used apart: orderMedia gates the actions, tableMedia only fills the
  // table, and either can be missing while the rest is shown.
  const {product, retry, orderMedia, tableMedia} = useOrderDetails(orderListItem);
  // Starts as the list item's order and is replaced when Repayment reports a change, so the status
  // and the actions follow without loading the page again. The initial value is read only on
  // mounting: a different list item would not reset it, which is why the parent has to key this
  // screen by the item. Price and date still come from the list item.
  const [order, setOrder] = useState(orderListItem.order);
  const band = useStyles(bandUpdater);
  return (
    <Frame>
      <View style={[styles.header, band]}>
        <PaymentText centered textType={TextType.Title1}>
          {t('settings.orders.title', upperCase)}
        </PaymentText>
        <BackButton hasTVPreferredFocus style={styles.back} onPress={goBack} />
      </View>
      {retry && <PageFailure onRetry={retry} />}
      {product && (
        <ScrollView contentContainerStyle={styles.stack}>
          {order && <Fact label={t('payments.orderDetails.detailsFor')}>{order.id}</Fact>}
          <View style={styles.row}>
            <PaymentText textType={TextType.Title1} style={styles.name}>
              {product.name}
            </PaymentText>
            <PriceBox orderListItem={orderListItem} />
          </View>
          <Fact label={t('payments.orderDetails.date')}>{formatOrderDate(orderListItem)}</Fact>
          {order && (
            <Fact label={t('payments.orderDetails.status')}>
              <StatusLabel status={order.orderStatus} />
            </Fact>
          )}
          {product.nonRecurring && (
            <View style={styles.start}>
              <NonRecurringPlanLabel />
            </View>
          )}
          {order && isWeb && isTitle(orderMedia) && mw.payment.isOrderRepaymentAllowed(order) && (
            <Repayment order={order} product={product} media={orderMedia} onChanged={setOrder} />
          )}
          {order && orderMedia && shouldDisplayCancelButton(order) && (
            <ActionBox
              note={
                <StatusLabel
                  status={OrderStatus.Canceled}
                  errorText={t('payments.orderDetails.cancelDescription')}
                />
              }
            >
              <CancelOrderButton order={order} />
            </ActionBox>
          )}
          <PaymentText textType={TextType.Callout}>{getDescription(product)}</PaymentText>
          {tableMedia && <MediaTable media={tableMedia} />}
        </ScrollView>
      )}
    </Frame>
  );
}

/**
 * Chooses between whole components because the two forms call different hooks, and a hook cannot
 * be called conditionally inside one component. Only the chosen form's data hook runs.
 */
export const OrderDetailsScreenGrosso = (props: OrderDetailsProps) =>
  shouldShowOrderSubscriptionDetails(props.orderListItem) ? (
    <OrderSubscriptionDetails {...props} />
  ) : (
    <OrderDetails {...props} />
  );
