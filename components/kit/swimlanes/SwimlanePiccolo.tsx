/*
 * Draws one row of tiles in a flat list that a finger scrolls, sideways unless vertical is set.
 * Items come from useFetchedItems; until its state is HasData the list gets placeholder entries,
 * and with NoData nothing is drawn. Further pages are asked for in three ways: by the list's own
 * end event, by a scroll watcher in the browser, and by an effect for rows too short to scroll.
 * Tiles answer through callbacks: a focus event decides whether the header actions are in reach,
 * and a visibility request hides an item.
 */
import {useState} from 'react';
import {View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native';
import {DataFetcherState, useFetchedItems, useHeaderActions, type HeaderAction} from '@/components/kit/data';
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
  useRtl,
  useScreenInfo,
  useTestID,
  useViewSize,
} from '@/foundation/hooks';
import {isAndroid, isPhone, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {requiresSwimlaneDynamicTitle} from '@/mw/cms/model/CMSFilter';
import {mw} from '@/mw/mw';
import {defaultHeaderActionsVisibilityThreshold} from './defaultHeaderActionsVisibilityThreshold';
import {swimlaneHeaderHeight} from './swimlaneHeaderHeight';
import type {SwimlaneProps} from './SwimlaneProps';
import type {CreateTile, TileProps} from './tiles';

const {icon, margins} = dimensions;
const placeholdersCount = 10;
/**
 * A fallback for when useFlatlistRTLOffsetFix gives no number of its own.
 */
const initialNumToRender = isPhone ? 2 : 4;

/**
 * The icon's top margin is half of what the header height leaves after the icon and the xsmall
 * margin, so the icon is centred in the part above that margin.
 */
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

/**
 * Called as a plain function inside the loop over the header actions, not mounted as a component.
 * It therefore reads its styles with getStyles(): a hook here would run a different number of
 * times whenever the number of actions changes.
 */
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

/** While it loads: the list itself stays where it is. */
const held = isWeb && {overflow: 'hidden' as const, overflowX: 'hidden', overflowY: 'hidden'};

interface Entry<Item> {
  /** Absent while the row is loading. */
  data?: Item;
  /**
   * Serves as the list key and as the argument of hideItem, so it has to stay with its item when
   * an earlier one is hidden: without item 1, the keys are 0 and 2, not 0 and 1.
   */
  originalIndex: number;
}

/** A tile must not take over what another one, now hidden, has noted in its place. */
const getKey = ({originalIndex}: {originalIndex: number}): string => String(originalIndex);

/**
 * Made once for the module, so that the list gets the same array on each render while it loads.
 */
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

  // Stays undefined unless the filter calls for a dynamic title; the header prop is shown in that
  // case.
  const [title, setTitle] = useState<string | undefined>(undefined);
  // Without a threshold the actions are in reach from the start; with one they wait for a tile to
  // report its focus.
  const [hasActionsInReach, setActionsInReach] = useState(threshold === undefined);
  // Goes to the list as extraData: a refresh counts it up, which makes the list draw its cells
  // again even if nothing else it is given has changed.
  const {id: drawing, increment: drawAgain} = useIntId();
  const {items, state, action, isFinished, fetchNextPage, hideItem, refresh} = useFetchedItems({
    dataFetcherFactory,
    tag: `Swimlane #${row}`,
    row,
    dataEventsEmitter,
    dataEventName,
    dataEventsActions,
    onRefresh: drawAgain,
    onOvertaken: () =>
      Log.info(
        'SwimlanePiccolo',
        `Swimlane ${row} "${title}" data source changed while refreshing data - ignoring results`,
      ),
    // The catalogue is asked once the data is there, and a falsy answer becomes undefined so that
    // the plain header shows again. The caller's callback is told of each state, with the row
    // number added.
    onDataFetcherStateChanged: next => {
      if (next === DataFetcherState.HasData && filter && requiresSwimlaneDynamicTitle(filter))
        setTitle(mw.catalog.getSwimlaneDynamicTitle(filter) || undefined);
      onDataFetcherStateChanged?.(next, row);
    },
  });
  // A new extraData from the caller fetches the content again instead of just redrawing what is
  // there.
  useChangeEffect(refresh, [extraData]);
  const headerActions = useHeaderActions(staticHeaderActions, action);

  const [listSize, onListLayout] = useViewSize();
  const itemLength = vertical ? itemHeight : itemWidth;
  // Measured along the direction of scrolling and without the insets: 4 tiles of 300 take 1200, so
  // a list 1280 wide has room and a fifth tile (1500) ends that.
  const hasRoom = items.length * itemLength <= (vertical ? listSize.height : listSize.width);
  // The dependency on items is what repeats the check after each page. With hasRoom alone, a short
  // page that leaves it true would not start the next fetch.
  useChangeEffect(() => {
    // A list that cannot be scrolled never comes to its end.
    if (hasRoom) void fetchNextPage();
  }, [items, hasRoom]);

  // Drawing

  const hasData = state === DataFetcherState.HasData;
  const entries: readonly Entry<Item>[] = hasData ? items : emptyEntries;
  const insetLeft = insets?.left ?? 0;
  const insetRight = insets?.right ?? 0;
  // Ten placeholders of 200 with insets of 20 on both sides make 2040.
  const contentLength = entries.length * itemLength + insetLeft + insetRight;
  const {getItemLayout, initialNumToRender: numberOfAll} = useFlatlistRTLOffsetFix({
    items: entries,
    itemLength,
    contentLength,
  });
  // What a short row leaves empty: a list of 1000 with 3 tiles of 200 and a left inset of 20 has
  // 380 over. The right inset is not taken off, because this space replaces it as the end padding.
  const freeWidth = listSize.width - entries.length * itemWidth - insetLeft;
  // A short right-to-left row on Android is padded to the full width of the list (20 + 600 + 380 =
  // 1000). Other horizontal rows get their content length as a fixed width, paddings included.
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
    // The distance still hidden beyond the visible part, whatever the sign of the offset: content
    // of 3000, a view of 400 and an offset of -2000 leave 600, which is under two views (800), so
    // the next page is fetched.
    const left = contentSize.width - layoutMeasurement.width - Math.abs(contentOffset.x);
    if (left < 2 * layoutMeasurement.width) void fetchNextPage();
  };

  // With a threshold of 2, focus on tile 1 puts the actions out of reach and focus on tile 2
  // brings them back. An event without an index changes nothing. The header tiles are given this
  // handler too.
  const onTileFocus: TileProps<Item>['onFocus'] = useFunction(event => {
    if (event && 'index' in event) setActionsInReach(Number(event.index) >= (threshold ?? 0));
  });
  // The wrapper gives tiles and placeholders the same fixed slot, which must agree with the
  // itemLength that getItemLayout was built from. The first mount is reported for the first tile
  // of row 0 alone.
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
              // Hiding goes by the original index, since the position in the list shifts: once
              // item 1 is gone, position 1 holds item 2. A request to become visible is ignored.
              onVisibilityChangeRequest: isVisible => {
                if (!isVisible) hideItem(originalIndex);
              },
            })}
      </View>
    ),
  );

  const testID =
    useTestID({testID: givenTestID}, 'Swimlane') ??
    `swimlane_${title === undefined ? row : StringUtils.humanCaseToSnakeCase(title)}`;
  // Has to stay below all hooks, because leaving earlier would change how many of them run between
  // renders.
  if (state === DataFetcherState.NoData) return null;

  // Boolean() keeps an empty header string from becoming the value of the whole condition; React
  // Native does not accept a bare string inside a View.
  const areActionsShown =
    showHeaderActions && hasActionsInReach && Boolean(header) && headerActions.length > 0;
  // Both ways of fetching by scrolling are switched off while placeholders are shown, so reaching
  // the end of those asks for nothing. The browser's watcher is also dropped once the source is
  // finished and for vertical rows.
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
        // In a browser this would forbid the finger to move the page, too.
        scrollEnabled={hasData || isWeb}
        focusable={false}
        automaticallyAdjustContentInsets={false}
        showsHorizontalScrollIndicator={false}
        showsVerticalScrollIndicator={false}
        style={[contained, !hasData && held]}
        contentContainerStyle={contentStyle}
        onLayout={onListLayout}
        onEndReached={hasData ? fetchNextPage : undefined}
        onScroll={hasData && isWeb && !vertical && !isFinished ? watchEnd : undefined}
      />
    </View>
  );
};
SwimlanePiccolo.displayName = 'SwimlanePiccolo';
