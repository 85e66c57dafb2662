import {deviceInfo} from '@/foundation/device';
import {i18n} from '@/i18n';
import {LinkType} from './CMSLink';
import {defaultMenus, mainMenuSlug, type MenuDefinitions} from './defaultMenus';
import {Menu} from './Menu';

/** Follows the language of the user interface for as long as the menu is shown. */
const translateTitle = (menu: Menu, key: string): Menu =>
  Object.defineProperty(menu, 'title', {get: () => i18n.t(key), enumerable: true, configurable: true});

export const CMSMapper = {
  getMainMenu: (): Menu => CMSMapper.getMenu(mainMenuSlug, defaultMenus),

  getMenu(slug: string, definitions: MenuDefinitions): Menu {
    const {title = '', screen = '', items = [], link} = definitions[slug] ?? {};
    const type = Object.values(LinkType).find(known => known === link?.type);
    const menu = new Menu({
      title,
      slug,
      screen,
      items: items
        .filter(item => CMSMapper.shouldDisplayMenu(item, definitions))
        .map(item => CMSMapper.getMenu(item, definitions)),
      ...(link && type && {link: {type, slug: link.slug}}),
    });
    return translateTitle(menu, title);
  },

  shouldDisplayMenu(slug: string, definitions: MenuDefinitions): boolean {
    const platforms = definitions[slug]?.platforms;
    return !platforms || platforms.includes(deviceInfo.deviceType);
  },
};
