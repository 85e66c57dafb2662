import {memo, useImperativeHandle, useRef, useState, type ReactNode, type Ref} from 'react';
import {View} from 'react-native';
import {FocusParent, type FocusParentHandle} from '@/components/kit/focus';
import {createStyles, StylesUpdater, transparent, useStyles} from '@/components/kit/styling';
import {useNavigation, useRoute, useTestID} from '@/foundation/hooks';
import {Direction} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import type {AppRoutes} from '@/foundation/ui/routes';
import {routeTable} from '@/screens/routes/routeTable';

const {margins, opacity, settings} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    row: {flex: 1, flexDirection: 'row'},
    flexible: {flex: 1},
    main: {flexShrink: 0},
    pane: {
      flexShrink: 1,
      overflow: 'hidden',
      marginTop: margins.medium,
      marginEnd: dimensions.mainMenu.marginHorizontal,
      marginBottom: margins.xxLarge,
      borderRadius: settings.container.radius,
      backgroundColor: transparent(settingsScreen.headerBackground, opacity.xxlow),
    },
  }),
);

const mainExits = [Direction.Up, Direction.Right];
const paneExits = [Direction.Up, Direction.Left];

export interface ParallelNavigatorHandle {
  /** Takes the focus from the pane back to the list; false when it was not there. */
  leavePane: () => boolean;
}

interface Props {
  subRoute: AppRoutes | undefined;
  mainScreenWidth?: number | undefined;
  subScreenWidth?: number | undefined;
  ref?: Ref<ParallelNavigatorHandle>;
  testID?: string | undefined;
  children?: ReactNode;
}

const SubScreen = memo(function SubScreen({subRoute}: {subRoute: AppRoutes}) {
  const navigation = useNavigation();
  const route = useRoute();
  const [Screen] = useState(routeTable[subRoute]);
  return navigation && route && <Screen navigation={navigation} route={route} screen={undefined} />;
});

/** A list, and beside it the sub-screen that is open. */
export function ParallelNavigator(props: Props) {
  const {subRoute, mainScreenWidth, subScreenWidth, ref, children} = props;
  const styles = useStyles(stylesUpdater);
  const testID = useTestID(props, 'ParallelNavigator') || 'parallel_navigator';
  const mainTestID = useTestID({}, 'MainScreen') || 'main_screen';
  const main = useRef<FocusParentHandle>(undefined);
  const isPaneFocused = useRef(false);
  useImperativeHandle(ref, () => ({
    leavePane() {
      if (!isPaneFocused.current) return false;
      main.current?.focus();
      return true;
    },
  }));
  const sized = (width: number | undefined) => (width === undefined ? styles.flexible : {width});

  return (
    <View style={styles.row} testID={testID}>
      <FocusParent
        style={[sized(mainScreenWidth), styles.main]}
        focusPriority={1}
        enterStrategy="byPriority"
        rememberLastFocused
        trapFocus
        trapExitEdges={mainExits}
        onReady={handle => (main.current = handle)}
        testID={mainTestID}
      >
        {children}
      </FocusParent>
      <FocusParent
        debugName="ParallelNavigator"
        style={[sized(subScreenWidth), styles.pane]}
        enterStrategy="topLeft"
        holdFocus
        trapFocus
        trapExitEdges={paneExits}
        onFocusEnter={() => (isPaneFocused.current = true)}
        onFocusEscape={() => (isPaneFocused.current = false)}
      >
        {subRoute && <SubScreen key={subRoute} subRoute={subRoute} />}
      </FocusParent>
    </View>
  );
}
ParallelNavigator.displayName = 'ParallelNavigator';
