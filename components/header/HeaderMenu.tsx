/*
 * Turns the header entries of the navigation context's menu into a row of icon buttons. Each entry
 * pairs a menu item with its navigation target. The item supplies the label, the icon and the
 * disabled state, and a press goes through the context before it reaches the navigator.
 */
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {useAppNavigationContext} from '@/components/navigation/AppNavigationContext';
import {getHeaderEntries, type HeaderEntry} from '@/components/navigation/getScreensFromMenu';
import {MenuIconImage} from '@/components/navigation/MenuIconImage';
import {getMenuIcon} from '@/components/navigation/menuIcons';
import {getOperatorLogoUrl, routeNameForMenu} from '@/components/navigation/menuItems';
import {Log} from '@/foundation/core/log';
import {useNavigation} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {DefaultMenuItemSlug} from '@/mw/cms/predefinedMenus';

const TAG = 'HeaderMenu.piccolo';
const size = dimensions.icon.xxsmall;
/**
 * Yields a single colour rather than a style sheet, as the icons take it as a prop.
 */
const colorUpdater = new StylesUpdater(({screenHeader}) => screenHeader.icon);
const settingsSlug: string = DefaultMenuItemSlug.Settings;

function HeaderMenuOptionComponent({item, target, operatorLogoUrl}: HeaderEntry & {operatorLogoUrl: string}) {
  const navigation = useNavigation();
  const {onNavigationPress} = useAppNavigationContext();
  const color = useStyles(colorUpdater);
  // A disabled item keeps its button, but a press only logs a warning. Otherwise the context is
  // asked first, and a truthy answer from onNavigationPress means that no navigation follows here.
  const open = () => {
    if (item.isDisabled) Log.warn(TAG, `${item.title} screen is disabled`);
    else if (!onNavigationPress(target)) navigation?.navigate(target, {operatorLogoUrl});
  };
  // Settings without pictures of its own gets the user icon; with at least one picture it is drawn
  // like the other items.
  return (
    <ZelvoButton
      theme={ZelvoButtonTheme.Icon}
      accessibilityLabel={item.title}
      testID={`button_${item.slug}`}
      onPress={open}
    >
      {item.slug === settingsSlug && item.pictures.length === 0 ? (
        <Icon type={IconType.User} {...{size, color}} />
      ) : (
        <MenuIconImage source={getMenuIcon(item)} iconSize={size} iconColor={color} />
      )}
    </ZelvoButton>
  );
}

/** The top items of the main menu, which have no tab. */
export function HeaderMenu() {
  // The slug is the React key, so entries in one menu need distinct slugs.
  const {menu} = useAppNavigationContext();
  return getHeaderEntries(menu).map(entry => (
    <HeaderMenuOptionComponent
      key={entry.item.slug}
      {...entry}
      operatorLogoUrl={getOperatorLogoUrl(menu, routeNameForMenu(entry.item))}
    />
  ));
}
