/*
 * Tells the kinds of rows apart by the `type` of the row or of its data source, and reads a few
 * settings that depend on it. The kind tests are made by `isOfType` and take null or undefined as
 * well, so callers can pass a row they may not have.
 */
import {ComponentOrientation} from '@/foundation/domain';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import {
  ComponentDataSourceType,
  ComponentType,
  isDataSourceFilterBased,
  type Component,
  type MenuDataSource,
} from '@/mw/cms/model/Component';

/**
 * Only `type` is needed, so rows that a screen adds can be tested too.
 */
type Typed = {type: string} | null | undefined;

/**
 * The tests it makes return a plain boolean and narrow nothing for the compiler; `isUXMComponent`
 * adds the narrowing itself.
 */
const isOfType =
  (...types: string[]) =>
  (component: Typed): boolean =>
    types.includes(component?.type ?? '');

/** From the CMS, unlike the rows that a screen adds. */
export const isUXMComponent = (component: Typed): component is Component =>
  isOfType(...Object.values(ComponentType))(component);

export const isHotspot = isOfType(ComponentType.Hotspot);
export const isDynamicBanner = isOfType(ComponentType.DynamicBanner);
export const isHeroBanner = isOfType(ComponentType.HeroBanner);
export const isPromotionalBanner = isOfType(
  ComponentType.Hotspot,
  ComponentType.DynamicBanner,
  ComponentType.HeroBanner,
);
export const isGrid = isOfType(ComponentType.Grid);
export const isGridMenu = isOfType(ComponentType.GridMenu);

export const isComponentDataSourceMenuBased = (
  component: Component | undefined,
): component is Component & {dataSource: MenuDataSource} =>
  component?.dataSource.type === ComponentDataSourceType.Menu;

/** A dynamic banner has no content of its own. */
export const getPromotionalBannerDataSource = (component: Component | undefined): Component | undefined =>
  isHeroBanner(component) || isHotspot(component) ? component : undefined;

/**
 * A row without settings or orientation counts as not vertical.
 */
export const isVerticalSwimlane = (component: Component | undefined): boolean =>
  component?.settings?.orientation === ComponentOrientation.Vertical;

/**
 * Undefined for a source not based on filters, and also for an empty list of filters.
 */
export const getFirstFilter = ({dataSource}: Pick<Component, 'dataSource'>): CMSFilter | undefined =>
  isDataSourceFilterBased(dataSource) ? dataSource.filters[0] : undefined;
