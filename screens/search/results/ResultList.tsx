/*
 * Draws media tiles for a search tab and wires each tile to two actions: starting playback through
 * the player launcher, and opening a popup with more actions. The popup's subject is the state
 * mediaWithActions, which a tile sets and closing empties. Popup and launcher are siblings of the
 * list, so they do not scroll with it.
 */
import {useCallback, useMemo, useState} from 'react';
import {FlatList} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {MobileMediaTile} from '@/components/kit/grids/mobileTile/MobileMediaTile';
import {useNearestLiveEvent, useWatchList} from '@/components/kit/mwHooks';
import {defaultStyles} from '@/components/kit/styling';
import {usePlayerLauncher} from '@/components/mediadetails/launcher/usePlayerLauncher';
import {MediaMoreActionsPopup} from '@/components/mediadetails/popups/MediaMoreActionsPopup';
import {useFunction} from '@/foundation/hooks';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';

const contentLocation = ContentLocation.Search;

/** The results of one tab. */
export function ResultList({items}: {items: readonly MediaObject[]}) {
  const {startPlayback, renderPlayerLauncherComponent} = usePlayerLauncher();
  const play = useFunction((source: MediaObject) => void startPlayback({source, contentLocation}));
  const [mediaWithActions, setMediaWithActions] = useState<MediaObject | undefined>(undefined);
  const watchList = useWatchList();
  // The callback keeps its identity until items changes, so the hook gets a new getter only for a
  // new list.
  const liveEvent = useNearestLiveEvent(useCallback(() => items, [items]));
  // FlatList compares extraData by identity, so the memo spares the tiles a new object on renders
  // where neither value changed.
  const extraData = useMemo(() => ({watchList, liveEvent}), [watchList, liveEvent]);

  // The index is part of each key, so two items with the same id still get different keys.
  return (
    <>
      <FlatList
        data={items}
        extraData={extraData}
        keyExtractor={({id}, index) => `${id} ${index}`}
        keyboardShouldPersistTaps="handled"
        style={defaultStyles.flex1}
        contentContainerStyle={useExtraBottomPadding()}
        testID="search_results"
        renderItem={({item}) => (
          <MobileMediaTile
            {...{contentLocation, extraData}}
            media={item}
            maxTags={2}
            onMoreActionsPress={setMediaWithActions}
            onStartPlayback={play}
          />
        )}
      />
      <MediaMoreActionsPopup
        media={mediaWithActions}
        contentLocation={contentLocation}
        onClose={() => setMediaWithActions(undefined)}
      />
      {renderPlayerLauncherComponent()}
    </>
  );
}
