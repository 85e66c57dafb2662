/*
 * Offers the ways on from the welcome page: a sign-up or sign-in button when the CMS page asks for
 * it, and guest browsing when the configuration allows it. Both layouts render it as a fragment,
 * so the container around it decides whether the buttons stand in a row or a column.
 */
import {useTranslation} from 'react-i18next';
import type {StyleProp, ViewStyle} from 'react-native';
import {mainButtonTheme} from '@/components/form/formStyles';
import {ZelvoButton} from '@/components/kit/buttons';
import {isDesktopBrowser} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import type {WelcomeLayoutProps} from './WelcomeLayoutProps';

interface Props extends WelcomeLayoutProps {
  isChangingBackOffice: boolean;
  buttonStyle: StyleProp<ViewStyle>;
}

/**
 * While the back office is being changed only guest browsing disappears; the sign-in button
 * depends on the CMS page alone.
 */
export function WelcomeButtons({cmsPage, isChangingBackOffice, buttonStyle, ...handlers}: Props) {
  const {t} = useTranslation();
  return (
    <>
      {cmsPage.showSignUpSignInButton && (
        <ZelvoButton
          theme={mainButtonTheme}
          text={t('common.signUpSignIn')}
          hasTvPreferredFocus
          useSpecialPrimaryStyling={isDesktopBrowser}
          onPress={handlers.onLoginScreenPressed}
          style={buttonStyle}
        />
      )}
      {!isChangingBackOffice && mw.configuration.isGuestBrowsingEnabled && (
        <ZelvoButton
          text={t('credentials.browseWithoutAccount')}
          onPress={handlers.onBrowseWithoutAccountPressed}
          style={buttonStyle}
        />
      )}
    </>
  );
}
