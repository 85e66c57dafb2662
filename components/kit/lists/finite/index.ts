export {FiniteList} from './FiniteList';
export type {
  FiniteListHandle,
  FiniteListProps,
  ItemState,
  NavigationArrow,
  PlaceholderState,
} from './FiniteListProps';
export type {ItemLayout} from './ListLayout';
export {ListMode, PerpendicularNavigationDirection, ScrollAnimationType, ScrollMode} from './listModes';
export {useReanimatedScrollTo} from './useReanimatedScrollTo';
