/*
 * Divides the components of a page into banners and either rows or a single grid, under the rules
 * of the screen that asks. The steps depend on their order: unsupported banners go before the
 * banners are chosen, the query flags are worked out from the rows and the chosen banners, and
 * unsupported rows are taken out last, so they still count for the flags.
 */
import type {ContentQueryFlags} from '@/foundation/domain';
import {Component, ComponentType} from '@/mw/cms/model/Component';
import {
  isDynamicBanner,
  isGrid,
  isGridMenu,
  isHeroBanner,
  isHotspot,
  isPromotionalBanner,
} from './componentKinds';

export interface PageContent {
  /** The rows. */
  components: readonly Component[];
  promotionalBanners: readonly Component[];
  /** In place of rows. */
  grid?: Component | undefined;
  gridMenu?: Component | undefined;
  contentQueryFlags?: ContentQueryFlags | undefined;
}

/** What a screen says of the pages it shows. */
export interface PageRules {
  getUnsupportedComponentTypes?: ((types: ComponentType[]) => readonly ComponentType[]) | undefined;
  getUnsupportedPromotionalBannerTypes?: (() => readonly ComponentType[]) | undefined;
  getContentQueryFlags?: ((types: ComponentType[]) => ContentQueryFlags) | undefined;
}

const rowTypeOfGrid: Partial<Record<ComponentType, ComponentType>> = {
  [ComponentType.Grid]: ComponentType.Swimlane,
  [ComponentType.GridMenu]: ComponentType.SwimlaneMenu,
};

function asRow(component: Component): Component {
  const {title, dataSource, settings} = component;
  const type = rowTypeOfGrid[component.type];
  return type ? new Component({title, type, dataSource, settings}) : component;
}

/**
 * A hero goes before a dynamic banner whatever their order on the page, and the first hotspot
 * counts only when neither is there. With heroes unsupported, [HeroBanner, Hotspot] therefore
 * gives the hotspot.
 */
function chooseBanners(supported: readonly Component[]): Component[] {
  const leading = [supported.find(isHeroBanner), supported.find(isDynamicBanner)].filter(
    banner => banner !== undefined,
  );
  return leading.length > 0 ? leading : supported.filter(isHotspot).slice(0, 1);
}

/** A page is at most two banners over rows, or over one grid. */
export function splitPage(all: readonly Component[], rules: PageRules): PageContent {
  const unsupportedBanners = rules.getUnsupportedPromotionalBannerTypes?.() ?? [];
  const promotionalBanners = chooseBanners(all.filter(({type}) => !unsupportedBanners.includes(type)));
  const others = all.filter(component => !isPromotionalBanner(component));
  // A grid stays whole only when nothing but banners stands beside it; [Grid, GridMenu] becomes
  // the rows Swimlane and SwimlaneMenu.
  const only = others.length === 1 ? others[0] : undefined;
  const grid = isGrid(only) ? only : undefined;
  const gridMenu = isGridMenu(only) ? only : undefined;
  const rows = grid || gridMenu ? [] : others.map(asRow);

  const types = [...rows, ...promotionalBanners].map(({type}) => type);
  const contentQueryFlags = rules.getContentQueryFlags?.(types);
  // Types are compared after the conversion: a grid turned into a row is dropped as Swimlane, not
  // as Grid.
  const unsupported = (rows.length > 0 && rules.getUnsupportedComponentTypes?.(types)) || [];
  const components = rows.filter(({type}) => !unsupported.includes(type));
  return {components, promotionalBanners, grid, gridMenu, contentQueryFlags};
}
