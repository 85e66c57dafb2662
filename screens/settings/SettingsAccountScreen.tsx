/*
 * Shows the account rows handed over as a route parameter and closes itself when there are none.
 * It fetches nothing: whoever navigates here supplies the rows, and the list renders what the
 * parameters hold at the time. An effect watches the focus and the number of rows, and goes back
 * once the screen is focused with an empty list.
 */
import {useTranslation} from 'react-i18next';
import {useExtraBottomPadding} from '@/components/kit/contexts';
import {DoubleBackground} from '@/components/kit/layout';
import {ListView, listViewHorizontalSpace, type ListItemProps} from '@/components/kit/lists/basic';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {ZelvoScreen} from '@/components/screen/ZelvoScreen';
import {useIsScreenFocused, useLazyEffect, useNavigation, useRouteParams} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;
/**
 * One shared array, so that the default for missing items keeps its identity from render to
 * render.
 */
const noItems: ListItemProps[] = [];

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    header: {backgroundColor: settingsScreen.headerBackground},
    list: {
      flexShrink: 1,
      width: '100%',
      maxWidth: 720,
      alignSelf: 'center',
      paddingHorizontal: listViewHorizontalSpace,
      paddingTop: margins.xLarge,
    },
  }),
);

/** The account's rows, which phones and tablets keep one level below the settings. */
export default function SettingsAccountScreen() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const listStyle = useExtraBottomPadding(styles.list);
  const navigation = useNavigation();
  const {accountSettingsItems: items = noItems} = useRouteParams<{accountSettingsItems: ListItemProps[]}>();
  const {isScreenFocused} = useIsScreenFocused();

  useLazyEffect(() => {
    // The rows may run out while another screen has the focus; going back then waits until this
    // one is focused again.
    if (isScreenFocused && items.length === 0) navigation?.goBack();
  }, [isScreenFocused, items.length]);

  return (
    <ZelvoScreen
      testID="screen_settings_my_account"
      showLiveChat
      mobileHeaderProps={{title: t('settings.myAccount'), style: styles.header}}
    >
      <DoubleBackground
        overlap={margins.medium}
        bottomStyle={defaultStyles.flex1}
        bottomChild={<ListView items={items} containerStyle={listStyle} />}
      />
    </ZelvoScreen>
  );
}
