import type {STBMenuEntry} from '@/components/navigation/NavigationScreen';
import {MenuAlignment, MenuType} from '@/mw/cms/model/Menu';
import {DefaultMenuItemSlug} from '@/mw/cms/predefinedMenus';

/** `name` is that of its tab. */
export type BarEntry = STBMenuEntry & {name: string};

const maxTextButtons = 6;
const notificationsSlug: string = DefaultMenuItemSlug.BigScreenNotifications;

export const isNotificationsEntry = ({slug}: STBMenuEntry): boolean => slug === notificationsSlug;

const isIcon = ({position}: BarEntry) =>
  position === MenuAlignment.ICON_AREA || position === MenuAlignment.BOTTOM;
const isAccount = ({type}: BarEntry) => type === MenuType.PROFILE || type === MenuType.LOGIN;

/** The three groups of the bar. Hidden items are routes only; text buttons beyond the sixth find no room. */
export function arrangeEntries(entries: readonly BarEntry[]) {
  const shown = entries.filter(({position}) => position !== MenuAlignment.HIDDEN);
  const others = shown.filter(entry => !isIcon(entry));
  const texts = others.filter(entry => !isAccount(entry));
  // The built-in menu has them in seventh place, and nothing else leads to signing out.
  const settingsWithoutRoom = texts
    .slice(maxTextButtons)
    .filter(({slug}) => slug.includes(DefaultMenuItemSlug.Settings))
    .map(entry => ({...entry, position: MenuAlignment.ICON_AREA}));
  return {
    textButtons: texts.slice(0, maxTextButtons),
    icons: [...shown.filter(isIcon), ...settingsWithoutRoom],
    rightIcons: others.filter(isAccount),
  };
}

/** The focus enters the bar at the highest. */
export function getFocusPriority(entry: STBMenuEntry, isSelected: boolean, isPanelVisible: boolean): number {
  if (isPanelVisible && isNotificationsEntry(entry)) return 2;
  if (entry.isDisabled) return isSelected ? 2 : 0;
  return isSelected && !isPanelVisible ? 2 : 1;
}
