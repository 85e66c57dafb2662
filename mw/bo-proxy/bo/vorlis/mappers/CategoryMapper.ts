/*
 * Turns a category and its children into a tree of `Menu` objects. Each category becomes either a
 * link, taken from its soft link, or a filter, taken from its custom properties and content; the
 * link goes first. `filterAdultCategories` works afterwards on a finished menu, with categories
 * that the caller supplies.
 */
import {isJsonObject, toText, type JsonObject} from '@/foundation/utils/json';
import {isSpecialFilter, type CMSFilter} from '@/mw/cms/model/CMSFilter';
import {LinkType, type CMSLink} from '@/mw/cms/model/CMSLink';
import {Menu} from '@/mw/cms/model/Menu';
import {entriesOf, getCustomProperty, listOf, textOf} from '../language/answerHelpers';

/**
 * Property names are appended directly, so the colon at the end is needed.
 */
const propertyScheme = 'urn:quillet:zelvo:metadata:cs:SwimLanes:2019:';

/** Where the category's soft link of that qualifier leads. */
export function findSoftLink(category: unknown, qualifier: string): (CMSLink & {idType: string}) | undefined {
  const {id, idType} =
    listOf(category, 'SoftLinks', 'SoftLink').find(link => link['qualifier'] === qualifier) ?? {};
  // Both members must be texts. Half a link counts as none, and the category then gets a filter
  // instead.
  return typeof id === 'string' && typeof idType === 'string'
    ? {type: LinkType.PAGE, slug: id, idType}
    : undefined;
}

function filterOf(category: JsonObject, force: boolean): CMSFilter | undefined {
  const properties = listOf(category, 'CustomProperties', 'CustomProperty');
  // The flag is found by a part of its `href`, in any case, and its value may be a boolean or a
  // text.
  const personal = properties.find(({href}) => /IsPersonal/i.test(toText(href)));
  // A missing or unreadable cache time becomes 0: an empty text parses to `NaN`, which is falsy.
  const common = {
    isPersonal: personal?.['Value'] === true || /true/i.test(textOf(personal)),
    cacheTimeInMinutes:
      Number.parseFloat(getCustomProperty(properties, `${propertyScheme}CacheTimeInMinutes`) ?? '') || 0,
  };
  const type = getCustomProperty(properties, `${propertyScheme}Type`);
  // A special type is decided before the content is looked at, so such a category needs neither
  // titles nor series.
  if (isSpecialFilter(type)) return {...common, isSpecial: true, value: type};
  const hasContent =
    entriesOf(category, 'Titles', 'Title').length > 0 ||
    entriesOf(category, 'SeriesCollection', 'Series').length > 0;
  return force || hasContent ? {...common, isSpecial: false, value: toText(category['id'])} : undefined;
}

/** `forceFilters`: also for categories of which the answer names no content. */
function menuFromJson(category: unknown, forceFilters = false): Menu {
  if (!isJsonObject(category)) return Menu.empty;
  const link = findSoftLink(category, 'SwimLanes');
  return new Menu({
    title: toText(category['Name']),
    slug: toText(category['id']),
    screen: '',
    items: entriesOf(category, 'ChildCategories', 'Category').map(child => menuFromJson(child, forceFilters)),
    link,
    filter: link ? undefined : filterOf(category, forceFilters),
  });
}

export const CategoryMapper = {
  menuFromJson,

  // Looks at the direct items only. An item goes if its filter value is an alias of a category
  // marked as adult; items without a filter value, or without a matching category, stay.
  filterAdultCategories(categories: readonly JsonObject[], menu: Menu): Menu {
    const isAdult = (alias: string) =>
      categories.find(category => entriesOf(category, 'Aliases', 'Alias').map(textOf).includes(alias))?.[
        'IsAdult'
      ] === true;
    return withItems(
      menu,
      menu.items.filter(({filter}) => !filter?.value || !isAdult(filter.value)),
    );
  },
};

/**
 * The items are set on a new `Menu`, so the one passed in keeps its own list.
 */
export const withItems = (menu: Menu, items: Menu[]): Menu => Object.assign(new Menu(menu), {items});
