/*
 * Stacks rows of tiles and passes the keys of the remote control from the vertical stack to the
 * row they are meant for. The stack decides which row has the focus and calls back with its index;
 * the handle that the row left in a shared map then does the work. In the other direction, the
 * rows report focus, hover and loading to the stack. The data of each row come from the factory in
 * its setup, wrapped once so that the visibility limits apply.
 */
import type {ComponentProps} from 'react';
import {createDataFetcherFactoryFromIterator, hasPlace, type DataFetcherFactory} from '@/components/kit/data';
import {createLimitedAsyncIterator, type VisibilityLimit} from '@/components/kit/data/VisibilityLimit';
import {AnimatedVerticalStack} from '@/components/kit/lists/verticalStack/AnimatedVerticalStack';
import {
  AnimatedSwimlane,
  swimlaneHeaderHeight,
  type AnimatedSwimlaneHandle,
  type AnimatedSwimlaneProps,
  type Insets,
} from '@/components/kit/swimlanes';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {useComparedMemo, useLazyValue} from '@/foundation/hooks';

type RowProps<Item> = AnimatedSwimlaneProps<Item>;

/**
 * Whatever a row needs beyond the shared props. The size of its tiles and the source of its data
 * must be given.
 */
type SwimlaneSetup<Item> = Partial<RowProps<Item>> &
  Pick<RowProps<Item>, 'itemWidth' | 'itemHeight'> & {dataFetcherFactory: DataFetcherFactory<Item>};

interface AnimatedSwimlaneStackBaseProps<Item>
  extends
    Pick<
      RowProps<Item>,
      'createTile' | 'renderFocusedTileFrame' | 'createHeaderTile' | 'onFirstTileMount' | 'onHeaderTileFocus'
    >,
    Pick<
      ComponentProps<typeof AnimatedVerticalStack>,
      'topInset' | 'onReady' | 'onBack' | 'verticalScrollEnabled' | 'getScrollOffset' | 'focusOnAppear'
    > {
  /** With another list the rows start anew. */
  swimlaneComponents: readonly {title: string}[];
  /**
   * Called whenever a row is drawn, so it should return the same dataFetcherFactory for a row as
   * long as its data are the same: another one makes the row fetch anew.
   */
  setupSwimlane: (row: number) => SwimlaneSetup<Item>;
  /** This and the insets only size the rows. */
  swimlaneItemHeight: number;
  swimlaneInsets?: Insets | undefined;
  /** A rule is asked with the index of the row. */
  visibilityLimits?: readonly VisibilityLimit<number>[] | undefined;
  fixedFocusPosition?: boolean | undefined;
  onTileFocus?: ((index: number, row: number, item: Item | undefined) => void) | undefined;
}

/** Rows of tiles one under the other, driven by the remote control. */
export function AnimatedSwimlaneStackBase<Item>({
  swimlaneComponents,
  setupSwimlane,
  swimlaneItemHeight,
  swimlaneInsets,
  visibilityLimits,
  fixedFocusPosition,
  createTile,
  createHeaderTile,
  renderFocusedTileFrame,
  onFirstTileMount,
  onTileFocus,
  onHeaderTileFocus,
  ...stack
}: AnimatedSwimlaneStackBaseProps<Item>) {
  // One map for the life of the component, filled by the refs of the rows. A row that is gone
  // leaves null behind, hence the optional calls below.
  const swimlanes = useLazyValue(() => new Map<number, AnimatedSwimlaneHandle | null>());
  // The rows and the cache of factories are made together, so a new list also forgets the old
  // factories, which were kept by index and could belong to another row. The index in the id keeps
  // two rows with the same title apart: swimlane_0_Drama and swimlane_1_Drama.
  const {rows, factories} = useComparedMemo(() => {
    // A side that the caller leaves out keeps its default.
    const {top, bottom} = {...defaultSwimlaneInsets, ...swimlaneInsets};
    const initialHeight = swimlaneHeaderHeight + swimlaneItemHeight + top + bottom;
    return {
      rows: swimlaneComponents.map(({title}, index) => ({id: `swimlane_${index}_${title}`, initialHeight})),
      factories: new Map<number, Record<'given' | 'limited', DataFetcherFactory<Item>>>(),
    };
  }, [swimlaneComponents]);

  /** The same factory at every draw: by it a row finds what it has fetched. */
  const limit = (index: number, given: DataFetcherFactory<Item>) => {
    const known = factories.get(index);
    // The known wrapper is good only for the factory it was made from. When the setup gives
    // another one, the row gets a new wrapper and the old entry is replaced.
    if (known?.given === given) return known.limited;
    // The given factory is called here, once per wrapper, and the limits are asked with the index
    // of this row.
    const limited = createDataFetcherFactoryFromIterator(
      createLimitedAsyncIterator(given(), visibilityLimits, index),
    );
    factories.set(index, {given, limited});
    return limited;
  };

  // Up and down go to the row first, and the stack is told to stay when the row has used the key
  // itself. A row without a handle uses none, so it does not hold the focus back.
  return (
    <AnimatedVerticalStack
      {...stack}
      rows={rows}
      onPressOK={row => swimlanes.get(row)?.onPress()}
      onNavigateLeft={row => swimlanes.get(row)?.scrollLeft()}
      onNavigateRight={row => swimlanes.get(row)?.scrollRight()}
      onNavigateUp={row => ({shouldStay: swimlanes.get(row)?.navigateUp() ?? false})}
      onNavigateDown={row => ({shouldStay: swimlanes.get(row)?.navigateDown() ?? false})}
      renderRow={({index, layout, focused, onLoaded, onHover, onElementFocus}) => {
        // These two are taken out because the row gets wrapped versions of them. The rest of the
        // setup is spread last and so wins over the shared props of the same name.
        const {dataFetcherFactory, onDataFetcherStateChanged, ...setup} = setupSwimlane(index);
        return (
          <AnimatedSwimlane<Item>
            {...{focused, createTile, createHeaderTile, renderFocusedTileFrame, onFirstTileMount}}
            ref={handle => void swimlanes.set(index, handle)}
            row={index}
            style={layout}
            fixedFocus={fixedFocusPosition}
            dataFetcherFactory={limit(index, dataFetcherFactory)}
            onHoverChange={onHover}
            onTileFocus={(tile, row, item, areActionsShown) => {
              // The screen hears of the focus before the stack does. While the actions of a tile
              // are shown the stack gets false as its second argument; a header tile passes true.
              onTileFocus?.(tile, row, item);
              onElementFocus(tile, !areActionsShown);
            }}
            onHeaderTileFocus={(tile, row, action) => {
              onHeaderTileFocus?.(tile, row, action);
              onElementFocus(tile, true);
            }}
            onSwimlaneEmpty={() => onLoaded(true)}
            onDataFetcherStateChanged={(state, row) => {
              // A row reports to the stack in two ways: false here, once its state has a place,
              // and true when it turns out to be empty.
              if (hasPlace(state)) onLoaded(false);
              onDataFetcherStateChanged?.(state, row);
            }}
            {...setup}
          />
        );
      }}
    />
  );
}
