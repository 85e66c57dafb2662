import {useImperativeHandle, useMemo, useRef, type Ref} from 'react';
import {useHotKey, type InteractiveHandle} from '@/components/kit/focus';
import {openChannelDetails, openMediaDetails} from '@/components/kit/navigation/openDetails';
import type {TileHandle} from '@/components/kit/swimlanes';
import {doNothing} from '@/foundation/core/functions';
import {UIEvent} from '@/foundation/domain';
import {useFunction, useLazyValue, useNavigation, useStaticallyFocused} from '@/foundation/hooks';
import {NativeActions} from '@/foundation/nativeActions';
import {isATV} from '@/foundation/platform';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {getTileTarget} from './getTileTarget';
import {useParentalControl} from '@/components/kit/parentalControl';

/** Hears of the press, with what the tile would do by itself. */
export type OnTilePress = (media: MediaObject, openMedia: () => void) => void;

/** `onPress` presses the tile on behalf of whoever has the focus in its stead. */
export type MediaTileHandle = InteractiveHandle & TileHandle;

export interface TileBehaviour {
  media: MediaObject;
  /** With the check box a press selects the item. */
  checkboxVisible?: boolean | undefined;
  checkboxChecked?: boolean | undefined;
  onCheckboxToggle?: ((checked: boolean) => void) | undefined;
  onPress?: OnTilePress | undefined;
  focusable?: boolean | undefined;
  /** Given, the tile takes no focus itself: its parent tells it whether it is focused, and presses it. */
  staticallyFocused?: boolean | undefined;
  ref?: Ref<MediaTileHandle | null> | undefined;
  contentLocation?: ContentLocation | undefined;
}

interface Options extends TileBehaviour {
  /** The viewer is to choose one of them. */
  setEventsForSelection: (events: EventObject[]) => void;
  config?: {isBlocked?: boolean | undefined} | undefined;
}

// Hot keys exist nowhere else, and to listen for them costs each tile a redraw whenever the screen changes.
const useInfoKey: typeof useHotKey = isATV ? useHotKey : doNothing;

function useIsBlocked(media: MediaObject, isToldBlocked: boolean | undefined): boolean {
  const {isMediaBlocked, shouldBeCheckedForPC, unlockedMedia} = useParentalControl();
  return useMemo(() => {
    return isToldBlocked || (shouldBeCheckedForPC(media) && isMediaBlocked(media));
    // oxlint-disable-next-line react-hooks/exhaustive-deps -- what has been unlocked since changes the answer
  }, [media, isToldBlocked, isMediaBlocked, shouldBeCheckedForPC, unlockedMedia]);
}

/** What every media tile does, whatever it looks like. */
export function useMediaTileHelpers(options: Options) {
  const {media, checkboxVisible = false, ref, contentLocation} = options;
  const navigation = useNavigation();
  const {focusable, focused, onFocusStateChanged} = useStaticallyFocused(
    options.focusable ?? true,
    options.staticallyFocused,
  );
  const isBlocked = useIsBlocked(media, options.config?.isBlocked);

  const openMedia = useFunction(() => {
    const target = getTileTarget(media);
    if (target?.kind === 'choice') options.setEventsForSelection(target.events);
    if (target?.kind === 'channel') openChannelDetails(navigation, target.id, contentLocation);
    if (target?.kind === 'details')
      openMediaDetails(navigation, target.id, target.type, contentLocation, target.seasonId);
  });
  const open = useFunction(() => {
    if (options.onPress) options.onPress(media, openMedia);
    else openMedia();
  });
  const onPress = useFunction(() => {
    if (contentLocation === ContentLocation.Search)
      boProxy.reportingManager?.handleUIEvent(UIEvent.SearchResultPressed, media);
    if (checkboxVisible && options.onCheckboxToggle) options.onCheckboxToggle(!options.checkboxChecked);
    else open();
  });
  useInfoKey(
    NativeActions.Info,
    useFunction(() => {
      if (!checkboxVisible) open();
    }),
    focused,
  );

  const container = useRef<InteractiveHandle>(null);
  const pressFromParent = useFunction(() => {
    if (!focusable && focused) onPress();
  });
  const handle = useLazyValue<MediaTileHandle>(() => ({
    get debugName() {
      return container.current?.debugName ?? '';
    },
    get nativeElement() {
      return container.current?.nativeElement;
    },
    highlightAsNext: direction => container.current?.highlightAsNext(direction),
    forceFocus: async () => (await container.current?.forceFocus()) ?? {success: false},
    onPress: pressFromParent,
  }));
  useImperativeHandle<MediaTileHandle | null, MediaTileHandle>(ref, () => handle, [handle]);

  return {onPress, isBlocked, focusable, focused, onFocusStateChanged, transformedRef: container};
}
