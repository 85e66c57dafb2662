import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {ZelvoInteractiveController} from '@/components/kit/focus';
import {ListView, listViewHorizontalSpace, ListViewSection} from '@/components/kit/lists/basic';
import {useCurrentProfile, useLoggedIn} from '@/components/kit/mwHooks';
import {SettingsLogoutButton} from '@/components/kit/profiles/SettingsLogoutButton';
import {createStyles} from '@/components/kit/styling';
import {useChangeEffect} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {getSettingsItems} from './settingsItems';
import type {SettingsListProps} from './SettingsListProps';
import {useConsentProbe} from './useConsentProbe';

export const settingsListHorizontalSpace = listViewHorizontalSpace;

const {margins} = dimensions;
const styles = createStyles({
  inset: {paddingHorizontal: settingsListHorizontalSpace},
  logout: {marginTop: margins.xLarge},
  column: {paddingStart: margins.xxLarge, paddingEnd: margins.xLarge, paddingBottom: margins.xxLarge},
  sheet: {width: '100%', maxWidth: 720, alignSelf: 'center', marginTop: margins.xLarge},
  section: {marginTop: margins.large},
  launcherRow: {paddingVertical: margins.xsmall},
});

function useSettingsList(props: SettingsListProps) {
  const {t} = useTranslation();
  const profile = useCurrentProfile();
  const consents = useConsentProbe();
  const logoutButton = mw.configuration.isLogoutEnabled && (
    <View style={[styles.inset, styles.logout]}>
      <SettingsLogoutButton
        onPress={mw.customer.isAnonymous ? props.onSignUpSignInPress : props.onLogoutPress}
      />
    </View>
  );
  return {...getSettingsItems(props, {profile, ...consents}, t), logoutButton};
}

function MobileList(props: SettingsListProps) {
  const {profileItems, accountItems, logoutButton} = useSettingsList(props);
  useChangeEffect(() => props.onAccountItemsChanged(accountItems), [accountItems.map(({id}) => id).join()]);
  return (
    <View style={useExtraBottomPadding(styles.sheet)}>
      <ListView items={profileItems} itemContainerStyle={styles.inset} />
      {logoutButton}
    </View>
  );
}

function BigScreenList(props: SettingsListProps) {
  const {t} = useTranslation();
  const isLoggedIn = useLoggedIn();
  const {profileItems, accountItems, systemItems, logoutButton} = useSettingsList(props);
  const itemContainerStyle = mw.configuration.isLauncher && styles.launcherRow;
  const sections = [
    {title: t('settings.profile'), items: isLoggedIn ? profileItems : [], itemContainerStyle},
    {title: t('settings.account'), items: isLoggedIn ? accountItems : [], itemContainerStyle},
    {title: t('settings.system'), items: systemItems},
  ].filter(({items}) => items.length > 0);
  return (
    <ZelvoInteractiveController omitGeometryCaching>
      <ScrollView contentContainerStyle={styles.column} showsVerticalScrollIndicator={false}>
        {sections.map(section => (
          <ListViewSection key={section.title} {...section} containerStyle={styles.section} />
        ))}
        {(isLoggedIn || mw.customer.isAnonymous) && logoutButton}
      </ScrollView>
    </ZelvoInteractiveController>
  );
}

export const SettingsList = memo(isMobile ? MobileList : BigScreenList);
