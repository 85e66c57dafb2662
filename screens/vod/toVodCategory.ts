/*
 * Builds on the plain mapping of a menu. The children get that mapping only, and a gradient needs
 * both of its colours: with just one set it stays undefined.
 */
import {mapMenuToVodCategory, type VodCategory} from '@/components/pages/data/vodCategory';
import type {Menu} from '@/mw/cms/model/Menu';

/** With its children and its background. */
export function toVodCategory(menu: Menu): VodCategory {
  const {backgroundGradientPrimaryColor: start, backgroundGradientSecondaryColor: stop} = menu;
  return {
    ...mapMenuToVodCategory(menu),
    children: menu.items.map(mapMenuToVodCategory),
    backgroundImageUrl: menu.pictures.find(({type}) => type === 'background-horizontal')?.url,
    backgroundImageColor: menu.backgroundColor,
    backgroundGradient: start && stop ? [start, stop] : undefined,
  };
}
