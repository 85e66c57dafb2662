import {useLazyEffect} from '@/foundation/hooks';
import {useUXMComponentStack} from './data/useUXMComponentStack';
import type {UXMComponentStackProps} from './UXMComponentStackProps';

/** The page of a stack; its screen hears how the fetching goes, and gets the grid that it has to draw itself. */
export const usePage = (props: UXMComponentStackProps) => {
  const tag = `UXMComponentStack - ${props.debugName}`;
  const page = useUXMComponentStack({...props, tag});
  const {grid, gridMenu, fetching} = page;
  useLazyEffect(() => {
    if (grid) props.onFetchedGrid(grid);
  }, [grid]);
  useLazyEffect(() => {
    if (gridMenu) props.onFetchedGridMenu?.(gridMenu);
  }, [gridMenu]);
  useLazyEffect(() => {
    (fetching ? props.onFetchingStarted : props.onFetchingFinished)?.();
  }, [fetching]);
  return {tag, page};
};
