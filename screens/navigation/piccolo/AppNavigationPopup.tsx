/*
 * Lists the screens from the navigation context in a modal, each with its icon, above a close
 * button. Choosing one either hands it to onNavigationPress or dispatches a navigation to the root
 * navigator, and then asks the owner to close the list. Whether the list is visible is decided
 * outside; nothing here keeps state.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers/ModalSelect';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {useAppNavigationContext} from '@/components/navigation/AppNavigationContext';
import {MenuIconImage} from '@/components/navigation/MenuIconImage';
import type {NavigationScreen} from '@/components/navigation/NavigationScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import {CustomMenuItemRoute} from '@/mw/cms/predefinedMenus';
import type {NavigationRef} from '../NavigationRef';

const {margins, icon} = dimensions;

/**
 * Besides real styles this holds plain colours, which are passed on as props, so that both follow
 * the theme together. The close button's radius is more than half its side, which makes it round:
 * with an icon of 24 and a padding of 8, the side is 40 and the radius 32.
 */
const stylesUpdater = new StylesUpdater(({mainMenu, defaultColors}) =>
  createStyles({
    background: mainMenu.background,
    textColor: mainMenu.button.text.active,
    iconColor: defaultColors.icon,
    title: {color: mainMenu.button.text.active},
    icon: {width: icon.xsmall},
    close: {
      alignSelf: 'center',
      marginBottom: margins.xLarge,
      padding: margins.small,
      borderRadius: icon.small + margins.small,
      backgroundColor: mainMenu.button.text.active,
    },
  }),
);

/**
 * Inverts the colours of the list: the cross has the menu's background colour and lies on a disc
 * in the colour of active text.
 */
function AppNavigationPopupCloseButton({onPress}: {onPress: () => void}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <Interactive
      activeOpacity={1}
      accessibilityLabel={t('common.close')}
      onPress={onPress}
      style={styles.close}
      testID="button_close"
    >
      <Icon type={IconType.Exit} size={icon.small} color={styles.background} />
    </Interactive>
  );
}

type Props = {visible: boolean; onClose: () => void; navigationRef: NavigationRef};

/** Every screen of the menu, for a phone that has no room for all their tabs. */
export function AppNavigationPopup({visible, onClose, navigationRef}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {screensInformation, onNavigationPress} = useAppNavigationContext();
  // Takes the whole record and not just the route, because the initial parameters have to travel
  // along with the name.
  const choose = ({appRoute, initialParams}: NavigationScreen) => {
    // Aimed at the tabs: the stack in front may hold a route of the same name.
    const target = navigationRef.getRootState()?.key;
    // Matches any route name that contains this one, not just the exact name. Such a screen is
    // left entirely to onNavigationPress, and its answer is not looked at.
    if (appRoute.includes(CustomMenuItemRoute.VoucherRedemption)) onNavigationPress(appRoute);
    else if (target)
      navigationRef.dispatch({type: 'NAVIGATE', payload: {name: appRoute, params: initialParams}, target});
    // Runs in every case, also when there is no root state yet and nothing could be dispatched.
    onClose();
  };
  // The route name serves as the option's key, so it has to be unique among the screens. The
  // record itself is the value, which spares choose a second lookup.
  return (
    <ModalSelect<NavigationScreen>
      {...{visible, onClose}}
      title={t('phoneMenu.title')}
      titleStyle={styles.title}
      contentBackgroundColor={styles.background}
      maxRows={8}
      showsScrollIndicator
      options={screensInformation.map(screen => ({
        key: screen.appRoute,
        label: screen.title,
        labelColor: styles.textColor,
        value: screen,
      }))}
      onChange={choose}
      renderOptionIcon={screen => (
        <View style={styles.icon}>
          <MenuIconImage source={screen.icon} iconSize={icon.xsmall} iconColor={styles.iconColor} />
        </View>
      )}
      bottomSection={<AppNavigationPopupCloseButton onPress={onClose} />}
    />
  );
}
