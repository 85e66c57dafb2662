/*
 * Shows whether the menu has the focus, as a bar that is green when it does and red when it does
 * not. The bar is drawn in the menuFocus portal, and only with that debug feature on.
 */
import {Text, View} from 'react-native';
import {BlackPortal} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {debugFeatures} from '@/foundation/environment';
import {debugPortalNames} from './DebugPortals';

const styles = createStyles({
  box: {
    position: 'absolute',
    top: 20,
    left: 20,
    width: 500,
    height: 40,
    alignItems: 'center',
    pointerEvents: 'none',
  },
});

export const MenuFocusDebugger = ({menuHasFocus}: {menuHasFocus: boolean}) =>
  debugFeatures.menuFocus ? (
    <BlackPortal name={debugPortalNames.menuFocus}>
      <View style={[styles.box, {backgroundColor: menuHasFocus ? 'green' : 'red'}]}>
        <Text>{menuHasFocus ? 'Menu is focused' : 'Menu is blurred'}</Text>
      </View>
    </BlackPortal>
  ) : null;
