import {useRef} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View, type LayoutChangeEvent} from 'react-native';
import {STBMenuState, useExtraBottomPadding} from '@/components/kit/contexts';
import type {InteractiveHandle} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {PageFailure} from '@/components/pages/PageFailure';
import {Table} from '@/components/payments/title/order/Table';
import {UndecidedPurchases} from '@/components/payments/shared/UndecidedPurchases';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {OrderListItemType} from '@/foundation/domain';
import {useEffectOnce, useLazyValue, useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {useLocalized} from '@/i18n';
import type {OrderListItem} from '@/mw/model/commerce/OrderListItem';
import {routeTable} from '@/screens/routes/routeTable';
import {useSettingsNavigators} from '@/screens/settings/navigation';
import {FilterRow} from './filter/FilterRow';
import {FocusedContent} from './FocusedContent';
import {getOrderColumns} from './getOrderColumns';
import {historyPlace} from './historyPlace';
import {PaginationBar} from './pagination/PaginationBar';
import {useOrderHistory} from './useOrderHistory';

const {margins, table} = dimensions;
const headAllowance = isBigScreen ? 20 : 30;

const styles = createStyles({
  screen: {flex: 1},
  content: {
    flex: 1,
    paddingHorizontal: isBigScreen ? margins.xxLarge : margins.medium,
    paddingVertical: margins.medium,
  },
  // Under the finger the head is higher than its allowance.
  tableArea: {flex: 1, marginBottom: isBigScreen ? 0 : table.head + table.rowSpacing - headAllowance},
  row: isBigScreen
    ? {}
    : {marginVertical: table.rowSpacing / 2, paddingStart: margins.small, paddingEnd: margins.small},
  pagination: {
    height: isBigScreen ? 60 : 45,
    marginTop: isBigScreen ? margins.xLarge : margins.small,
    justifyContent: 'center',
  },
});
const headerUpdater = new StylesUpdater(({settingsScreen}) => ({
  backgroundColor: settingsScreen.headerBackground,
}));

/** The customer's orders, as many at a time as the screen has room for. */
export function SettingsOrdersScreen() {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const navigation = useNavigation();
  const navigators = useSettingsNavigators();
  const screenStyle = useExtraBottomPadding(styles.screen);
  const place = useLazyValue(historyPlace.get);
  useEffectOnce(historyPlace.forget);
  // A pane that waited for its code would lose the focus to the list.
  useEffectOnce(() => void routeTable[AppRoutes.OrderDetails]().preload());
  const {list, loading, page, size, totalPages, filter, setPage, setFilter, setSize, reload} =
    useOrderHistory(place?.query);
  const leftBy = useRef<InteractiveHandle>(null);
  const getButtonRef = ({id}: OrderListItem) => (id === place?.orderId ? leftBy : undefined);

  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    // A covered screen has no height. Until the filter is back, the table has more than its own.
    if (layout.height === 0 || (place && !list)) return;
    setSize(Math.max(1, Math.floor((layout.height - headAllowance) / (table.rowHeight + table.rowSpacing))));
  };
  const onOpen = (order: OrderListItem) => {
    if (!isBigScreen) return navigation?.navigate(AppRoutes.OrderDetails, {order});
    historyPlace.leave({query: {page, size, filter}, orderId: order.id});
    return navigators?.orderDetails(order);
  };

  const headerStyle = useStyles(headerUpdater);
  const title = t('settings.orders.title');
  return (
    <ZelvoScreen
      testID="screen_settings"
      embedded={isBigScreen}
      menuState={STBMenuState.Above}
      showLiveChat
      showBigScreenHeader
      mobileHeaderProps={{title}}
      bigScreenHeaderProps={{title: toUpperCase(title), style: headerStyle}}
    >
      <View style={screenStyle}>
        <FocusedContent isReady={list !== undefined} first={leftBy} style={styles.content}>
          {list?.type === OrderListItemType.CRV8OrderBased && (
            <FilterRow filter={filter} onChange={setFilter} />
          )}
          <View style={styles.tableArea} onLayout={measure}>
            <View style={StyleSheet.absoluteFill}>
              {list || loading ? (
                <Table
                  data={list?.content ?? []}
                  page={page}
                  pageSize={size}
                  loading={loading}
                  tableConfig={
                    list ? getOrderColumns(list.type, {pageSize: size, t, onOpen, getButtonRef}) : []
                  }
                  rowStyle={styles.row}
                  separator={!isBigScreen}
                  onRowPress={isBigScreen ? undefined : onOpen}
                />
              ) : (
                <PageFailure onRetry={() => void reload()} />
              )}
            </View>
          </View>
          <View style={styles.pagination}>
            {totalPages > 1 && (
              <PaginationBar totalPages={totalPages} currentPage={page} handleChange={setPage} />
            )}
          </View>
        </FocusedContent>
      </View>
      <UndecidedPurchases />
    </ZelvoScreen>
  );
}
SettingsOrdersScreen.displayName = 'SettingsOrdersScreen';

export default SettingsOrdersScreen;
