/*
 * Draws a settings screen on a navigation delegate and a hand-made route. The two callbacks reach
 * the screen as the route's params: register as it is, logout wrapped as the handler of the back
 * button. On phones the orientation is limited to portrait meanwhile.
 */
import {useMemo} from 'react';
import {StyleSheet, View} from 'react-native';
import {DelegatedNavigation} from '@/components/login/navigation/DelegatedNavigation';
import {NavigationDelegate} from '@/components/login/navigation/NavigationDelegate';
import {AppBackground} from '@/components/screen/AppBackground';
import {OrientationHandler} from '@/components/screen/OrientationHandler';
import {withLayer} from '@/components/screen/withLayer';
import {useFunction} from '@/foundation/hooks';
import {isPhone} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {SettingsRegisteredDevicesScreen} from '@/screens/settings/SettingsRegisteredDevicesScreen';

const name = AppRoutes.SettingsRegisteredDevices;
const delegate = new NavigationDelegate();
/**
 * Made once for the module: a component type created while rendering would be a new one each time,
 * and React would mount the screen afresh.
 */
const Devices = withLayer(SettingsRegisteredDevicesScreen, name);

/** The settings' list of devices, shown before there is any navigator or profile. */
export default function DeviceManagement(props: {register: () => void; logout: () => void}) {
  const register = useFunction(props.register);
  const onBackButtonPressed = useFunction(() => {
    props.logout();
    return true;
  });
  // Memoized, so that the route stays the same object until one of the callbacks changes.
  const route = useMemo(
    () => ({name, key: name, params: {register, onBackButtonPressed}}),
    [register, onBackButtonPressed],
  );
  return (
    <DelegatedNavigation delegate={delegate} route={route}>
      <View style={StyleSheet.absoluteFill}>
        <AppBackground />
        <Devices />
      </View>
      {isPhone && <OrientationHandler allowedOrientations="portrait" />}
    </DelegatedNavigation>
  );
}
