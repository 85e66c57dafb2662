/*
 * Draws a list whose entries stand at computed places and moves a single focus through it by keys,
 * arrows, hover and the handle given to the ref. Fetched items become entries of one shared
 * ListLayout, which knows their places and which of them can have the focus; the scroll position
 * then slides the content as a whole. A step goes through scrollBy to focusIndex, which notes the
 * wanted index, asks for its page, settles the focus and scrolls. While a page is loading the
 * wanted index runs ahead of the focused one, and a later call outdates an earlier one. When items
 * arrive the layout takes them in first, and only then can the focus be repaired.
 */
import {Fragment, useImperativeHandle, useRef, useState} from 'react';
import {View} from 'react-native';
import {TransitionView} from '@/components/kit/animation/TransitionView';
import {DataFetcherState, usePagedDataSource} from '@/components/kit/data';
import {reverseHorizontalDirection} from '@/components/kit/fonts';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {calculateWrapAroundIndex, FocusPrison, NavArrow, useOwnKeys} from '@/components/kit/swimlanes';
import type {NormalizedScrollEvent} from '@/foundation/core/functions';
import {
  useChangeEffect,
  useDelayedFocus,
  useEffectOnce,
  useFunction,
  useLazyEffect,
  useLazyValue,
  useRtl,
  useSafeAwait,
  useScrollHandler,
  useSynchronizedState,
  useThrottle,
  useViewSize,
} from '@/foundation/hooks';
import {
  defaultNavigationKeyState,
  KeyState,
  NativeActions,
  type NativeActionPayload,
} from '@/foundation/nativeActions';
import {isATV, isDesktopBrowser, isSTBBrowser, isTVOS} from '@/foundation/platform';
import {
  Direction,
  isHorizontal,
  scrollAnimationDuration,
  supportedDirections,
  WEB_ARROW_CONTAINER_HEIGHT,
  WEB_ARROW_CONTAINER_WIDTH,
} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {lastOf} from '@/foundation/utils';
import {FiniteListItemComponent} from './FiniteListItemComponent';
import type {FiniteListHandle, FiniteListProps, FocusIndex, NavigationArrow} from './FiniteListProps';
import {ListLayout, type ListEntry} from './ListLayout';
import {ListMode, PerpendicularNavigationDirection, ScrollAnimationType, ScrollMode} from './listModes';
import {useListPosition} from './useListPosition';
import {useSelectedItem} from './useSelectedItem';

/**
 * Least time between two steps by key, in milliseconds; clicks on arrows and calls through the
 * handle go to scrollBy directly and are not held back.
 */
const moveInterval = isATV ? 250 : 0;
/** Without the animation library: the choice of a profile, which every start shows, is such a list. */
const glideDurations = {
  [ScrollAnimationType.Spring]: 200,
  [ScrollAnimationType.Timing]: scrollAnimationDuration,
};

/**
 * The content clips what slides out of it, while the list around it does not, so the arrows, which
 * are siblings of the content, stay outside the clipping.
 */
const stylesUpdater = new StylesUpdater(({swimlane}) =>
  createStyles({
    list: {width: '100%', height: '100%', overflow: 'visible'},
    content: {position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, overflow: 'hidden'},
    arrowColor: swimlane.navArrow.background,
  }),
);

