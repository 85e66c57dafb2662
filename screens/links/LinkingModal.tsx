/*
 * Shows an overlay with a login hint when a link to media content arrives and the viewer is not
 * authorized. `LinkingContext` supplies the path and remembers that the hint was given, so it
 * stays away after a remount of this component. Visibility itself is local: closing starts the
 * fade, and the end of the fade takes the overlay out.
 */
import {useContext, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FullScreenOverlay} from '@/components/fullScreenOverlay/FullScreenOverlay';
import {useFadeInOut} from '@/components/fullScreenOverlay/useFadeInOut';
import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLazyEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {useLocalized} from '@/i18n/useLocalized';
import {LinkingContext} from './LinkingContext';
import {getNavigationPath} from './linkQueries';
import {assetRouteName} from './specialLinks';

const styles = createStyles({text: {textAlign: 'center'}});

/** Tells, once, that the content of a link needs a login. */
export function LinkingModal({authorized}: {authorized: boolean}) {
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  const {initialPath = '', unauthorizedHandled, setUnauthorizedHandled} = useContext(LinkingContext);
  const [isVisible, setVisible] = useState(false);
  // The overlay is removed only when the fade has ended; hiding it in `onClose` would cut the
  // animation off.
  const {fadeStyle, fadeIn, fadeOut} = useFadeInOut({onFadeOut: () => setVisible(false)});
  useLazyEffect(() => {
    // Looks for the names anywhere in the path, so a content screen deep in a stack counts too.
    const namesContent = [AppRoutes.MediaDetail, assetRouteName].some(name => initialPath.includes(name));
    // These exits leave `unauthorizedHandled` as it is, so a later path can still bring the hint.
    if (authorized || unauthorizedHandled || !getNavigationPath(initialPath) || !namesContent) return;
    setVisible(true);
    setUnauthorizedHandled(true);
    fadeIn();
  }, [initialPath]);
  // Stands below the hooks, which React needs in the same order on every render.
  if (!isVisible) return null;
  return (
    <FullScreenOverlay
      title=""
      closeLabel={toUpperCase(t('common.login'))}
      buttonTheme={isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Quinary}
      onClose={fadeOut}
      overlayStyle={fadeStyle}
      debugName="LinkingModal"
    >
      <ZelvoText textType={TextType.FullScreenOverlay} style={styles.text}>
        {t('webDeepLinking.unauthorized')}
      </ZelvoText>
    </FullScreenOverlay>
  );
}
