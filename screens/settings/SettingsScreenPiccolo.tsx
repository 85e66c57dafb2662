/*
 * Stacks the profile switcher and the settings list in a single scroll view, with the modals
 * outside it. The handlers arrive ready-made from the parent, and the list is given no active
 * route, since there is no pane beside it. Anonymous customers get the list without the switcher.
 */
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {DoubleBackground} from '@/components/kit/layout';
import {defaultSize} from '@/components/kit/profiles/roundPictureSize';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useNavigation} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {mw} from '@/mw/mw';
import {SettingsList} from './list/SettingsList';
import type {SettingsLayoutProps} from './SettingsLayoutProps';

/**
 * The module is imported dynamically and its named export picked out. Until it arrives, a plain
 * view as high as a profile picture plus a margin stands in.
 */
const AnimatedProfileSwitcher = loadOnDemand(
  async () =>
    (await import('@/components/profileManagement/AnimatedProfileSwitcher')).AnimatedProfileSwitcher,
  // Keeps its place, so that no row moves under the finger.
  <View style={{height: defaultSize + dimensions.margins.xxLarge}} />,
);

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({header: {backgroundColor: settingsScreen.headerBackground}}),
);

/** One list under the profiles; its rows open screens of their own. */
export function SettingsScreenPiccolo({style, navigators, handlers, modals}: SettingsLayoutProps) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  const {blockedMobileWebApp, enabledRegistrationAppStoreRedirection} = mw.configuration;
  // False when neither flag is set, and spreading false adds no props, so the header keeps its
  // defaults. With either flag set the header shows a back button.
  const backToBanner = (blockedMobileWebApp || enabledRegistrationAppStoreRedirection) && {
    showBackButton: true,
    // Goes to the banner screen by name and not one step back, so it works even where the history
    // is empty.
    onBackPress: () => navigation?.navigate(AppRoutes.AppStoreBannerScreen, {}),
  };

  return (
    <ZelvoScreen
      testID="screen_settings"
      style={style}
      showLiveChat
      mobileHeaderProps={{title: t('settings.header'), style: styles.header, ...backToBanner}}
    >
      <ScrollView showsVerticalScrollIndicator={false}>
        <DoubleBackground
          overlap={dimensions.margins.small}
          topChild={
            !mw.customer.isAnonymous && <AnimatedProfileSwitcher onAddNewPress={navigators.profileWizard} />
          }
          bottomChild={
            <View testID="settings_menu">
              <SettingsList {...handlers} />
            </View>
          }
        />
      </ScrollView>
      {modals}
    </ZelvoScreen>
  );
}
SettingsScreenPiccolo.displayName = 'SettingsScreenPiccolo';
