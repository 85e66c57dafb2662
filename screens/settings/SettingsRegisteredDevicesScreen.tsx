/*
 * Shows the account's devices in two modes, browsing and selecting, and removes the chosen ones
 * after a confirmation. The useRegisteredDevices hook supplies the list, the mode, the loading
 * state and the errors; the screen adds the confirmation flag and the moves of focus. When the
 * route brings handlers, the screen also offers to register and its back buttons run the supplied
 * one. On big screens the mode is switched by buttons above and below the list, and the header
 * takes a selection menu for mobile.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent, useFocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {MessagePopup, ModalTestID} from '@/components/kit/popups';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLoginAreaBackPressCapture} from '@/components/login/navigation/useLoginAreaBackPressCapture';
import {Spinner} from '@/components/login/Spinner';
import {PageFailure} from '@/components/pages/PageFailure';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {useRouteParams, useScreenInfo} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {DeviceList} from './devices/DeviceList';
import {DeviceSelectionMenu} from './devices/DeviceSelectionMenu';
import {DeviceUnregistrationErrorPopup} from './devices/DeviceUnregistrationErrorPopup';
import {useRegisteredDevices} from './devices/useRegisteredDevices';

const {margins} = dimensions;

/**
 * The spinner covers the whole frame but takes no touches, so what lies beneath can still be used
 * while loading.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    header: {backgroundColor: settingsScreen.headerBackground},
    container: {width: '100%', maxWidth: 1400, alignSelf: 'center'},
    list: {flex: 1},
    buttons: {flexDirection: 'row', justifyContent: 'center', marginVertical: margins.medium},
    button: {marginHorizontal: margins.small},
    hint: {
      color: settingsScreen.profile.wizard.label,
      textAlign: 'center',
      marginHorizontal: margins.large,
      marginBottom: margins.xxLarge,
    },
    spinner: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  }),
);

/** Given where this device has met the limit while signing in. */
interface Params {
  /**
   * Its answer becomes the answer of the back press capture below, where a missing handler counts
   * as false.
   */
  onBackButtonPressed: () => boolean;
  register: () => void;
}

/** Lists the account's devices and removes some of them. */
export function SettingsRegisteredDevicesScreen() {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const styles = useStyles(stylesUpdater);
  const {isPortrait} = useScreenInfo().orientation;
  // Either may be missing, hence the optional call and the truth tests below. Without leave the
  // headers keep their default back button; without register the register section is not rendered.
  const {onBackButtonPressed: leave, register} = useRouteParams<Params>();
  const list = useRegisteredDevices();
  const {isSelecting} = list;
  const [isConfirming, setConfirming] = useState(false);
  // The first goes to the FocusParent around the list, which ties the second to it.
  const [onListReady, focusList] = useFocusParent();

  // As a pane, the frame hears nothing of the key.
  useLoginAreaBackPressCapture(() => {
    // While selecting, back ends the selection and reports the press as handled. The first press
    // thus leaves the mode, and only the next one reaches leave.
    if (!isSelecting) return leave?.() ?? false;
    list.stopSelecting();
    return true;
  });

  // The label is a translation key, not finished text.
  const renderButton = (label: string, action: () => void, disabled = false) => (
    <ZelvoButton text={t(label)} disabled={disabled} onPress={action} style={styles.button} />
  );
  // Moves the focus before the action, because the action switches the mode and the row with the
  // pressed button is then unmounted. In the other order the focus could be left on a button that
  // is gone.
  const thenFocusList = (action: () => void) => () => {
    focusList({enterStrategy: 'topLeft'});
    action();
  };
  // Opens the popup and no more; the removal starts from its positive button.
  const confirm = () => setConfirming(true);
  // Serves both the negative button and the closing of the popup. The popup also requires the
  // selecting mode, so ending the selection hides it as well.
  const closeConfirmation = () => setConfirming(false);

  const title = t('settings.registeredDevices');
  // Phones go without the bar text and the picture, and in portrait the mobile title is blank
  // while selecting. The button that starts a selection claims the preferred focus in two cases:
  // while the list loads with a register handler present, or when devices have just been removed.
  // A retry function from the hook means the list could not be had, and the failure page takes its
  // place.
  return (
    <SettingsDetails
      testID="screen_settings_registered_devices"
      title={title}
      {...(!isPhone && {
        barText: t('settings.registeredDevicesBarText'),
        header: <SettingsDetailsHeader icon={IconType.DeviceBig} />,
      })}
      mobileHeader={{
        title: isSelecting && isPortrait ? '' : title,
        style: styles.header,
        rightContent: <DeviceSelectionMenu list={list} onDelete={confirm} />,
        ...(leave && {showBackButton: true, onBackPress: leave}),
      }}
      bigScreenHeader={
        leave && {
          title: toUpperCase(title),
          style: styles.header,
          showBackButton: true,
          onBackButtonPress: leave,
        }
      }
      containerStyle={isBigScreen && styles.container}
      onBackButtonPressed={leave}
    >
      {isBigScreen && !isSelecting && (
        <FocusParent style={styles.buttons}>
          <ZelvoButton
            text={t('settings.deleteDeviceButton')}
            hasTvPreferredFocus={(Boolean(register) && list.isLoading) || list.hasJustRemoved}
            onPress={thenFocusList(list.startSelecting)}
          />
        </FocusParent>
      )}
      <FocusParent onReady={onListReady} style={styles.list}>
        {list.retry ? <PageFailure onRetry={list.retry} /> : <DeviceList {...list} />}
      </FocusParent>
      {isBigScreen && isSelecting && (
        <FocusParent style={styles.buttons}>
          {renderButton('settings.deleteSelectedDevicesButton', confirm, !list.canRemove)}
          {renderButton('settings.cancel', thenFocusList(list.stopSelecting))}
        </FocusParent>
      )}
      {register && (
        <View>
          <FocusParent style={styles.buttons}>
            <ZelvoButton
              theme={isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Secondary}
              text={t('settings.registerButton')}
              disabled={isSelecting}
              onPress={register}
            />
          </FocusParent>
          <ZelvoText textType={TextType.Callout} style={styles.hint}>
            {t('settings.registerText')}
          </ZelvoText>
        </View>
      )}
      {list.isLoading && <Spinner style={styles.spinner} />}
      <ModalTestID id="modal_delete_registered_devices">
        <MessagePopup
          visible={isConfirming && isSelecting}
          title={t('settings.deleteDevicesPopup.title')}
          message={t('settings.deleteDevicesPopup.message')}
          positiveLabel={t('settings.delete')}
          negativeLabel={t('settings.cancel')}
          onPositive={() => void list.removeChosen()}
          onNegative={closeConfirmation}
          onClose={closeConfirmation}
        />
      </ModalTestID>
      <DeviceUnregistrationErrorPopup error={list.error} closePopup={list.clearError} />
      {list.renderPinRequest()}
    </SettingsDetails>
  );
}

export default SettingsRegisteredDevicesScreen;
