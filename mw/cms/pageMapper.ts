import {Error, ErrorType} from '@/foundation/core/errors';
import {i18n} from '@/i18n';
import {isJsonObject, toText, type JsonObject} from '@/foundation/utils/json';
import {SpecialFilter, type CMSFilter} from './model/CMSFilter';
import {ComponentGroup, isDataSourceFilterBased, type Component} from './model/Component';
import {Page} from './model/Page';
import {parseComponent} from './parseComponent';
import {parseLegacyComponent} from './parseLegacyComponent';
import {many, oneOf} from './parsers';

export {parseComponent, parseLegacyComponent};
export * from './pageReaders';
export {many, oneOf} from './parsers';

const parseComponents = many(oneOf(parseLegacyComponent, parseComponent));

const numberedRows = [
  {value: SpecialFilter.RecommendationsForWatchedMovie, title: 'recommendations.moreLikeThis.title'},
  {value: SpecialFilter.RecommendationsForWatchedGenre, title: 'recommendations.byGenre.title'},
];

const firstFilter = ({dataSource}: Component): CMSFilter | undefined =>
  isDataSourceFilterBased(dataSource) ? dataSource.filters[0] : undefined;

/** Each row of a kind shows a list of its own: it learns its place among them and how many there are. */
export function numberRecommendationSwimlanes(page: Page): void {
  const components = page.componentGroup[0]?.components ?? [];
  for (const {value, title} of numberedRows) {
    const rows = components.filter(component => firstFilter(component)?.value === value);
    for (const [index, row] of rows.entries()) {
      row.title = i18n.t(title);
      Object.assign(firstFilter(row) ?? {}, {index, requestedSwimlaneLimit: rows.length});
    }
  }
}

const areaOf = ({placeholder}: JsonObject): string => toText(placeholder);

/** The first component's. One that names none may be a slip, which must not hide the page: the larger area counts. */
function findArea(areas: readonly string[]): string {
  const named = areas.find(Boolean) ?? '';
  const sizeOf = (area: string) => areas.filter(each => each === area).length;
  return areas[0] || (sizeOf(named) > sizeOf('') ? named : '');
}

/** Null for what is no page. Only one of its areas is shown. */
export function pageFromJson(json: unknown): Page | null {
  if (!isJsonObject(json)) return null;
  const {slug, title, type, layout} = json;
  const components = json['components'] ?? [];
  if (typeof slug !== 'string' || !slug) return null;
  if (!Array.isArray(components)) {
    throw new Error(ErrorType.ParsingError, `The components of page ${slug} are no list`);
  }
  const placed = components.filter(isJsonObject);
  const area = findArea(placed.map(areaOf));
  const shown = placed.filter(component => areaOf(component) === area);
  const group = new ComponentGroup(area, parseComponents(shown));
  const page = new Page(toText(title), slug, toText(type), toText(layout), [group]);
  numberRecommendationSwimlanes(page);
  return page;
}
