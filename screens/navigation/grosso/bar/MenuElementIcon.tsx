import {Icon, IconType} from '@/components/kit/icons';
import {useCurrentAvatar} from '@/components/kit/mwHooks/currentProfile';
import {AvatarImage} from '@/components/kit/profiles/AvatarImage';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {MenuIconImage} from '@/components/navigation/MenuIconImage';
import type {MenuIcon} from '@/components/navigation/NavigationScreen';
import {dimensions} from '@/foundation/ui/dimensions';
import {MenuType} from '@/mw/cms/model/Menu';

const {icon: sizes, margins} = dimensions;

export const stylesUpdater = new StylesUpdater(({defaultColors, mainMenu}) => ({
  iconColor: defaultColors.icon,
  tintColor: mainMenu.button.icon.focused,
}));

const CurrentAvatar = () => <AvatarImage avatar={useCurrentAvatar()} size={sizes.large} />;

export function MenuElementIcon({
  type,
  icon,
  isSelected,
}: {
  type: MenuType;
  icon: MenuIcon;
  isSelected: boolean;
}) {
  const colors = useStyles(stylesUpdater);
  if (type === MenuType.PROFILE) return <CurrentAvatar />;
  if (type === MenuType.LOGIN) return <Icon type={IconType.Login} size={sizes.large - margins.medium} />;
  return <MenuIconImage source={icon} isSelected={isSelected} iconSize={sizes.medium} {...colors} />;
}
