import {useAnimationStyle, type AnimationConfig} from '@/components/kit/animation';
import {SideMenuState} from '@/components/kit/contexts';
import {listViewHorizontalSpace} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {useRtlSign} from '@/foundation/hooks';
import {isTVOS, isWeb} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {mainMenu, sideMenu} = dimensions;

/** The rows of the menu keep this room on both sides. */
export const sideMenuHorizontalSpace = listViewHorizontalSpace;
/** There the focused row casts a shadow beyond the menu's edge. */
export const sideMenuFocusOffset = isTVOS ? 1 : 0;

/** Counted along the line of text. */
const places = {
  [SideMenuState.Expanded]: {opacity: 1, menuOffset: 0, contentOffset: sideMenu.width},
  [SideMenuState.Collapsed]: {
    opacity: isTVOS ? 0.5 : 0,
    menuOffset: -(sideMenu.width + mainMenu.marginHorizontal - listViewHorizontalSpace),
    contentOffset: 0,
  },
};

const styles = createStyles({
  menu: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    width: sideMenu.width + sideMenuFocusOffset,
    marginEnd: -sideMenuFocusOffset,
  },
});
const linear: object = isWeb ? {transitionTimingFunction: 'linear'} : {};
const config: AnimationConfig = {duration: 200, useNativeDriver: !isWeb};

/** The menu slides out of view, and the content into its place. */
export const useSideMenuAnimations = (state: SideMenuState) => {
  const sign = useRtlSign();
  const {opacity, menuOffset, contentOffset} = places[state];
  return {
    animatedMenuStyle: useAnimationStyle(
      config,
      {opacity, transform: [{translateX: sign * menuOffset}]},
      styles.menu,
      linear,
    ),
    animatedContentStyle: useAnimationStyle(
      config,
      {transform: [{translateX: sign * contentOffset}]},
      linear,
    ),
  };
};
