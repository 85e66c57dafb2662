/*
 * Wraps the payment methods list in a screen frame, in one variant for big screens and one for the
 * rest. Both take their list props, menu, popups and back handler from `usePaymentMethods`, so
 * they differ in header, focus handling and the way back to the subscriptions. The variant is
 * picked once, when the module loads, and then put behind the PIN wrapper.
 */
import {StackActions} from '@react-navigation/native';
import {useTranslation} from 'react-i18next';
import {BigScreenBackButtonPosition} from '@/components/header/BigScreenHeaderProps';
import {STBMenuState} from '@/components/kit/contexts';
import {FocusParent, ZelvoInteractiveController} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useFocusOnAppear, useNavigation} from '@/foundation/hooks';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {PostProcessors} from '@/i18n';
import {useSettingsNavigators, withPinProtection} from '../navigation';
import {PaymentMethodsList} from './PaymentMethodsList';
import {usePaymentMethods} from './usePaymentMethods';

const testID = 'screen_payments_methods';
const titleKey = 'subscription.managePaymentMethods';

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({header: {backgroundColor: settingsScreen.headerBackground}}),
);

/**
 * A component of its own, so that the hook runs beneath the `FocusParent` it is rendered in;
 * called in the screen's body it would run above it. As it follows the list, its effects run after
 * the list's when both mount together.
 */
function FocusOnAppear() {
  useFocusOnAppear();
  return null;
}

function SettingsPaymentMethodsScreenGrosso() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {list, menu, popups, goBack} = usePaymentMethods(
    'SettingsPaymentMethodsScreen',
    useSettingsNavigators(),
  );
  return (
    <ZelvoScreen
      testID={testID}
      embedded
      menuState={STBMenuState.Above}
      showBigScreenHeader
      bigScreenHeaderProps={{
        title: t(titleKey, {postProcess: PostProcessors.ToUpperCase}),
        style: styles.header,
        showBackButton: true,
        backButtonPosition: BigScreenBackButtonPosition.Left,
        onBackButtonPress: goBack,
      }}
    >
      <FocusParent style={defaultStyles.view}>
        <ZelvoInteractiveController omitGeometryCaching>
          <PaymentMethodsList {...list} menu={menu} />
        </ZelvoInteractiveController>
        <FocusOnAppear />
      </FocusParent>
      {popups}
    </ZelvoScreen>
  );
}

function SettingsPaymentMethodsScreenPiccolo() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // `popTo` goes back to a subscriptions screen that is already on the stack instead of piling a
  // second one on top.
  const {list, menu, popups, goBack} = usePaymentMethods('SettingsPaymentMethodsScreenPiccolo', {
    subscriptions: () => navigation?.dispatch(StackActions.popTo(AppRoutes.SettingsSubscriptions, {})),
  });
  // On phones the title is blank in delete mode, which leaves the header to the menu. The header
  // button and the screen's own back event share `goBack`, so both leave delete mode first.
  return (
    <ZelvoScreen
      testID={testID}
      onBackButtonPressed={goBack}
      mobileHeaderProps={{
        title: isPhone && list.deleteMode ? '' : t(titleKey),
        style: styles.header,
        rightContent: menu,
        onBackPress: goBack,
      }}
    >
      <PaymentMethodsList {...list} />
      {popups}
    </ZelvoScreen>
  );
}

export const SettingsPaymentMethodsScreen = withPinProtection(
  isBigScreen ? SettingsPaymentMethodsScreenGrosso : SettingsPaymentMethodsScreenPiccolo,
);

export default SettingsPaymentMethodsScreen;
