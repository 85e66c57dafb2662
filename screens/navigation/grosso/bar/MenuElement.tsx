import {memo, type Ref} from 'react';
import {useTranslation} from 'react-i18next';
import {NotificationsIndicator} from '@/components/header/NotificationsIndicator';
import {MenuIconType} from '@/components/kit/contexts/MenuIconType';
import type {InteractiveHandle} from '@/components/kit/focus';
import {IconButton} from '@/components/kit/inputs/IconButton';
import {createStyles} from '@/components/kit/styling';
import {alternateMenuIconSets} from '@/components/navigation/menuIcons';
import type {MenuIcon} from '@/components/navigation/NavigationScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import {MenuAlignment, MenuType} from '@/mw/cms/model/Menu';
import {DefaultMenuItemScreen} from '@/mw/cms/predefinedMenus';
import {mw} from '@/mw/mw';
import type {NotificationsIndicatorData} from '../notifications/LauncherNotification';
import {isNotificationsEntry, type BarEntry} from './arrangeEntries';
import {iconButtonMargin} from './barLayout';
import {MenuElementIcon} from './MenuElementIcon';
import {STBMenuButton} from './STBMenuButton';

const buttonSize = dimensions.icon.large;
const styles = createStyles({button: {width: buttonSize}, spaced: {marginHorizontal: iconButtonMargin}});
const seenIcon: MenuIcon = {
  type: MenuIconType.Svg,
  iconSet: alternateMenuIconSets[DefaultMenuItemScreen.LauncherNotifications],
};

interface Props extends NotificationsIndicatorData {
  entry: BarEntry;
  isSelected: boolean;
  focusPriority: number;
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
  const isBell = isNotificationsEntry(entry);
  const isProfile = type === MenuType.PROFILE;
  const shared = {
    selected: isSelected,
    disabled: isDisabled,
    focusPriority,
    onPress: () => onMenuButtonPress(name),
  };

  if (isBell && notificationsCount === 0 && !mw.configuration.isLauncher) return null;
  if (!isBell && position === MenuAlignment.CENTER)
    return <STBMenuButton ref={textButtonRef} text={title} {...shared} />;
  return (
    <IconButton
      {...shared}
      buttonSize={buttonSize}
      menuIconSelectionBorderSize={5}
      buttonStyle={[styles.button, !isProfile && styles.spaced]}
      description={isProfile ? t('common.switchProfile') : title}
      debugName={`STBMenuIconButton.${name}`}
      iconComponent={
        <MenuElementIcon {...{type, isSelected}} icon={isBell && notificationsSeen ? seenIcon : icon} />
      }
      renderImageOverlay={
        isBell ? () => <NotificationsIndicator notificationsCount={notificationsCount} /> : undefined
      }
    />
  );
});
