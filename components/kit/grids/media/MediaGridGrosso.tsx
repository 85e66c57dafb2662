/*
 * Draws the media grid that is moved through by focus, wrapping `ReanimatedGrid` in a
 * `FocusParent`. Fetching, layout and the focused frame are left to the inner grid, and this
 * component supplies the tiles and passes the callbacks on. On the way it notes where the focus
 * is, since `useGridAutoRefresh` holds refreshes back while the viewer is in the grid.
 */
import {memo, useCallback, useMemo} from 'react';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {MediaTile, StaticFocusFrame, StaticTile} from '@/components/kit/tiles';
import {doNothing} from '@/foundation/core/functions';
import {useChangeEffect, useFunction} from '@/foundation/hooks';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ReanimatedGrid} from '../animated/ReanimatedGrid';
import type {GridItemProps, GridPlaceholderProps} from '../animated/ReanimatedGridProps';
import type {MediaGridGrossoProps} from './MediaGridProps';
import {useGridAutoRefresh} from './useGridAutoRefresh';
import {useTileConfig} from './useTileConfig';

const TAG = 'MediaGridGrosso';
const {width, height} = dimensions.tile;
const itemSize = {width, height};

const styles = createStyles({grid: {flex: 1, overflow: 'visible'}});

/**
 * Stands in for a tile without data. It takes no focus or press of its own, but passes on `ref`
 * and `staticallyFocused`, so the grid can still treat it as the focused element.
 */
const renderGridPlaceholder = ({ref, staticallyFocused}: GridPlaceholderProps) => (
  <StaticTile empty focusable={false} onPress={doNothing} {...{ref, staticallyFocused}} />
);
const renderFocusedFrame = () => <StaticFocusFrame />;

/** The media grid of big screens. */
export const MediaGridGrosso = memo(function MediaGridGrosso<HeaderProps extends object>({
  dataFetcherFactory,
  dataEvents,
  revision,
  componentSettings,
  contentLocation,
  minimumSpacing,
  maximumSpacing,
  contentInset,
  HeaderComponent,
  headerProps,
  focusOnAppear = true,
  focusTrigger,
  focusPriority,
  previewPlaybackSupported,
  grid,
  onTileFocus,
  onFocusEscape,
  onNewData,
  onDataFetcherStateChanged,
  onBack,
  style,
}: MediaGridGrossoProps<HeaderProps>) {
  // `onReady` links `focus` to the `FocusParent` below, so both must come from the same call.
  const [onReady, focus] = useFocusParent();
  useChangeEffect(() => {
    if (focusTrigger) focus();
  }, [focusTrigger]);

  // The array is memoized so that a render without a new `grid` hands the hook the same list.
  // Without a component the list is empty.
  const {setGridFocusState} = useGridAutoRefresh(
    TAG,
    useMemo(() => (grid ? [grid] : []), [grid]),
  );
  // Focus on tile 5 stores index 5 and calls `restartIdleTime(true)`; leaving the grid stores no
  // index and calls it with false.
  const onFocus = useFunction((index: number, media: MediaObject) => {
    onTileFocus?.(index, media);
    setGridFocusState({focusedRowIndex: index, isFocused: true});
  });
  // Gaining focus is not handled here, because this callback has no index to give; `onFocus`
  // reports it together with the tile.
  const onGridFocusChanged = useFunction((isFocused: boolean) => {
    if (!isFocused) setGridFocusState({isFocused});
  });

  const config = useTileConfig({componentSettings, revision});
  // A new `revision` makes a new `config`, and that a new `renderItem`, which is how a redraw
  // reaches the tiles. The order of the props matters: what the grid passes in `tile` may override
  // `focusable` and `previewPlaybackEnabled`, but not `config` or `contentLocation`.
  const renderItem = useCallback(
    ({data, ...tile}: GridItemProps<MediaObject>) => (
      <MediaTile
        key={data.id}
        media={data}
        focusable={isDesktopBrowser}
        previewPlaybackEnabled={previewPlaybackSupported}
        {...tile}
        {...{config, contentLocation}}
      />
    ),
    [config, contentLocation, previewPlaybackSupported],
  );

  return (
    <FocusParent {...{style, onReady, onFocusEscape, focusPriority}} debugName={TAG}>
      <ReanimatedGrid
        passStaticFocusToElement
        style={styles.grid}
        insets={contentInset}
        rowSpacing={dimensions.margins.large}
        renderPlaceholder={renderGridPlaceholder}
        {...{
          dataFetcherFactory,
          dataEvents,
          onDataFetcherStateChanged,
          itemSize,
          minimumSpacing,
          maximumSpacing,
          HeaderComponent,
          headerProps,
        }}
        {...{renderItem, renderFocusedFrame, focusOnAppear, previewPlaybackSupported}}
        {...{onFocus, onGridFocusChanged, onNewData, onBack}}
      />
    </FocusParent>
  );
});
MediaGridGrosso.displayName = 'MediaGridGrosso';
