import type {Picture} from '@/foundation/domain';
import type {CMSFilter} from './CMSFilter';
import type {CMSLink} from './CMSLink';

export enum MenuType {
  /** From the CMS or the built-in menu. */
  DEFAULT = 'default',
  /** A function of the application. */
  NATIVE = 'native',
  LOGIN = 'login',
  PROFILE = 'profile',
}

/** Where the navigation shows an item. */
export enum MenuAlignment {
  TOP = 'top',
  CENTER = 'center',
  BOTTOM = 'bottom',
  ICON_AREA = 'icon-area',
  /** A route without a visible button. */
  HIDDEN = 'hidden',
}

export enum MenuSubcategoriesMode {
  InlineList = 'InlineList',
  Grouped = 'Grouped',
}

export interface MenuInit {
  title: string;
  /** Tells the item from all others. */
  slug: string;
  /** Name of the screen that the item opens. */
  screen: string;
  pictures?: Picture[] | undefined;
  items?: Menu[] | undefined;
  screenParameters?: Record<string, unknown> | undefined;
  filter?: CMSFilter | undefined;
  link?: CMSLink | undefined;
  position?: MenuAlignment | null | undefined;
  type?: MenuType | '' | null | undefined;
  isAdult?: boolean | undefined;
  isDisabled?: boolean | undefined;
  primary?: boolean | undefined;
  subcategoriesMode?: MenuSubcategoriesMode | null | undefined;
  backgroundColor?: string | undefined;
  backgroundGradientPrimaryColor?: string | undefined;
  backgroundGradientSecondaryColor?: string | undefined;
  isStandIn?: boolean | undefined;
}

/** A menu or one of its items. */
export class Menu {
  static readonly empty = new Menu({title: '', slug: '', screen: ''});

  title: string;
  slug: string;
  screen: string;
  pictures: Picture[];
  items: Menu[];
  screenParameters: Record<string, unknown>;
  /** The content that a category lists. */
  filter: CMSFilter | undefined;
  link: CMSLink | undefined;
  position: MenuAlignment;
  type: MenuType;
  isAdult: boolean;
  /** Shown, but not to be chosen. */
  isDisabled: boolean;
  primary: boolean;
  subcategoriesMode: MenuSubcategoriesMode;
  backgroundColor: string | undefined;
  backgroundGradientPrimaryColor: string | undefined;
  backgroundGradientSecondaryColor: string | undefined;
  /** For the operator's own, which did not come but may well come later. */
  isStandIn: boolean;

  constructor(init: MenuInit) {
    this.title = init.title;
    this.slug = init.slug;
    this.screen = init.screen;
    this.pictures = init.pictures ?? [];
    this.items = init.items ?? [];
    this.screenParameters = init.screenParameters ?? {};
    this.filter = init.filter;
    this.link = init.link;
    this.position = init.position ?? MenuAlignment.CENTER;
    this.type = init.type || MenuType.DEFAULT;
    this.isAdult = init.isAdult ?? false;
    this.isDisabled = init.isDisabled ?? false;
    this.primary = init.primary ?? false;
    this.subcategoriesMode = init.subcategoriesMode ?? MenuSubcategoriesMode.Grouped;
    this.backgroundColor = init.backgroundColor;
    this.backgroundGradientPrimaryColor = init.backgroundGradientPrimaryColor;
    this.backgroundGradientSecondaryColor = init.backgroundGradientSecondaryColor;
    this.isStandIn = init.isStandIn ?? false;
  }

  getType(): string {
    return 'Menu';
  }
}
