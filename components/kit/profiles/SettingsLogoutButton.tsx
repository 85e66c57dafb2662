import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isPhone, isTablet} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {mw} from '@/mw/mw';

const {buttons, margins} = dimensions;

const styles = createStyles({
  button: {
    height: buttons.large,
    marginTop: isPhone ? margins.xsmall : margins.large,
    marginBottom: isBigScreen ? margins.xxxLarge : margins.small,
    ...(isTablet ? {alignSelf: 'center', minWidth: 300} : {alignSelf: 'stretch'}),
  },
});

interface Props {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** Signs out; a guest signs in with it instead. */
export function SettingsLogoutButton({onPress, style}: Props) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const {isAnonymous} = mw.customer;
  if (isAnonymous && !mw.configuration.isSignUpSignInEnabledInSettings) return null;
  const text = t(isAnonymous ? 'common.signUpSignIn' : 'settings.logout');
  return (
    <ZelvoButton
      theme={ZelvoButtonTheme.Primary}
      text={isBigScreen ? toUpperCase(text) : text}
      onPress={onPress}
      style={[styles.button, style]}
    />
  );
}
SettingsLogoutButton.displayName = 'SettingsLogoutButton';
