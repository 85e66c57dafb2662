export {AnimatedSwimlane} from './animated/AnimatedSwimlane';
export type {
  AnimatedSwimlaneHandle,
  AnimatedSwimlaneProps,
  OnTileFocus,
  ScrollOptions,
} from './animated/AnimatedSwimlaneProps';
export {ButtonTile} from './ButtonTile';
export {defaultHeaderActionsVisibilityThreshold} from './defaultHeaderActionsVisibilityThreshold';
export {defaultIconTypes, NavArrow, type Insets, type NavArrowProps} from './NavArrow';
export {FocusPrison, type FocusPrisonProps} from './standalone/FocusPrison';
export {StandaloneSwimlane} from './standalone/StandaloneSwimlane';
export type {StandaloneSwimlaneProps} from './standalone/StandaloneSwimlaneProps';
export {useOwnKeys} from './standalone/useOwnKeys';
export {Swimlane} from './Swimlane';
export {swimlaneHeaderHeight} from './swimlaneHeaderHeight';
export type {SwimlaneProps} from './SwimlaneProps';
export type {
  AnimatedTileProps,
  CreateAnimatedTile,
  CreateTile,
  TileHandle,
  TileHolder,
  TileProps,
} from './tiles';
export {calculateIndex, calculateWrapAroundIndex} from './wrapAround';
