/*
 * Draws the media grid for touch screens: `useFetchedItems` loads pages and keeps the items, and
 * `Grid` lays them out and asks for the next page when its end is reached. A tile can ask to be
 * hidden, which goes back to the fetched items, or to show more actions, which are drawn beside
 * the list by whatever `MoreActionsContext` provides. The entries carry their original index,
 * which serves both as part of the key and for hiding.
 */
import {memo, useCallback, useContext, useRef, useState} from 'react';
import type {FlatList} from 'react-native';
import {useFetchedItems, type FetchedItem} from '@/components/kit/data';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {useChangeEffect, useContentWidth, useFunction} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {Grid, type GridElementProps} from '../touch/Grid';
import {GridMediaTile} from '../touch/GridMediaTile';
import {MoreActionsContext} from '../touch/MoreActionsContext';
import type {MediaGridPiccoloProps} from './MediaGridProps';
import {useTileConfig} from './useTileConfig';

const {margins, swimlane} = dimensions;

/**
 * The indicator for the first page is taken out of the layout, so it moves no tiles. The one for
 * further pages takes up room below them.
 */
const styles = createStyles({
  fetching: {position: 'absolute', top: -margins.xLarge},
  appending: {marginVertical: margins.large},
});

type Entry = FetchedItem<MediaObject>;
/** An operator may list one title twice. */
const getKey = ({data, originalIndex}: Entry): string => `${data.id} ${originalIndex}`;

/** The media grid of phones and tablets. */
export const MediaGridPiccolo = memo(function MediaGridPiccolo({
  dataFetcherFactory,
  dataEvents,
  revision,
  componentSettings,
  contentLocation,
  minimumSpacing = 0,
  maximumSpacing = isPhone ? 0 : margins.large,
  contentInset,
  headerElement,
  topInset,
  onTileFocus,
  onNewData,
  onDataFetcherStateChanged,
  style,
}: MediaGridPiccoloProps) {
  // `dataEvents` is spread last, so its `onRefresh` takes the place of `doNothing`; without events
  // a refresh does nothing.
  const {items, isStarting, isFinished, hasFailed, fetchNextPage, hideItem} = useFetchedItems({
    tag: 'MediaGridPiccolo',
    dataFetcherFactory,
    row: 0,
    onRefresh: doNothing,
    onNewData,
    onDataFetcherStateChanged,
    ...dataEvents,
  });
  // A phone may be turned.
  const width = useContentWidth();
  // On a phone a tile spans the content width less a small margin, and so follows a turn of the
  // device; elsewhere the width is fixed.
  const itemWidth = isPhone ? width - margins.small : swimlane.itemWidth;
  const list = useRef<FlatList>(null);
  // Another factory means another list, which would otherwise open at the old scroll position.
  useChangeEffect(() => list.current?.scrollToOffset({offset: 0}), [dataFetcherFactory]);

  // Without a provider nothing is drawn for the actions. With one, the function is called at every
  // render, and `media` is undefined while no item is chosen.
  const renderMoreActions = useContext(MoreActionsContext);
  const [mediaWithActions, setMediaWithActions] = useState<MediaObject | undefined>(undefined);
  const closeActions = useFunction(() => setMediaWithActions(undefined));

  const config = useTileConfig({componentSettings, revision});
  const onElementVisibilityChangeRequest = useFunction((index: number, visible: boolean) => {
    // The tile knows its place in `items`, but `hideItem` wants the original index. An index with
    // no entry is ignored.
    const entry = items[index];
    if (!visible && entry) hideItem(entry.originalIndex);
  });
  const focusTile = useFunction((index: number, media: MediaObject) => onTileFocus?.(index, media));
  // A new `config` gives a new function here, and with it tiles drawn afresh.
  const createElement = useCallback(
    ({data: {data}, index, spacing}: GridElementProps<Entry>) => (
      <GridMediaTile
        {...{data, index, spacing, contentLocation, config, onElementVisibilityChangeRequest}}
        onTileFocus={focusTile}
        onMoreActionPress={setMediaWithActions}
      />
    ),
    [contentLocation, config, focusTile, onElementVisibilityChangeRequest],
  );

  return (
    <>
      <Grid
        {...{createElement, itemWidth, minimumSpacing, maximumSpacing, contentInset, headerElement, topInset}}
        {...{style}}
        data={items}
        keyExtractor={getKey}
        flatListRef={list}
        onEndReached={fetchNextPage}
        animatingFetchingActivityIndicator={isStarting}
        fetchingActivityIndicatorStyle={styles.fetching}
        animatingAppendingActivityIndicator={!isStarting && items.length > 0}
        appendingActivityIndicatorStyle={isFinished && !hasFailed ? undefined : styles.appending}
      />
      {renderMoreActions?.({media: mediaWithActions, contentLocation, onClose: closeActions})}
    </>
  );
});
MediaGridPiccolo.displayName = 'MediaGridPiccolo';
