/*
 * Works out the list of rows for the stack: where custom rows go among the components, how high
 * each row is at first and in which order rows may load. insertCustomRows builds the list,
 * describeRows turns it into the stack's descriptions, and isPending judges a row by the reports
 * collected so far. The heights must fit what UXMComponentStackRow draws for the same types.
 */
import {PromotionalBannerMode} from '@/components/banners/PromotionalBannerMode';
import type {VerticalStackRow} from '@/components/kit/lists/verticalStack/VerticalStackProps';
import {defaultSwimlaneInsets} from '@/components/kit/swimlanes/swimlaneSizes';
import {isDesktopBrowser} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {isSpecialFilter} from '@/mw/cms/model/CMSFilter';
import {ComponentType, type Component} from '@/mw/cms/model/Component';
import {getFirstFilter, isUXMComponent, isVerticalSwimlane} from '../data/componentKinds';
import {CustomComponentType, UXMComponentPlacement, type CustomComponent} from '../data/CustomComponent';
import {
  defaultBreadcrumbsHeight,
  defaultSwimlaneHeight,
  defaultSwimlaneWithVerticalTilesHeight,
  getRowHeight,
} from '../data/rowHeights';
import {swimlaneItemHeight as highlightedRowItemHeight} from '../rows/highlighted/highlightedRowSizes';

export type PageRow = Component | CustomComponent;

export const isBreadcrumbs = (row: PageRow | undefined): boolean =>
  row?.type === CustomComponentType.breadcrumbs;

/**
 * Banners are put before this list only afterwards, so 0 is the place right below them. Undefined
 * means that no place was found, and the row is left out.
 */
function findPlace(rows: readonly PageRow[], {placement}: CustomComponent): number | undefined {
  if (typeof placement === 'number') return placement;
  if (placement === UXMComponentPlacement.afterPromoBanner) return 0;
  const breadcrumbs = rows.findIndex(isBreadcrumbs);
  return placement === UXMComponentPlacement.afterBreadcrumbs && breadcrumbs >= 0
    ? breadcrumbs + 1
    : undefined;
}

export function insertCustomRows(
  components: readonly Component[],
  customRows: readonly CustomComponent[] = [],
): PageRow[] {
  const rows: PageRow[] = [...components];
  // Each row is placed in the list as it stands by then. Breadcrumbs must therefore come before
  // the custom rows that go after them, and of two rows placed afterPromoBanner, A and then B, B
  // ends up on top.
  for (const row of customRows) {
    const place = findPlace(rows, row);
    // A number past the end appends the row.
    if (place !== undefined) rows.splice(place, 0, row);
  }
  return rows;
}

/** A frame ends in a hard edge, which the next row's title keeps clear of. */
export const getGapBelowBanner = (mode: PromotionalBannerMode): number =>
  mode === PromotionalBannerMode.Framed ? dimensions.margins.xxLarge : 0;

function getInitialHeight(row: PageRow, getBannerHeight: (banner: Component) => number): number {
  switch (row.type) {
    case ComponentType.SwimlaneWithHighlightedBanner:
      return isDesktopBrowser
        ? defaultSwimlaneHeight
        : highlightedRowItemHeight + defaultSwimlaneInsets.top + defaultSwimlaneInsets.bottom;
    case ComponentType.SwimlaneMenu:
      return getRowHeight(dimensions.menuTile.tileHeight);
    case ComponentType.HeroBanner:
    case ComponentType.Hotspot:
      return getBannerHeight(row);
    case CustomComponentType.breadcrumbs:
      return defaultBreadcrumbsHeight;
    case CustomComponentType.queryParameters:
      return dimensions.buttons.standard + dimensions.margins.xxxLarge;
    default:
      return isVerticalSwimlane(row) ? defaultSwimlaneWithVerticalTilesHeight : defaultSwimlaneHeight;
  }
}

const plainSwimlanes: readonly string[] = [
  ComponentType.CorvanaNode,
  ComponentType.Custom,
  ComponentType.Filterng,
  ComponentType.Swimlane,
  ComponentType.SwimlaneLiveEvents,
  ComponentType.SwimlaneMenu,
  ComponentType.SwimlaneSports,
];

export const describeRows = (
  rows: readonly PageRow[],
  getBannerHeight: (banner: Component) => number,
): VerticalStackRow[] =>
  rows.map((row, index) => {
    // Only the first filter counts, and custom rows are not asked for one.
    const filter = isUXMComponent(row) ? getFirstFilter(row)?.value : undefined;
    // The index keeps ids apart when two rows share title and type; it also means that a row gets
    // a new id when it moves.
    return {
      id: `uxmcomponent_${index}_${row.title}_${row.type}`,
      componentType: row.type,
      fadesItself: plainSwimlanes.includes(row.type),
      // A row without a height is never drawn, and could not report that it is empty.
      initialHeight: Math.max(1, getInitialHeight(row, getBannerHeight)),
      specialSwimlaneType: isSpecialFilter(filter) ? filter : undefined,
    };
  });

/** What stands at the top of a page loads first, in this order; all other rows wait for it. */
const loadingOrder: readonly string[] = [
  ComponentType.HeroBanner,
  ComponentType.Hotspot,
  ComponentType.DynamicBanner,
  CustomComponentType.breadcrumbs,
];

export const isLeadingRow = ({type}: PageRow): boolean => loadingOrder.includes(type);

export function isPending(
  row: PageRow,
  rows: readonly PageRow[],
  loaded: ReadonlyMap<string, unknown>,
): boolean {
  // A leading row waits for the types before its own, any other row for the whole order. With a
  // hero, breadcrumbs and a swimlane, the hero starts at once, the breadcrumbs wait for it, and
  // the swimlane waits for both.
  const before = isLeadingRow(row) ? loadingOrder.slice(0, loadingOrder.indexOf(row.type)) : loadingOrder;
  // Types that the page does not have are not waited for, and the report of an empty row counts as
  // loaded.
  return before.some(type => !loaded.has(type) && rows.some(other => other.type === type));
}
