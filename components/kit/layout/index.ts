export {DoubleBackground} from './DoubleBackground';
export {FAR_FAR_AWAY, ResourceSavingScene} from './ResourceSavingScene';
export {
  sideMenuFocusOffset,
  sideMenuHorizontalSpace,
  useSideMenuAnimations,
} from './sideMenu/useSideMenuAnimations';
export {defaultSideMenuState} from './sideMenu/useSideMenuState';
export {WithSideMenu} from './sideMenu/WithSideMenu';
export {defaultTabSelectorHeight, ZelvoTabSelector} from './ZelvoTabSelector';
