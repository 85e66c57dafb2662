/*
 * Ties the items of a menu to routes by a name made of screen and slug, and finds the operator's
 * logo for such a route.
 */
import {isMobile} from '@/foundation/platform';
import type {Menu} from '@/mw/cms/model/Menu';

export const routeNameForMenu = ({screen, slug}: Menu): string => `${screen}_${slug}`;

export const getCurrentMenu = (menu: Menu, routeName: string): Menu | undefined =>
  menu.items.find(item => routeNameForMenu(item) === routeName);

const preferredLogoType = isMobile ? 'operator-logo-mobiles' : 'operator-logo-big-screen';

/**
 * `||` instead of `??` lets an empty URL of the preferred type fall through to the general logo.
 */
const getLogo = (node: Menu | undefined): string =>
  node?.pictures.find(({type}) => type === preferredLogoType)?.url ||
  node?.pictures.find(({type, url}) => type === 'operator-logo' && url)?.url ||
  '';

/** Of the item with that route name, else of the menu itself; empty without one. */
export const getOperatorLogoUrl = (menu: Menu, routeName?: string): string =>
  (routeName && getLogo(getCurrentMenu(menu, routeName))) || getLogo(menu);
