import type {MenuIconType} from '@/components/kit/contexts';
import type {IconType} from '@/components/kit/icons';
import type {CMSLink} from '@/mw/cms/model/CMSLink';
import type {MenuAlignment, MenuType} from '@/mw/cms/model/Menu';
import type {MenuScreenParams} from './routeParams';

export type IconSet<Icon> = {active: Icon; inactive: Icon};

export type MenuIcon =
  | {type: MenuIconType.Uri; iconSet: IconSet<{uri: string}>}
  /** Without a set where the application knows no icon for the item's screen. */
  | {type: MenuIconType.Svg; iconSet: IconSet<IconType> | undefined};

/** One screen of the main navigation: a tab that holds a stack. */
export type NavigationScreen = {
  /** The item's screen, "_" and its slug. */
  route: string;
  /** The tab's name: the item's screen for the first item of that screen, `route` for later ones. */
  appRoute: string;
  /** The root of its stack. */
  screenType?: string | undefined;
  title: string;
  icon?: MenuIcon | undefined;
  link?: CMSLink | undefined;
  /** Opened first. */
  primary: boolean;
  position: MenuAlignment;
  type: MenuType;
  disabled: boolean;
  initialParams: Partial<MenuScreenParams>;
};

export type STBMenuEntry = {
  title: string;
  icon: MenuIcon;
  slug: string;
  type: MenuType;
  isDisabled: boolean;
  position: MenuAlignment;
};