/** A list whose items may differ in size; the remote control moves its own focus and with it the content. */
export const FiniteListGrosso = <Item,>({
  ref,
  horizontal = false,
  hiddenIndexes,
  dataSourceId = 0,
  itemsPerPage = 10,
  getItemLayout,
  renderItem,
  renderPlaceholder,
  isItemFocusable = () => true,
  isItemSeparator,
  isItemSelected,
  fixedFocusPosition = 0,
  scrollMode = ScrollMode.Fixed,
  scrollAnimationType = ScrollAnimationType.Spring,
  listMode = ListMode.Default,
  wrapAround = true,
  showNavigationArrows = isDesktopBrowser && !isSTBBrowser,
  navigationArrowsInsets,
  renderNavigationArrow,
  onPress,
  onFocusChange,
  onPerpendicularNavigation,
  onDataAvailable,
  onDataFetcherStateChanged,
  debugName,
  style,
  focusOnAppear,
  focusPriority,
  ...data
}: FiniteListProps<Item>) => {
  const styles = useStyles(stylesUpdater);
  const isRtl = useRtl();
  const safeAwait = useSafeAwait();
  // Right stays forward in a right-to-left layout too: handleKey mirrors the key and the drawing
  // mirrors the shift, so indexes and steps need no case of their own.
  const [forward, backward] = horizontal ? [Direction.Right, Direction.Left] : [Direction.Down, Direction.Up];

  // Two pages of placeholders follow the items at hand, 20 with the default page size; without
  // renderPlaceholder there are none, and focusIndex has to wait for pages instead.
  const getLayoutOptions = useFunction(() => ({
    horizontal,
    getItemLayout,
    isItemFocusable,
    placeholdersCount: renderPlaceholder ? 2 * itemsPerPage : 0,
  }));
  // One mutable object for the life of the component. Changing it draws nothing by itself; the new
  // places show with the next render.
  const layout = useLazyValue(() => new ListLayout<Item>(getLayoutOptions));

  // -1 means that nothing has the focus. Code that runs right after settleOn reads
  // getFocusedIndex, since focusedIndex still holds the value of the last render.
  const [{state: focusedIndex, getStateSync: getFocusedIndex}, setFocusedIndex] = useSynchronizedState(-1);
  const [viewSize, onLayout] = useViewSize();
  const viewLength = horizontal ? viewSize.width : viewSize.height;
  const {position, isAnimated, scrollToIndex, scrollByDistance, isBeyondEnd} = useListPosition({
    layout,
    viewLength,
    scrollMode,
    fixedFocusPosition,
  });

  const [{state: hasFocus, getStateSync: getHasFocus}, setHasFocus] = useSynchronizedState(false);
  const {obtainedFocus} = useDelayedFocus(hasFocus, {shouldDelay: isTVOS});
  const [isHovered, setHovered] = useState(false);
  const isActive = obtainedFocus || isHovered;

  // Data

  const isDataTold = useRef(false);
  const {
    itemsData,
    updatePageForItemIndex,
    findItemIndex,
    fetchAndFindItemIndex,
    initializeItemsData,
    isLastPageFetched,
    getFirstPagePromise,
    isDataSourceFinished,
    getLastRenderIndex,
  } = usePagedDataSource<Item, ListEntry<Item>>({
    ...data,
    dataSourceCacheTag: `FiniteList #${dataSourceId}`,
    dataSourceId,
    itemsPerPage,
    hiddenIndexes,
    mapItem: (item, originalIndex, renderIndex) => layout.makeEntry(item, originalIndex, renderIndex),
    createInitialItemsData: renderPlaceholder && (() => layout.reset()),
    // The position is read before the layout takes in the entries, because adding them measures
    // everything anew. On the desktop the list goes back to the focused item only if that item has
    // moved; otherwise each arriving page would undo what the wheel has scrolled.
    processItemsData: entries => {
      const getFocusedPosition = () => layout.get(getFocusedIndex())?.mainAxisPosition;
      const before = getFocusedPosition();
      layout.add(entries, isLastPageFetched() ? getLastRenderIndex() : undefined);
      if (!isDesktopBrowser || getFocusedPosition() !== before) keepFocus();
    },
    // A new first page means new data: onDataAvailable may report once more, and old entries must
    // go. With placeholders createInitialItemsData does that reset.
    onDataFetcherStateChanged: (state, id) => {
      if (state === DataFetcherState.FetchingFirstPage) {
        isDataTold.current = false;
        if (!renderPlaceholder) layout.reset();
      }
      onDataFetcherStateChanged?.(state, id);
    },
  });
  const entries = layout.getDrawn(itemsData);
  const focusedEntry = layout.get(focusedIndex);
  const getFocusedItem = () => layout.get(getFocusedIndex())?.data;

  // Moving

  const wrap = (index: number): number => {
    // Until the last item is known an index past the end stays as it is, so that it can lead to a
    // page still to be fetched. Afterwards the number of items is the last index plus one, 10 for
    // indexes 0 to 9.
    if (!wrapAround) return index;
    if (isDataSourceFinished() && getLastRenderIndex() >= 0)
      return calculateWrapAroundIndex(getLastRenderIndex() + 1, index);
    return index;
  };

  /** Where the focus is or will be once the items there have come: the next step counts from here. */
  const wantedIndex = useRef(-1);
  // Sets both indexes together, so that the next step counts from where the focus is. Hovering
  // calls this directly and so moves the focus without scrolling.
  const settleOn = useFunction((index: number): void => {
    wantedIndex.current = index;
    setFocusedIndex(index);
  });
  /** Past the end of the list this may lead to a far item, whose page has to come first. */
  const settleNear = (from: number): void => {
    // Looks forward first, then back from the end. If neither finds anything the focus becomes -1.
    const next = layout.findFocusable(from, 1, wrap);
    settleOn(next >= 0 ? next : layout.findFocusable(layout.lastIndex, -1, wrap));
    void updatePageForItemIndex(getFocusedIndex());
  };
  const focusIndex: FocusIndex = async (index, {animated = true, force = false} = {}) => {
    // A wanted index is refused the second time, even while its page is loading, unless force is
    // set.
    if (!layout.canFocus(index) || (index === wantedIndex.current && !force)) return;
    // Noted before the wait, so that quick steps add up: from 4 the first press wants 5 and the
    // second 6. When the first call wakes up it finds 6 instead of 5 and gives up.
    wantedIndex.current = index;
    const page = updatePageForItemIndex(index, force);
    if (!renderPlaceholder) {
      await safeAwait(page);
      if (wantedIndex.current !== index) return;
    }
    // The page may have shown that the index is a separator or lies beyond the end, so the
    // question is asked again. Scrolling then follows the index that was really taken.
    if (layout.canFocus(index)) settleOn(index);
    else settleNear(index);
    scrollToIndex(getFocusedIndex(), animated);
  };

  /** What has come may have moved the focused item, or shown that there is none. */
  const keepFocus = (): void => {
    // With nothing focused but something wanted, a focusIndex call is still waiting and will
    // settle the focus itself.
    const focused = getFocusedIndex();
    if (focused < 0 && wantedIndex.current >= 0) return;
    if (!layout.canFocus(focused)) settleNear(Math.max(0, focused));
    scrollToIndex(getFocusedIndex(), false);
  };

  /** Counts what the viewer does, so that nothing that comes late takes the focus from there. */
  const movesCount = useRef(0);
  // Counts from the wanted index and passes over what cannot have the focus: from 0 with a label
  // at 1, a step of 1 lands on 2. At the end of a complete list that does not wrap the search
  // gives -1, which focusIndex refuses.
  const scrollBy = useFunction((step: number): void => {
    movesCount.current += 1;
    const next = wrap(wantedIndex.current + step);
    void focusIndex(layout.canFocus(next) ? next : layout.findFocusable(next, step, wrap));
  });
  const getForward = useFunction(() => forward);
  // Unlike scrollBy this does not look for a neighbour: an index known to be unfocusable leaves
  // the focus where it is.
  const goTo = useFunction((index: number) => {
    movesCount.current += 1;
    void focusIndex(wrap(index));
  });
  // Made once, so it reaches the current direction through getForward instead of keeping the one
  // from the first render.
  const handle = useLazyValue<FiniteListHandle>(() => ({
    scrollBy,
    scrollInDirection: direction => scrollBy(direction === getForward() ? 1 : -1),
    scrollToIndex: goTo,
  }));
  useImperativeHandle(ref, () => handle, [handle]);

  // An empty layout finds -1, which becomes 0. That index counts as focusable as long as the end
  // is unknown, so the focus can wait for the first page and move on if a label stands there.
  useEffectOnce(() => void focusIndex(Math.max(0, layout.findFocusable(0, 1, wrap)), {animated: false}));
  const selectedIndex = useSelectedItem({
    isItemSelected,
    hiddenIndexes,
    getFocusedIndex,
    focusIndex,
    findItemIndex,
    fetchAndFindItemIndex,
    initializeItemsData,
    getFirstPagePromise,
    getFocusedItem,
    getMovesCount: () => movesCount.current,
    canFocus: index => layout.canFocus(index),
  });

  // Keys and wheel

  const moveByKey = useThrottle(scrollBy, moveInterval);
  // On a placeholder, or with nothing focused, there is no item and all keys are ignored.
  const handleKey = ({action, keyState}: NativeActionPayload): void => {
    const item = getFocusedItem();
    if (item === undefined) return;
    if (action === NativeActions.Ok) {
      if (keyState === KeyState.KeyUp) onPress?.(item);
      return;
    }
    // Actions and directions are separate enums that are matched by their numbers.
    const pressed = supportedDirections.find(direction => Number(direction) === Number(action));
    if (pressed === undefined || (keyState !== undefined && keyState !== defaultNavigationKeyState)) return;
    const direction = isRtl ? reverseHorizontalDirection(pressed) : pressed;
    // The direction is already mirrored here: in a vertical right-to-left list the right key
    // arrives as Left and is reported as Start.
    if (isHorizontal(direction) === horizontal) moveByKey(direction === forward ? 1 : -1);
    else
      onPerpendicularNavigation?.(
        item,
        direction === Direction.Up || direction === Direction.Left
          ? PerpendicularNavigationDirection.Start
          : PerpendicularNavigationDirection.End,
      );
  };
  // The rendered obtainedFocus may come late, so the current state is asked as well.
  useOwnKeys(handleKey, () => isHovered || (obtainedFocus && getHasFocus()));

  const onWheel = useFunction(async ({event, deltaX, deltaY}: NormalizedScrollEvent): Promise<void> => {
    if (!isActive || event.shiftKey || deltaY === 0 || Math.abs(deltaY) < Math.abs(deltaX)) return;
    movesCount.current += 1;
    // How far along the content the view will reach. With a length of 1000, position -600, deltaY
    // 100 and no fixed offset that is 1700; of items 200 long, index 7 is the last to end before
    // it, and its page is requested.
    const end = viewLength - position + deltaY - fixedFocusPosition;
    const last = lastOf(entries.filter(entry => entry.mainAxisPosition + layout.getExtent(entry) <= end));
    const page = updatePageForItemIndex(last?.renderIndex ?? 0);
    if (!renderPlaceholder) await safeAwait(page);
    scrollByDistance(-deltaY);
  });
  useScrollHandler(onWheel);

  // Reports and reactions

  const focusedItem = focusedEntry?.data;
  // The item is a dependency besides its index, so a placeholder that turns into an item under the
  // focus is reported too.
  useLazyEffect(() => {
    if (isActive && focusedItem !== undefined) onFocusChange?.(focusedItem, focusedIndex);
  }, [isActive, focusedIndex, focusedItem]);

  // Placeholders count as separators, so the report waits for a real item and is then given once
  // until a first page is fetched again.
  useLazyEffect(() => {
    const isSeparator = ({data: item, focusable}: ListEntry<Item>) =>
      item === undefined || (isItemSeparator ? isItemSeparator(item) : !focusable);
    const first = itemsData.find(entry => !isSeparator(entry))?.data;
    if (first === undefined || isDataTold.current) return;
    isDataTold.current = true;
    onDataAvailable?.(first);
  }, [itemsData]);

  // A list that has become shorter may leave the desktop view past its end, where keepFocus need
  // not have run.
  useChangeEffect(() => {
    if (isDesktopBrowser && isDataSourceFinished() && isBeyondEnd())
      scrollToIndex(layout.lastFocusable, true);
  }, [itemsData]);
  // Page mode needs the real length: a target worked out at length 0 is 0. A getItemLayout with a
  // new identity also brings the view back to the focus, so callers should keep it stable.
  useChangeEffect(() => scrollToIndex(getFocusedIndex(), false), [getItemLayout, viewLength]);

  // Drawing

  const across = horizontal ? [Direction.Up, Direction.Down] : [Direction.Left, Direction.Right];
  // The sides across the list are open at any time, its two ends only while it is active and the
  // focus stands at that end or on no entry.
  const exitEdges = [
    ...across,
    ...(isActive && (!focusedEntry || focusedIndex === layout.firstFocusable) ? [backward] : []),
    ...(isActive && (!focusedEntry || focusedIndex === layout.lastFocusable) ? [forward] : []),
  ];

  // From content to view: an entry at 600 with position -600 and a fixed offset of 100 starts at
  // 100.
  const getPlaceInView = (entry: ListEntry<Item>) => {
    const start = entry.mainAxisPosition + position + fixedFocusPosition;
    return {start, end: start + layout.getExtent(entry)};
  };
  const [firstEntry, lastEntry] = [entries[0], entries.at(-1)];
  const canScroll = (direction: Direction): boolean => {
    if (!firstEntry || !lastEntry || firstEntry === lastEntry) return false;
    if (listMode === ListMode.Carousel) return true;
    return direction === backward
      ? getPlaceInView(firstEntry).start < 0
      : getPlaceInView(lastEntry).end > viewLength;
  };
  const renderArrow =
    renderNavigationArrow ??
    (({direction, onPress: press, insets, maxItemDimensions}: NavigationArrow) => (
      <NavArrow
        {...{direction, insets}}
        width={horizontal ? WEB_ARROW_CONTAINER_WIDTH : maxItemDimensions.width}
        height={horizontal ? maxItemDimensions.height : WEB_ARROW_CONTAINER_HEIGHT}
        backgroundColor={styles.arrowColor}
        opacity={dimensions.opacity.xxhigh}
        onPress={press}
      />
    ));
  // Entries are placed from the start edge, which is on the right in a right-to-left layout, so
  // the sideways shift changes its sign.
  const shift = position + fixedFocusPosition;
  const hoverProps = {onMouseEnter: () => setHovered(true), onMouseLeave: () => setHovered(false)};
  const pressItem = useFunction((item: Item) => onPress?.(item));

  return (
    <FocusPrison
      {...{debugName, focusOnAppear, focusPriority, exitEdges, onLayout}}
      style={[styles.list, style]}
      focusPrisonStateChanged={setHasFocus}
    >
      <View style={styles.content} {...(isDesktopBrowser && hoverProps)}>
        <TransitionView
          style={layout.contentSize}
          duration={isAnimated ? glideDurations[scrollAnimationType] : 0}
          {...(horizontal ? {translateX: isRtl ? -shift : shift} : {translateY: shift})}
        >
          {entries.map(entry => {
            const {start, end} = getPlaceInView(entry);
            // Items are keyed by their place among all fetched ones, so hiding others does not
            // remount them.
            return (
              <FiniteListItemComponent
                key={entry.data === undefined ? `placeholder-${entry.renderIndex}` : entry.index}
                {...{entry, horizontal, renderItem, renderPlaceholder}}
                focused={isActive && entry.renderIndex === focusedIndex}
                selected={entry.renderIndex === selectedIndex}
                nearViewPort={end >= 0 && start <= viewLength}
                onPress={pressItem}
                onHover={settleOn}
              />
            );
          })}
        </TransitionView>
      </View>
      {showNavigationArrows &&
        [backward, forward].filter(canScroll).map(direction => (
          <Fragment key={direction}>
            {renderArrow({
              direction,
              onPress: () => scrollBy(direction === forward ? 1 : -1),
              insets: navigationArrowsInsets,
              maxItemDimensions: layout.maxItemSize,
              horizontal,
            })}
          </Fragment>
        ))}
    </FocusPrison>
  );
};
FiniteListGrosso.displayName = 'FiniteListGrosso';
