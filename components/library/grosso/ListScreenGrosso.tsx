/*
 * Builds the big-screen frame of the library lists: headline, summary, a bar of controls and
 * actions, and the list itself as children, with a side menu if there are tabs. The two menus hand
 * over focus handles when they are ready, and the code moves the focus through these. Whether the
 * side menu is expanded is kept in state; this decides what Back does, where the focus goes when
 * the screen gains it, and whether the upper rows make room.
 */
import {useRef, useState} from 'react';
import {View} from 'react-native';
import {BigScreenTitlePosition} from '@/components/header/BigScreenHeaderProps';
import {SideMenuState, STBMenuState} from '@/components/kit/contexts/stbMenu';
import {FocusParent, ZelvoInteractiveController, type FocusParentHandle} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {WithSideMenu} from '@/components/kit/layout/sideMenu/WithSideMenu';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useChangeEffect, useMouseState, useNavigation} from '@/foundation/hooks';
import {useIsStackScreen} from '@/foundation/hooks/useIsStackScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ListScreenProps} from '../ListScreenProps';

const {margins, screen} = dimensions;

const stylesUpdater = new StylesUpdater(({libraryScreen}) =>
  createStyles({
    inset: {flex: 1, paddingHorizontal: screen.container.paddingHorizontal},
    besideMenu: {marginStart: margins.xxLarge},
    // The open menu pushes the content aside; only tiles may run over the edge.
    pushedAside: {marginEnd: dimensions.sideMenu.width},
    headline: {color: libraryScreen.title},
    bar: {flexDirection: 'row', justifyContent: 'space-between', marginTop: margins.xsmall},
    group: {flexDirection: 'row', alignItems: 'center', gap: margins.large},
  }),
);

/**
 * A pushed screen hides the main menu unless keepsMenu is set.
 */
export function ListScreenGrosso(props: ListScreenProps & {keepsMenu?: boolean}) {
  const {title, tabs, deleteMode, onLeave} = props;
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const isPushed = useIsStackScreen();
  const sideMenu = useRef<FocusParentHandle>(undefined);
  const deleteMenu = useRef<FocusParentHandle>(undefined);
  // A ref, as noting the first appearance must not cause another render.
  const hasAppeared = useRef(false);
  // With tabs the side menu is taken as open from the start, before it has reported any state.
  const [isInSideMenu, setInSideMenu] = useState(tabs !== undefined);
  const {mouseEnabled} = useMouseState();
  // Applies to the summary and the bar, not to the children. With the mouse enabled the margin is
  // left out.
  const keepInView = isInSideMenu && !mouseEnabled && styles.pushedAside;
  const isDeleting = deleteMode?.selectionMenuActive ?? false;

  // Runs when delete mode opens and also when it closes. While the side menu is open the focus
  // stays there.
  useChangeEffect(() => {
    if (!isInSideMenu) deleteMenu.current?.focus();
  }, [isDeleting]);

  // Each press undoes one step, and true means that the press is used up. With tabs and the focus
  // among the tiles in delete mode, the first press ends the selection, the second moves to the
  // side menu, and the third calls onLeave and returns false, which leaves the rest to the screen.
  const onBack = () => {
    if (isDeleting) deleteMode?.closeSelectionMenu();
    else if (tabs?.length && !isInSideMenu) sideMenu.current?.focus();
    else {
      onLeave?.();
      return false;
    }
    return true;
  };
  // The first time, the focus goes to the side menu even if the content took it early. Later it
  // goes there only if the menu was open, so someone coming back to a tile stays on it. Without
  // tabs there is no handle and nothing moves.
  const onScreenFocused = () => {
    props.onScreenFocused?.();
    // On a slow device the content has had the focus before the screen has come to rest.
    if (isInSideMenu || !hasAppeared.current) sideMenu.current?.focus();
    hasAppeared.current = true;
  };

  // The selected tab names the page unless a headline is given. A pushed screen shows its title in
  // the header instead.
  const headline = props.headline ?? tabs?.find(({selected}) => selected)?.label;
  const content = (
    <>
      {!isPushed && headline ? (
        <ZelvoText upperCase textType={TextType.SideMenuHeadline} style={styles.headline}>
          {headline}
        </ZelvoText>
      ) : null}
      <View style={keepInView}>{props.summary}</View>
      <FocusParent rememberLastFocused style={[styles.bar, keepInView]}>
        <View style={styles.group}>{props.controls}</View>
        <View style={styles.group}>
          {props.actions}
          {deleteMode && (
            <FocusParent enterStrategy="topLeft" onReady={handle => (deleteMenu.current = handle)}>
              {deleteMode.selectionMenu}
            </FocusParent>
          )}
        </View>
      </FocusParent>
      {props.children}
    </>
  );

  return (
    <ZelvoScreen
      testID={props.testID}
      showOperatorLogo={props.showOperatorLogo}
      menuState={isPushed && !props.keepsMenu ? STBMenuState.Hidden : STBMenuState.Above}
      popStackOnBack={isPushed}
      showBigScreenHeader={isPushed}
      bigScreenHeaderProps={{
        title,
        titlePosition: BigScreenTitlePosition.Left,
        showBackButton: true,
        focusBackButtonOnAppear: false,
        // The header button does not pass through onBack, so it must report the leaving and go
        // back by itself.
        onBackButtonPress: () => {
          onLeave?.();
          navigation?.goBack();
        },
      }}
      onBackButtonPressed={onBack}
      onScreenFocused={onScreenFocused}
    >
      <ZelvoInteractiveController omitGeometryCaching>
        <FocusParent
          style={defaultStyles.flex1}
          focusPriority={1}
          enterStrategy="byPriority"
          rememberLastFocused
        >
          {tabs ? (
            <WithSideMenu
              title={isPushed ? undefined : title}
              items={tabs.map(tab => ({...tab, rightIcon: IconType.ArrowRight}))}
              style={styles.besideMenu}
              onMenuStateChange={state => setInSideMenu(state === SideMenuState.Expanded)}
              onSideMenuFocusParentReady={handle => (sideMenu.current = handle)}
            >
              {content}
            </WithSideMenu>
          ) : (
            <View style={styles.inset}>{content}</View>
          )}
        </FocusParent>
      </ZelvoInteractiveController>
    </ZelvoScreen>
  );
}
