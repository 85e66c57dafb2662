/*
 * Turns CMS menus into the categories of the VOD screens and holds values those screens share.
 * Leaving out hero and dynamic banners means that splitPage, given this list, falls back to the
 * first hotspot of a page.
 */
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {LinkType, type CMSLink} from '@/mw/cms/model/CMSLink';
import {ComponentType} from '@/mw/cms/model/Component';
import {MenuSubcategoriesMode, type Menu} from '@/mw/cms/model/Menu';

export interface VodCategory {
  label: string;
  children: VodCategory[];
  inlineSubcategories: boolean;
  /** Of its menu. */
  slug?: CMSLink | undefined;
  page?: CMSLink | undefined;
  isAdult: boolean;
  backgroundImageUrl?: string | undefined;
  backgroundImageColor?: string | undefined;
  backgroundGradient?: readonly string[] | undefined;
}

export const vodCategoryScreenMargin = isMobile
  ? dimensions.margins.large
  : dimensions.mainMenu.marginHorizontal;

export const mapMenuSlugToLink = (slug: string): CMSLink => ({type: LinkType.MENU, slug});

/**
 * Only this level is mapped: children starts out empty and the background fields stay unset. On a
 * big screen subcategories are inline whatever the menu's own mode.
 */
export const mapMenuToVodCategory = ({title, slug, link, isAdult, subcategoriesMode}: Menu): VodCategory => ({
  label: title,
  children: [],
  inlineSubcategories: isBigScreen || subcategoriesMode === MenuSubcategoriesMode.InlineList,
  slug: mapMenuSlugToLink(slug),
  page: link,
  isAdult,
});

/** What the pages of categories leave out. */
export const getUnsupportedPromotionalBannerTypes = (): ComponentType[] => [
  ComponentType.HeroBanner,
  ComponentType.DynamicBanner,
];
