import type {ComponentProps, ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoAnimated} from '@/components/kit/animation';
import {SideMenuState} from '@/components/kit/contexts';
import {FocusParent, type FocusParentHandle} from '@/components/kit/focus';
import {ListViewSection} from '@/components/kit/lists/basic';
import {createStyles} from '@/components/kit/styling';
import {useLazyEffect, useMouseState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {sideMenuFocusOffset, useSideMenuAnimations} from './useSideMenuAnimations';
import {useSideMenuState} from './useSideMenuState';

const {margins, screen, sideMenu} = dimensions;
const {paddingTop, paddingHorizontal} = screen.container;

const styles = createStyles({
  layout: {flex: 1, flexDirection: 'row'},
  menu: {overflow: 'hidden'},
  menuContent: {
    width: sideMenu.width + sideMenuFocusOffset,
    height: '100%',
    paddingTop,
    paddingEnd: sideMenuFocusOffset,
  },
  content: {flex: 1},
  besideMenu: {marginEnd: sideMenu.width},
  contentParent: {flex: 1, paddingTop, paddingEnd: paddingHorizontal, paddingStart: margins.xxxLarge},
});

interface Props extends Pick<ComponentProps<typeof ListViewSection>, 'items' | 'title' | 'titleStyle'> {
  menuStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  /** The content. */
  children?: ReactNode;
  onMenuStateChange?: ((state: SideMenuState) => void) | undefined;
  onSideMenuFocusParentReady?: ((parent: FocusParentHandle) => void) | undefined;
  onContentFocusParentReady?: ((parent: FocusParentHandle) => void) | undefined;
}

/** A menu beside the content of a big screen. */
export const WithSideMenu = ({
  items,
  title,
  titleStyle,
  menuStyle,
  style,
  children,
  onMenuStateChange,
  onSideMenuFocusParentReady,
  onContentFocusParentReady,
}: Props) => {
  const {mouseEnabled} = useMouseState();
  const {state, onMenuFocus, onContentFocus, onContentBlur} = useSideMenuState();
  const {animatedMenuStyle, animatedContentStyle} = useSideMenuAnimations(state);
  useLazyEffect(() => {
    onMenuStateChange?.(state);
  }, [state]);
  const isNarrow = mouseEnabled && state === SideMenuState.Expanded;
  return (
    <FocusParent enterStrategy="byPriority" style={[styles.layout, style]}>
      <ZelvoAnimated.View testID="sideMenu" style={[styles.menu, animatedMenuStyle, menuStyle]}>
        <FocusParent
          rememberLastFocused
          enterStrategy="topLeft"
          onFocusEnter={onMenuFocus}
          onReady={onSideMenuFocusParentReady}
          style={styles.menuContent}
        >
          <ListViewSection {...{items, title, titleStyle}} />
        </FocusParent>
      </ZelvoAnimated.View>
      <ZelvoAnimated.View
        testID="withSideMenuContent"
        style={[styles.content, animatedContentStyle, isNarrow && styles.besideMenu]}
      >
        <FocusParent
          rememberLastFocused
          enterStrategy="byPriority"
          focusPriority={1}
          onFocusEnter={onContentFocus}
          onFocusEscape={onContentBlur}
          onReady={onContentFocusParentReady}
          style={styles.contentParent}
        >
          {children}
        </FocusParent>
      </ZelvoAnimated.View>
    </FocusParent>
  );
};
WithSideMenu.displayName = 'WithSideMenu';
