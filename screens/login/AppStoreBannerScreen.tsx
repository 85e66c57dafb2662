/*
 * Shows the app store banner on the application's background, with a press on its settings button
 * leading to the settings screen.
 */
import {AppStoreBanner} from '@/components/appStoreBanner/AppStoreBanner';
import {AppBackground} from '@/components/screen/AppBackground';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useNavigation} from '@/foundation/hooks';
import {AppRoutes} from '@/foundation/ui/routes';
import {firstScreenCommonProps} from './firstScreenCommonProps';

/** All that a blocked mobile browser gets, besides the settings. */
export function AppStoreBannerScreen() {
  // May be undefined, hence the optional call below; a press then does nothing.
  const navigation = useNavigation();
  return (
    <ZelvoScreen {...firstScreenCommonProps} testID="screen_app_store_banner">
      <AppBackground />
      <AppStoreBanner onSettingsPress={() => navigation?.navigate(AppRoutes.Settings, {})} />
    </ZelvoScreen>
  );
}

export default AppStoreBannerScreen;
