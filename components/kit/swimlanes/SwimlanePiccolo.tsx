import {useMemo, useRef, useState} from 'react';
import {View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native';
import {
  DataFetcherState,
  useCachedDataSource,
  useDataEvents,
  useDataFetcherState,
  useHeaderActions,
  useWhenScreenFocused,
  type DataFetcher,
  type HeaderAction,
} from '@/components/kit/data';
import {Icon} from '@/components/kit/icons';
import {Separator} from '@/components/kit/images';
import {ListItem, useFlatlistRTLOffsetFix, ZelvoFlatList} from '@/components/kit/lists/basic';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {returnFalse} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  useChangeEffect,
  useFunction,
  useIntId,
  useLazyEffect,
  useRtl,
  useSafeAwait,
  useScreenInfo,
  useTestID,
  useViewSize,
} from '@/foundation/hooks';
import {useReattempts} from '@/foundation/hooks/useReattempts';
import {isAndroid, isPhone, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {requiresSwimlaneDynamicTitle} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import {defaultHeaderActionsVisibilityThreshold} from './defaultHeaderActionsVisibilityThreshold';
import {swimlaneHeaderHeight} from './swimlaneHeaderHeight';
import type {SwimlaneProps} from './SwimlaneProps';
import type {CreateTile, TileProps} from './tiles';

const TAG = 'SwimlanePiccolo';
const {icon, margins} = dimensions;
const placeholdersCount = 10;
const initialNumToRender = isPhone ? 2 : 4;

const stylesUpdater = new StylesUpdater(({swimlane}) =>
  createStyles({
    container: {width: '100%'},
    row: {flexDirection: 'row', alignItems: 'center', paddingEnd: margins.small},
    header: {flexDirection: 'row', flexShrink: 1},
    icon: {
      marginStart: margins.small,
      marginTop: (swimlaneHeaderHeight - margins.xsmall - icon.xxsmall) / 2,
    },
    title: {flexShrink: 1, color: swimlane.header, marginStart: margins.small, height: swimlaneHeaderHeight},
    actions: {flexDirection: 'row', alignItems: 'center', paddingBottom: margins.xsmall},
    separator: {width: 1, height: 14, marginHorizontal: margins.small, backgroundColor: swimlane.header},
    action: {marginEnd: margins.medium},
    actionRow: {height: swimlaneHeaderHeight, paddingTop: 0, paddingBottom: 0},
    actionLabel: {color: swimlane.headerAction},
  }),
);

export const defaultCreateHeaderTile: CreateTile<HeaderAction> = ({data: {name, label, onPress}}) => {
  const {actionRow, actionLabel} = stylesUpdater.getStyles();
  return (
    <ListItem
      {...{label, onPress}}
      id={name}
      textType={TextType.SettingsLabel}
      textStyle={actionLabel}
      defaultContainerStyle={actionRow}
    />
  );
};

/** A finger that drags on past the end of the row would make the browser go back a page. */
const contained = {flexGrow: 0, ...(isWeb && {overscrollBehaviorX: 'contain'})};

interface Entry<Item> {
  /** Absent while the row is loading. */
  data?: Item;
  originalIndex: number;
}

/** A tile must not take over what another one, now hidden, has noted in its place. */
const getKey = ({originalIndex}: {originalIndex: number}): string => String(originalIndex);

const noItems: readonly never[] = [];
const emptyEntries = Array.from({length: placeholdersCount}, (_, originalIndex) => ({originalIndex}));

/** A row of tiles under the finger: it fetches on as its end comes into reach. */
export const SwimlanePiccolo = <Item,>({
  row,
  dataFetcherFactory,
  itemWidth,
  itemHeight,
  insets,
  style,
  swimlaneHeight,
  header,
  headerIcon,
  filter,
  createTile,
  createHeaderTile = defaultCreateHeaderTile,
  loadingPlaceholderComponent,
  onFirstTileMount,
  extraData,
  dataEventsEmitter,
  dataEventName,
  dataEventsActions,
  onDataFetcherStateChanged,
  onLayout,
  vertical = false,
  staticHeaderActions,
  showHeaderActions = false,
  headerActionsVisibilityThreshold: threshold = defaultHeaderActionsVisibilityThreshold({
    mouseEnabled: false,
  }),
  testID: givenTestID,
}: SwimlaneProps<Item>) => {
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  const screenWidth = useScreenInfo().size.width;
  const safeAwait = useSafeAwait();
  const reattempts = useReattempts();

  const [dataFetcher, setDataFetcher] = useState(() => dataFetcherFactory?.());
  const dataSource = useCachedDataSource(dataFetcher, `Swimlane #${row}`);
  // An answer may come between the choice of another source and the drawing of it.
  const [fetched, setFetched] = useState<{
    from: unknown;
    items: readonly Item[];
    /** As of these items: the source itself may be ahead of what is drawn. */
    isFinished: boolean;
    hasFailed: boolean;
  }>();
  const items = fetched && fetched.from === dataFetcher ? fetched.items : noItems;
  const [hiddenIndexes, setHiddenIndexes] = useState<readonly number[]>([]);
  const [title, setTitle] = useState<string | undefined>(undefined);
  const [hasActionsInReach, setActionsInReach] = useState(threshold === undefined);
  const {headerActions, setDataSourceHeaderAction} = useHeaderActions(staticHeaderActions);
  const {id: drawing, increment: drawAgain} = useIntId();

  const [state, changeState] = useDataFetcherState(next => {
    if (next === DataFetcherState.HasData && filter && requiresSwimlaneDynamicTitle(filter))
      setTitle(mw.catalog.getSwimlaneDynamicTitle(filter) || undefined);
    onDataFetcherStateChanged?.(next, row);
  });

  const visible = useMemo<Entry<Item>[]>(
    () =>
      items.flatMap((data, originalIndex) =>
        hiddenIndexes.includes(originalIndex) ? [] : [{data, originalIndex}],
      ),
    [items, hiddenIndexes],
  );

  /** At least one item more than the row has now, if there is one. */
  const newestFetch = useRef<object | undefined>(undefined);
  const fetchPage = useFunction(async (): Promise<void> => {
    const source = dataSource.current;
    if (!source || newestFetch.current) return;
    const fetch = {};
    newestFetch.current = fetch;
    await safeAwait(source.getItemForIndex(items.length));
    if (newestFetch.current !== fetch) {
      Log.info(
        TAG,
        `Swimlane ${row} "${title}" data source changed while refreshing data - ignoring results`,
      );
      return;
    }
    newestFetch.current = undefined;
    setDataSourceHeaderAction(source.getAction());
    setFetched({
      from: dataFetcher,
      items: source.items.length > items.length ? [...source.items] : items,
      isFinished: source.isFinished(),
      hasFailed: source.failed,
    });
  });

  const {id: renewal, increment: renew} = useIntId();
  const startAnew = useWhenScreenFocused(renew);

  const resetTo = (fetcher: DataFetcher<Item> | undefined): void => {
    if (fetcher && fetcher === dataFetcher) {
      // It never starts again: there is nothing else to show than what it has brought.
      drawAgain();
      return;
    }
    setHiddenIndexes([]);
    newestFetch.current = undefined;
    setDataSourceHeaderAction(undefined);
    setDataFetcher(fetcher);
  };
  useChangeEffect(() => resetTo(dataFetcherFactory?.()), [dataFetcherFactory, renewal]);
  useLazyEffect(() => {
    changeState(dataFetcher ? DataFetcherState.FetchingFirstPage : DataFetcherState.NoData);
    newestFetch.current = undefined;
    void fetchPage();
  }, [dataFetcher]);

  const [listSize, onListLayout] = useViewSize();
  const itemLength = vertical ? itemHeight : itemWidth;
  const hasRoom = visible.length * itemLength <= (vertical ? listSize.height : listSize.width);
  useChangeEffect(() => {
    if (!fetched || fetched.from !== dataFetcher) return;
    const {isFinished, hasFailed} = fetched;
    if (!hasFailed) reattempts.current.end();
    else if (!reattempts.current.isWaiting) reattempts.current.schedule(() => void startAnew());
    if (visible.length > 0) changeState(DataFetcherState.HasData);
    else if (hasFailed) changeState(DataFetcherState.Failed);
    else if (isFinished) changeState(DataFetcherState.NoData);
    // A list that cannot be scrolled never comes to its end.
    if (!isFinished && hasRoom) void fetchPage();
  }, [fetched, visible, hasRoom]);

  const {refresh} = useDataEvents({
    dataEventsEmitter,
    dataEventName,
    dataEventsActions,
    row,
    onChange: () => {
      if (dataFetcherFactory) resetTo(dataFetcherFactory());
    },
    onRefresh: drawAgain,
  });
  useChangeEffect(refresh, [extraData]);

  // Drawing

  const hasData = state === DataFetcherState.HasData;
  // While the same content is read again, the old tiles stay.
  const [last, setLast] = useState({of: dataFetcherFactory, entries: visible});
  if (hasData && last.entries !== visible) setLast({of: dataFetcherFactory, entries: visible});
  const standIns = last.of === dataFetcherFactory && last.entries.length > 0 ? last.entries : emptyEntries;
  const entries: readonly Entry<Item>[] = hasData ? visible : standIns;
  const insetLeft = insets?.left ?? 0;
  const insetRight = insets?.right ?? 0;
  const contentLength = entries.length * itemLength + insetLeft + insetRight;
  const {getItemLayout, initialNumToRender: numberOfAll} = useFlatlistRTLOffsetFix({
    items: entries,
    itemLength,
    contentLength,
  });
  const freeWidth = listSize.width - entries.length * itemWidth - insetLeft;
  const contentStyle =
    isRtl && isAndroid && !vertical && freeWidth > 0
      ? {paddingStart: insetLeft, paddingEnd: freeWidth}
      : {
          paddingStart: insetLeft,
          paddingEnd: insetRight,
          ...(vertical ? {maxWidth: screenWidth} : {width: contentLength}),
        };

  /**
   * In a browser the list itself misses its end where offsets count below zero, and after a quick finger: it looks before
   * it has drawn its last tiles, and not again.
   */
  const watchEnd = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>): void => {
    const {contentOffset, contentSize, layoutMeasurement} = nativeEvent;
    const left = contentSize.width - layoutMeasurement.width - Math.abs(contentOffset.x);
    if (left < 2 * layoutMeasurement.width) void fetchPage();
  };

  const onTileFocus: TileProps<Item>['onFocus'] = useFunction(event => {
    if (event && 'index' in event) setActionsInReach(Number(event.index) >= (threshold ?? 0));
  });
  const renderItem = useFunction(
    ({item: {data, originalIndex}, index}: {item: Entry<Item>; index: number}) => (
      <View style={{width: vertical ? undefined : itemWidth, height: itemHeight}}>
        {data === undefined
          ? loadingPlaceholderComponent?.()
          : createTile({
              data,
              index,
              row,
              onMount:
                onFirstTileMount && row === 0 && index === 0 ? () => onFirstTileMount(data) : undefined,
              onFocus: onTileFocus,
              wrapAroundActive: returnFalse,
              onVisibilityChangeRequest: isVisible => {
                if (!isVisible)
                  setHiddenIndexes(hidden =>
                    hidden.includes(originalIndex) ? hidden : [...hidden, originalIndex],
                  );
              },
            })}
      </View>
    ),
  );

  const testID =
    useTestID({testID: givenTestID}, 'Swimlane') ??
    `swimlane_${title === undefined ? row : StringUtils.humanCaseToSnakeCase(title)}`;
  if (state === DataFetcherState.NoData) return null;

  const areActionsShown =
    showHeaderActions && hasActionsInReach && Boolean(header) && headerActions.length > 0;
  return (
    <View
      testID={testID}
      onLayout={onLayout}
      style={[
        styles.container,
        {height: swimlaneHeight, paddingTop: insets?.top, paddingBottom: insets?.bottom},
        style,
      ]}
    >
      <View style={styles.row}>
        {typeof header === 'function'
          ? header(row)
          : header !== undefined && (
              <View style={[styles.header, {marginStart: insetLeft}]}>
                {headerIcon && (
                  <View style={styles.icon}>
                    <Icon type={headerIcon} size={icon.xxsmall} />
                  </View>
                )}
                <ZelvoText textType={TextType.SwimlaneTitle} numberOfLines={1} style={styles.title}>
                  {title ?? header}
                </ZelvoText>
              </View>
            )}
        {areActionsShown && (
          <View style={styles.actions}>
            <Separator style={styles.separator} />
            {headerActions.map((action, index) => (
              <View key={action.name} style={styles.action}>
                {createHeaderTile({
                  data: action,
                  index,
                  row,
                  onFocus: onTileFocus,
                  wrapAroundActive: returnFalse,
                })}
              </View>
            ))}
          </View>
        )}
      </View>
      <ZelvoFlatList
        // Android keeps the place of a list whose items are replaced.
        key={isAndroid ? `SwimlanePiccolo-${hasData ? 'data' : 'placeholdersData'}` : undefined}
        horizontal={!vertical}
        data={entries}
        extraData={drawing}
        renderItem={renderItem}
        keyExtractor={getKey}
        getItemLayout={getItemLayout}
        initialNumToRender={numberOfAll ?? initialNumToRender}
        windowSize={2}
        scrollEnabled={hasData}
        focusable={false}
        automaticallyAdjustContentInsets={false}
        showsHorizontalScrollIndicator={false}
        showsVerticalScrollIndicator={false}
        style={contained}
        contentContainerStyle={contentStyle}
        onLayout={onListLayout}
        onEndReached={hasData ? fetchPage : undefined}
        onScroll={hasData && isWeb && !vertical && !fetched?.isFinished ? watchEnd : undefined}
      />
    </View>
  );
};
SwimlanePiccolo.displayName = 'SwimlanePiccolo';
