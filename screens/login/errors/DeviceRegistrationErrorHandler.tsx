/*
 * Keeps one state that decides what is drawn: nothing, one of four popups or the device list. The
 * error prop sets it at first and again when it changes; from then on the buttons move it.
 * Registering and signing out both set None before their call, so that the popup is gone while it
 * runs, and a failure sets a state that shows something again. A registration that succeeds leaves
 * None.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {logout} from '@/components/kit/profiles/logout';
import {createStyles} from '@/components/kit/styling';
import {LoginLogo} from '@/components/login/LoginLogo';
import {Spinner} from '@/components/login/Spinner';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {SplashBackground} from '@/components/screen/SplashBackground';
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import {DeviceRegistrationErrorPopup} from './DeviceRegistrationErrorPopup';

const DeviceManagement = loadOnDemand(async () => (await import('./DeviceManagement')).default, <Spinner />);

/**
 * None draws neither popup nor list, DeviceManagement draws the list, and the four between them
 * have a popup each.
 */
export enum DeviceRegistrationErrorState {
  None = 0,
  TooManyDevices = 1,
  TooManyDeviceSwaps = 2,
  DeviceRegistrationFailed = 3,
  DeviceUnregistered = 4,
  DeviceManagement = 5,
}
type State = DeviceRegistrationErrorState;
const State = DeviceRegistrationErrorState;

const statesByError: Partial<Record<ErrorType, State>> = {
  [ErrorType.TooManyDevices]: State.TooManyDevices,
  [ErrorType.TooManyDeviceSwaps]: State.TooManyDeviceSwaps,
  [ErrorType.DeviceUnregistered]: State.DeviceUnregistered,
  [ErrorType.FailedToRegisterNewDevice]: State.DeviceRegistrationFailed,
};
/**
 * Undefined for a value that is not an instance of the imported Error, or whose type is not in the
 * table. The fallback is the caller's: None for the error prop, DeviceRegistrationFailed for a
 * failed registration.
 */
const getState = (error: unknown) => (error instanceof Error ? statesByError[error.type] : undefined);

/** The group of each popup's texts, and the text of its second button there. */
const popups: Partial<Record<State, {texts: string; button?: 'devicesButton' | 'registerButton'}>> = {
  [State.TooManyDevices]: {texts: 'tooManyDevicesPopup', button: 'devicesButton'},
  [State.TooManyDeviceSwaps]: {texts: 'tooManyDeviceSwapsPopup'},
  [State.DeviceRegistrationFailed]: {texts: 'deviceRegistrationFailedPopup', button: 'registerButton'},
  [State.DeviceUnregistered]: {texts: 'deviceUnregisteredPopup', button: 'registerButton'},
};

const styles = createStyles({
  brand: {...StyleSheet.absoluteFill, justifyContent: 'center'},
  logo: isBigScreen ? {width: 540, height: 210} : {height: 100},
  underLogo: {...StyleSheet.absoluteFill, top: '50%'},
});

interface Props {
  error: Error | null | undefined;
  /** On the brand's picture. */
  logo?: boolean | undefined;
  /**
   * Called when the state comes to None, which happens at the start of registering or signing out,
   * before the result is known.
   */
  onClose?: (() => void) | undefined;
}

/** Leads from a device that is not registered to one that is, or out of the account. */
export function DeviceRegistrationErrorHandler({error, logo = false, onClose}: Props) {
  const {t} = useTranslation();
  const [state, setState] = useState(getState(error) ?? State.None);
  const [isRegistering, setRegistering] = useState(false);
  // An error that turns null or undefined leaves the state as it is; one without an entry in the
  // table closes what is open.
  useChangeEffect(() => error && setState(getState(error) ?? State.None), [error]);
  useChangeEffect(() => state === State.None && onClose?.(), [state]);

  // The state used here is that of the render whose button was pressed, so a refused sign-out goes
  // back to where it was asked for: TooManyDeviceSwaps, None, TooManyDeviceSwaps.
  const signOut = () => {
    setState(State.None);
    // Where signing out is refused, an empty screen would be all that is left.
    logout().catch(() => setState(state));
  };
  const register = async () => {
    setState(State.None);
    setRegistering(true);
    try {
      await mw.customer.registerDevice();
    } catch (failure) {
      Log.error('DeviceRegistrationErrorHandler', 'Register device failed', failure);
      // NetworkRequestFailed, for instance, has no entry and ends as DeviceRegistrationFailed,
      // whose button calls register again.
      setState(getState(failure) ?? State.DeviceRegistrationFailed);
    }
    // Reached after a failure too, as the catch does not rethrow; otherwise the spinner would
    // stay.
    setRegistering(false);
  };
  const actions = {
    devicesButton: () => setState(State.DeviceManagement),
    registerButton: () => void register(),
  };

  const popup = popups[state];
  return (
    <>
      {logo && (
        <View style={styles.brand}>
          <SplashBackground />
          <LoginLogo style={styles.logo} />
        </View>
      )}
      {isRegistering && <Spinner style={logo ? styles.underLogo : StyleSheet.absoluteFill} />}
      {popup && (
        <DeviceRegistrationErrorPopup
          key={state}
          visible
          title={t(`${popup.texts}.title`)}
          message={t(`${popup.texts}.message`)}
          logout={signOut}
          {...(popup.button && {
            actionButtonMessage: t(`${popup.texts}.${popup.button}`),
            action: actions[popup.button],
          })}
        />
      )}
      {state === State.DeviceManagement && (
        <DeviceManagement register={actions.registerButton} logout={signOut} />
      )}
    </>
  );
}
