import {startTransition, useEffect, useState} from 'react';
import {useFunction} from '@/foundation/hooks';
import {awaitInteractions} from '@/foundation/hooks/interactions';
import {approach, type RowContent} from './drawnItems';

/** Tiles out of sight come and go one by one, whenever there is nothing else to do: no key ever waits for them. */
export const useDrawnItems = <Item>(
  next: RowContent<Item>,
  isInView: (renderIndex: number) => boolean,
): RowContent<Item> => {
  const [drawn, setDrawn] = useState(next);
  const proceed = useFunction(() =>
    startTransition(() => setDrawn(current => approach(current, next, isInView))),
  );
  const isUrgent = drawn !== next && approach(drawn, next, isInView) === next;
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
