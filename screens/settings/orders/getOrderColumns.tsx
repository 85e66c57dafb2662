/*
 * Builds the columns of the order history table for one type of order list and the current screen
 * size. Each column pairs a head with a function that renders the cell from its row, and most are
 * made by headed. Phones get three narrow columns and no button; big screens get five, ending in a
 * button that opens the details.
 */
import type {TFunction} from 'i18next';
import type {Ref} from 'react';
import {ZelvoButton} from '@/components/kit/buttons';
import type {InteractiveHandle} from '@/components/kit/focus';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {labelTitles, ordersScreenPostProcess} from '@/components/payments/title/order/orderLabels';
import {StatusLabel, StatusLabelType} from '@/components/payments/title/order/StatusLabel';
import {HeadCellType, type TableColumn} from '@/components/payments/title/order/Table';
import {getTime} from '@/foundation/dates';
import {OrderListHeadCell as Cell, OrderListItemType} from '@/foundation/domain';
import {isBigScreen} from '@/foundation/platform';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {mw} from '@/mw/mw';

type Column = TableColumn<OrderListItem>;

const NameAndStatus = ({name, status}: {name: string; status: string}) => (
  <>
    <PaymentText numberOfLines={1} textType={TextType.TableCell}>
      {name}
    </PaymentText>
    <PaymentText numberOfLines={1} textType={TextType.LabelSmall} dimmed>
      {status}
    </PaymentText>
  </>
);

interface Options {
  pageSize: number;
  t: TFunction;
  onOpen: (item: OrderListItem) => void;
  /**
   * Asked once per row whenever the cells render, so the caller can get hold of the button of one
   * particular order.
   */
  getButtonRef: (item: OrderListItem) => Ref<InteractiveHandle | null> | undefined;
}

/**
 * The width also decides the kind of head: a column with a width on a big screen gets the default
 * one, any other is aligned left. Callers spread the result to override single fields.
 */
const headed = (cell: Cell, content: Column['content'], width?: number): Column => ({
  head: `settings.orders.table.${cell}`,
  content,
  width,
  type: isBigScreen && width ? HeadCellType.Default : HeadCellType.Left,
  noSeparator: true,
});

const formatDate = ({creationDate}: OrderListItem) =>
  creationDate
    ? getTime(creationDate, mw.configuration.defaultDateFormat ?? mw.configuration.dateFormat)
    : '';

export function getOrderColumns(
  type: OrderListItemType,
  {pageSize, t, onOpen, getButtonRef}: Options,
): Column[] {
  const hasOrders = type === OrderListItemType.CRV8OrderBased;
  // Numbers run on across pages: with 10 rows a page, the first row of page 3 is (3 - 1) * 10 + 0
  // + 1 = 21.
  const number = {
    ...headed(Cell.Number, ({page, index}) => (page - 1) * pageSize + index + 1, isBigScreen ? 100 : 56),
    noEllipsis: true,
  };
  const orderNumber = headed(Cell.OrderNumber, ({row}) => row.id, isBigScreen ? 130 : 100);
  const nameHead = hasOrders && !isBigScreen ? Cell.OrderItems : Cell.ProductName;
  const name = headed(nameHead, ({row: {name: items, status}}) =>
    // The label of a phone has room for one letter, which two states share.
    isBigScreen || !status ? (
      items
    ) : (
      <NameAndStatus name={items} status={t(labelTitles[status], ordersScreenPostProcess)} />
    ),
  );
  const date = headed(Cell.Date, ({row}) => formatDate(row), isBigScreen ? 160 : 109);
  // A row without a status leaves the cell empty.
  const statusLabel: Column['content'] = ({row: {status}}) =>
    status && (
      <StatusLabel status={status} type={isBigScreen ? StatusLabelType.Long : StatusLabelType.Short} />
    );

  if (!isBigScreen) {
    // The label is only 30 wide here, so the column goes without a head text.
    const status = {...headed(Cell.Status, statusLabel, 30), head: undefined};
    return hasOrders ? [orderNumber, name, status] : [number, name, date];
  }
  // Having a width, this column would get the default head on a big screen; the override keeps it
  // aligned left.
  const status = {...headed(Cell.Status, statusLabel, 200), type: HeadCellType.Left};
  // A price of 0 is still printed, since only a missing value becomes empty. Amount and currency
  // are joined as they are, 5 and EUR giving "5EUR".
  const price = headed(Cell.Price, ({row}) => `${row.price ?? ''}${row.currency ?? ''}`, 160);
  const button: Column = {
    width: 310,
    content: ({row}) => (
      <ZelvoButton
        text={t('common.details', ordersScreenPostProcess)}
        style={{width: '100%', minWidth: 0}}
        ref={getButtonRef(row)}
        onPress={() => onOpen(row)}
      />
    ),
  };
  return hasOrders ? [orderNumber, date, name, status, button] : [number, name, price, date, button];
}
