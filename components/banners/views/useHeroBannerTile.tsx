/*
 * Turns focus and presses on the strip's tiles into page changes or actions. Resting the focus on
 * a tile stops rotation and selects its page after a delay, whereas a press either selects at once
 * or runs the tile's action, depending on the platform and the page shown. The page index lives in
 * the timer passed in.
 */
import {useCallback, useRef} from 'react';
import type {CreateAnimatedTile} from '@/components/kit/swimlanes';
import {useFunction, useMouseState, useTimer} from '@/foundation/hooks';
import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {getPromotionalBannerTileAction, handlerOfAction} from '../actions/PromotionalBannerAction';
import type {BannerActionHandlers} from '../BannerProps';
import type {BannerTimer} from '../paging/usePromotionalBannerTimer';
import type {PromotionalBannerMode} from '../PromotionalBannerMode';
import {PromotionalBannerTile} from './PromotionalBannerTile';

/** Milliseconds that the focus rests on a tile before its page is shown. */
const selectionDelay = 1000;

/** The tiles of the strip of a hero banner: they turn to their page, and start what they show. */
export const useHeroBannerTile = (
  mode: PromotionalBannerMode,
  timer: BannerTimer,
  handlers: BannerActionHandlers,
) => {
  const {pageIndex, stopRotationTimer, updatePageIndex, updateRotationTimer} = timer;
  const {mouseEnabled} = useMouseState();
  const {setTimer} = useTimer();
  // A ref, because callers read it on demand and a change needs no render.
  const isChoosing = useRef(false);

  // The flag is cleared before the comparison, so coming back to the tile of the current page also
  // ends the choosing.
  const select = useFunction((index: number): void => {
    isChoosing.current = false;
    if (index === pageIndex) return;
    updatePageIndex(index);
    updateRotationTimer();
  });
  // Desktop browsers leave page changes to presses, so focus has no effect there.
  const onTileFocus = useFunction((index: number): void => {
    if (isDesktopBrowser) return;
    stopRotationTimer();
    isChoosing.current = true;
    setTimer(() => select(index), selectionDelay);
  });
  // With touch or a mouse the first press on another tile just turns to it: with page 0 shown,
  // pressing tile 2 selects page 2, and pressing it again runs its action. Otherwise a press acts
  // at once on the tile's own media, even if its page has not come up yet.
  const onTilePress = useFunction((index: number, media: MediaObject): void => {
    if (index !== pageIndex && (isMobile || mouseEnabled)) return select(index);
    const action = getPromotionalBannerTileAction({media, mode});
    if (action) handlers[handlerOfAction[action]](media);
  });

  // On mobile no static focus is passed, which leaves the tile to handle its own.
  const createTile = useCallback<CreateAnimatedTile<MediaObject>>(
    ({data, index, onMount}, {refHandler}) =>
      (focused, selected) => (
        <PromotionalBannerTile
          {...{selected, onMount}}
          ref={refHandler}
          media={data}
          staticallyFocused={isMobile ? undefined : focused}
          onPress={media => onTilePress(index, media)}
        />
      ),
    [onTilePress],
  );

  return {
    onTileFocus,
    onTilePress,
    createTile,
    /** The viewer has moved to a tile whose page is still to come. */
    isChoosing: useFunction(() => isChoosing.current),
  };
};
