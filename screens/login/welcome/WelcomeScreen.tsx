/*
 * Shows the operator's welcome page before the login, in a layout chosen by device. The page and
 * the guest browsing handler come from WelcomeScreenContext, while the sign-in and link handlers
 * are made here. All of them go down to the layout as WelcomeLayoutProps. When loading has ended
 * without a page, the screen frame stays but has no layout in it.
 */
import {useContext} from 'react';
import {FocusParent} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import {openOperatorLink} from '@/components/login/openOperatorLink';
import {Spinner} from '@/components/login/Spinner';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {Log} from '@/foundation/core/log';
import {useNavigation} from '@/foundation/hooks';
import {isMobile, isSmartTV} from '@/foundation/platform';
import {AppRoutes} from '@/foundation/ui/routes';
import {firstScreenCommonProps} from '../firstScreenCommonProps';
import {LoadingScreen} from '../LoadingScreen';
import {LoginTestIDs} from '../LoginTestIDs';
import {WelcomeScreenContext} from './WelcomeScreenContext';

const TAG = 'WelcomeScreen';

/**
 * Created at module level so that the component keeps its identity between renders; made inside
 * WelcomeScreen it would remount the layout each time. Only the chosen layout's module is
 * imported.
 */
const Layout = loadOnDemand(
  async () => (await (isMobile ? import('./WelcomeScreenPiccolo') : import('./WelcomeScreenGrosso'))).default,
  <Spinner />,
);

/**
 * Returns without waiting for the link to open; both outcomes are only logged, so a failure leaves
 * the welcome page as it is.
 */
function openLink(link: string): void {
  if (isSmartTV) return;
  openOperatorLink(link).then(
    () => Log.info(TAG, 'Opened link from welcome page', link),
    (error: unknown) => Log.error(TAG, 'Error when opening link from welcome page', error, link),
  );
}

/** The operator's greeting before the login. */
export function WelcomeScreen() {
  const {loading, welcomePage, onBrowseWithoutAccountPressed} = useContext(WelcomeScreenContext);
  const navigation = useNavigation();
  if (loading) return <LoadingScreen />;
  return (
    <ZelvoScreen {...firstScreenCommonProps} testID="screen_welcome" showLiveChat>
      <LoginTestIDs>
        <FocusParent enterStrategy="byPriority" style={defaultStyles.flex1}>
          {welcomePage && (
            <Layout
              cmsPage={welcomePage}
              onLoginScreenPressed={() => navigation?.navigate(AppRoutes.Credentials, {})}
              onBrowseWithoutAccountPressed={onBrowseWithoutAccountPressed}
              onLinkPress={openLink}
            />
          )}
        </FocusParent>
      </LoginTestIDs>
    </ZelvoScreen>
  );
}

export default WelcomeScreen;
