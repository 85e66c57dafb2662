/*
 * Offers registration and guest browsing under a divider, each only if the configuration allows
 * it; with neither, the divider is left out too. Registration leads to its own screen or to a
 * popup saying that it is not available, depending on the registration type. Guest browsing calls
 * loginAnonymously from the application context and leaves what follows to it.
 */
import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {AppContext} from '@/components/app/AppContext';
import {formStyles} from '@/components/form/formStyles';
import {InfoPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {buttonTextPostProcessor, FormButton} from '@/components/payments/shared/FormButton';
import {Log} from '@/foundation/core/log';
import {useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {AccountRegistrationType} from '@/packages/brand/current';
import {Divider} from './Divider';

/**
 * On a big screen the buttons stand side by side, as wide as their text but not below the minimum;
 * elsewhere they are stacked and take the width of a form column.
 */
const styles = createStyles({
  buttons: isBigScreen ? {flexDirection: 'row', justifyContent: 'center'} : {},
  button: isBigScreen
    ? {width: 'auto', minWidth: dimensions.inputs.width.login, marginHorizontal: dimensions.margins.small}
    : formStyles.column,
});

/** For those without an account: to make one, or to look around as a guest. */
export function LoginAlternatives() {
  const {t} = useTranslation();
  const {loginAnonymously} = useContext(AppContext);
  const navigation = useNavigation();
  const [isRefusalVisible, setRefusalVisible] = useState(false);
  const {registrationType, isGuestBrowsingEnabled} = mw.configuration;
  // Any type but Disabled shows the button, even one that register answers with the popup.
  const offersRegistration = registrationType !== AccountRegistrationType.Disabled;
  // This return has to stay below the hooks, because React expects the same hooks in the same
  // order at each render.
  if (!offersRegistration && !isGuestBrowsingEnabled) return null;

  // Only Full navigates. A type that is neither Full nor Disabled gets this far as well, and ends
  // in the popup.
  const register = () => {
    if (registrationType === AccountRegistrationType.Full) navigation?.navigate(AppRoutes.Registration, {});
    else setRefusalVisible(true);
  };
  // A failure is caught and logged, so the rejection does not go unhandled; nothing is shown for
  // it here, and the button can be pressed again.
  const browse = () =>
    void loginAnonymously().catch((error: unknown) =>
      Log.error('CredentialsScreen', 'onBrowseWithoutAccountPressed: error during anonymous login', error),
    );

  return (
    <>
      <Divider label={t('common.or')} />
      <View style={styles.buttons}>
        {offersRegistration && (
          <FormButton
            testID="button_register"
            text={t('credentials.registerAccount', {postProcess: buttonTextPostProcessor})}
            // On a big screen "Login" wears it, and should be the loudest.
            useSpecialPrimaryStyling={!isBigScreen}
            onPress={register}
            style={styles.button}
          />
        )}
        {isGuestBrowsingEnabled && (
          <FormButton
            testID="button_browse_without_account"
            text={t('credentials.browseWithoutAccount', {postProcess: buttonTextPostProcessor})}
            onPress={browse}
            style={styles.button}
          />
        )}
      </View>
      {isRefusalVisible && (
        <InfoPopup
          visible
          title={t('credentials.registrationNotAvailable.title')}
          message={t('credentials.registrationNotAvailable.message')}
          onClose={() => setRefusalVisible(false)}
        />
      )}
    </>
  );
}
