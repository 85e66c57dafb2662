import {Error, ErrorType} from '@/foundation/core/errors';
import {Picture} from '@/foundation/domain';
import {isJsonObject, toArray, toMember, toNumber, toObject, toText} from '@/foundation/utils/json';
import type {CMSFilter} from './CMSFilter';
import {LinkType, type CMSLink} from './CMSLink';
import {Menu, MenuSubcategoriesMode, type MenuAlignment} from './Menu';

/** What a menu node does when it is chosen. */
export enum ActionType {
  Custom = 'CUSTOM',
  Page = 'PAGE',
  Filterng = 'FILTERNG',
  CorvanaNode = 'CORVANA_NODE',
}

const isLinkType = (value: unknown): value is LinkType => Object.values<unknown>(LinkType).includes(value);

/** By key; a later tag of the same key counts. A second colon ends the value. */
const readTags = (tags: unknown): Map<string, string> =>
  new Map(
    toArray(tags).map(tag => {
      const [key = '', value = ''] = toText(tag).split(':');
      return [key, value];
    }),
  );

const toFilter = (value: string, aliasType?: string): CMSFilter => ({
  value,
  isSpecial: false,
  isPersonal: false,
  cacheTimeInMinutes: 0,
  ...(aliasType && {aliasType}),
});

function linkFromTags(tags: unknown): CMSLink | undefined {
  for (const tag of toArray(tags)) {
    const [type, slug] = toText(tag).split(':');
    if (isLinkType(type) && slug) return {type, slug};
  }
  return undefined;
}

/** The value of the first member of a JSON object's text. */
export const readNodeId = (data: string): string => data.split('"')[3] ?? '';

function targetFromAction(action: unknown, aliasType?: string): {filter?: CMSFilter; link?: CMSLink} {
  const {dataType, tags, data} = toObject(action);
  const text = toText(data);
  switch (dataType) {
    case ActionType.Custom: {
      const link = linkFromTags(tags);
      return link ? {link} : {};
    }
    case ActionType.Page:
      return {link: {type: LinkType.PAGE, slug: text}};
    case ActionType.Filterng:
      return text ? {filter: toFilter(`filter/${text}`)} : {};
    case ActionType.CorvanaNode: {
      const id = readNodeId(text);
      return id ? {filter: toFilter(id, aliasType)} : {};
    }
    default:
      return {};
  }
}

export const CategoryMapper = {
  pictureFromJson(json: unknown): Picture {
    const {type, uri, url, width, height, format} = toObject(json);
    return new Picture(
      toText(type),
      toText(uri) || toText(url),
      toNumber(width),
      toNumber(height),
      toText(format),
    );
  },

  /** Throws when the answer is none. */
  menuFromJson(json: unknown, aliasType?: string): Menu {
    const {slug, items} = toObject(json);
    if (!Array.isArray(items)) {
      throw new Error(ErrorType.ParsingError, `Menu ${toText(slug)} has no list of items`);
    }
    return CategoryMapper.nodeFromJson(json, aliasType);
  },

  /** Inside a menu a missing list is an empty one: no entry may cost the others. */
  nodeFromJson(json: unknown, aliasType?: string): Menu {
    const {title, slug, items, images, tags, actions} = toObject(json);
    const tagged = readTags(tags);
    return new Menu({
      title: toText(title),
      slug: toText(slug),
      screen: tagged.get('screen') ?? '',
      pictures: toArray(images).map(CategoryMapper.pictureFromJson),
      items: toArray(items)
        .filter(isJsonObject)
        .map(item => CategoryMapper.nodeFromJson(item, aliasType)),
      position: tagged.has('position') ? toMember<MenuAlignment>(tagged.get('position')) : undefined,
      isAdult: tagged.get('isAdult') === 'true',
      subcategoriesMode: tagged.has('show-subcategories-as-a-list')
        ? MenuSubcategoriesMode.InlineList
        : undefined,
      backgroundColor: tagged.get('background-color'),
      backgroundGradientPrimaryColor: tagged.get('background-gradient-primary-color'),
      backgroundGradientSecondaryColor: tagged.get('background-gradient-secondary-color'),
      ...targetFromAction(toArray(actions)[0], aliasType),
    });
  },
};
