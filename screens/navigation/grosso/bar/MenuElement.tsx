/*
 * Turns one entry of the menu bar into the right kind of button. Notifications get an icon with a
 * counter, centred entries a text, and the others a plain icon. All three share the same label,
 * state and press handler, which reports the entry's name to the bar's owner.
 */
import {memo, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {MenuIconType} from '@/components/kit/contexts/MenuIconType';
import type {InteractiveHandle} from '@/components/kit/focus';
import {alternateMenuIconSets} from '@/components/navigation/menuIcons';
import type {MenuIcon} from '@/components/navigation/NavigationScreen';
import {MenuAlignment, MenuType} from '@/mw/cms/model/Menu';
import {DefaultMenuItemScreen} from '@/mw/cms/predefinedMenus';
import type {NotificationsIndicatorData} from '../notifications/LauncherNotification';
import {isNotificationsEntry, type BarEntry} from './arrangeEntries';
import {MenuElementIcon} from './MenuElementIcon';
import {STBMenuButton} from './STBMenuButton';
import {NotificationsMenuIconButton, STBMenuIconButton} from './STBMenuIconButton';

/**
 * Stands in for the entry's own icon once the notifications have been seen.
 */
const seenIcon: MenuIcon = {
  type: MenuIconType.Svg,
  iconSet: alternateMenuIconSets[DefaultMenuItemScreen.LauncherNotifications],
};

/**
 * The counter and the seen flag come with every entry, though only the notifications button uses
 * them.
 */
interface Props extends NotificationsIndicatorData {
  entry: BarEntry;
  isSelected: boolean;
  focusPriority: number;
  /**
   * Reaches only a centred text button; icon entries leave it unset.
   */
  textButtonRef: Ref<InteractiveHandle | null> | undefined;
  onMenuButtonPress: (tab: string) => void;
}

/** One entry of the bar: a text in the centre, an icon elsewhere. */
export const MenuElement = memo(function MenuElement({
  entry,
  isSelected,
  focusPriority,
  textButtonRef,
  onMenuButtonPress,
  notificationsCount,
  notificationsSeen,
}: Props) {
  const {t} = useTranslation();
  const {name, title, type, icon, position, isDisabled} = entry;
  const isProfile = type === MenuType.PROFILE;
  // A profile entry shown as an icon is labelled with the translated phrase for switching
  // profiles, while in the centre it keeps its title from the menu.
  const button = {
    text: isProfile && position !== MenuAlignment.CENTER ? t('common.switchProfile') : title,
    selected: isSelected,
    disabled: isDisabled,
    focusPriority,
    onPress: () => onMenuButtonPress(name),
  };
  // Extends the shared props for the two icon buttons. The icon is a parameter because
  // notifications may swap theirs, while the others pass their own.
  const withIcon = (shown: MenuIcon) => ({
    ...button,
    name,
    iconComponent: <MenuElementIcon {...{type, isSelected}} icon={shown} />,
  });

  // Tested before the position, so that a notifications entry keeps its icon and counter even if
  // it is placed in the centre.
  if (isNotificationsEntry(entry))
    return (
      <NotificationsMenuIconButton
        {...withIcon(notificationsSeen ? seenIcon : icon)}
        count={notificationsCount}
      />
    );
  if (position === MenuAlignment.CENTER) return <STBMenuButton ref={textButtonRef} {...button} />;
  // What remains stands outside the centre; profile entries are the ones drawn without margins.
  return <STBMenuIconButton {...withIcon(icon)} hasMargins={!isProfile} />;
});
