import {startTransition, useEffect, useLayoutEffect, useState} from 'react';
import {useFunction} from '@/foundation/hooks';
import {awaitInteractions, useInteractionHandle} from '@/foundation/hooks/interactions';
import {isTV} from '@/foundation/platform';
import {approach, differsInView, type RowContent, type RowItem} from './drawnItems';

// What is drawn at once is laid out and painted at once, and no key gets in between.
const tilesAtOnce = isTV ? 2 : Infinity;

/** Tiles out of sight come and go one by one, whenever there is nothing else to do: no key ever waits for them. */
export const useDrawnItems = <Item>(
  next: RowContent<Item>,
  isInView: (renderIndex: number) => boolean,
  focusedIndex: number,
  isSeen = true,
): RowContent<Item> => {
  const [drawn, setDrawn] = useState(next);
  // Only the focused one comes with the key: OK may follow at once.
  const isFocused = ({renderIndex}: RowItem<Item>) => renderIndex === focusedIndex;
  const focused = next.items.find(isFocused);
  if (focused && !drawn.items.some(isFocused))
    setDrawn({
      revision: (drawn.items.length > 0 ? drawn : next).revision,
      items: [...drawn.items.filter(({data}) => data !== focused.data), focused],
    });
  const proceed = useFunction(() =>
    startTransition(() => setDrawn(current => approach(current, next, isInView, tilesAtOnce))),
  );
  const isUrgent = isSeen && drawn !== next && differsInView(drawn, next, isInView);
  // Other rows, and all else that can wait, come after what the viewer misses.
  const {create: holdOthers, clear: releaseOthers} = useInteractionHandle();
  useLayoutEffect(() => {
    if (!isUrgent) return undefined;
    holdOthers();
    return releaseOthers;
  }, [isUrgent, holdOthers, releaseOthers]);
  useEffect(() => {
    if (drawn === next) return undefined;
    let isNeeded = true;
    const goOn = () => {
      if (isNeeded) proceed();
    };
    if (isUrgent) goOn();
    else void awaitInteractions().then(goOn);
    return () => {
      isNeeded = false;
    };
  }, [drawn, next, isUrgent, proceed]);
  return drawn;
};
