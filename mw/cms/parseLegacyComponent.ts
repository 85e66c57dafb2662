import {toArray, toObject, toOptionalText, toText} from '@/foundation/utils/json';
import {isSpecialFilterOffered} from './isSpecialFilterOffered';
import {readNodeId} from './model/CategoryMapper';
import type {CMSFilter} from './model/CMSFilter';
import {Component, ComponentDataSourceType, ComponentType, type ComponentDataSource} from './model/Component';
import {nodeAlias} from './nodeAlias';
import {findTagValueAsBoolean, findTagValueAsNumber, tagsFromJson} from './tags';

type FilterOptions = Pick<CMSFilter, 'cacheTimeInMinutes' | 'isPersonal'>;

function readSpecialFilter(data: string): string | undefined {
  try {
    const {specialFilter} = toObject(JSON.parse(data));
    return isSpecialFilterOffered(specialFilter) ? specialFilter : undefined;
  } catch {
    return undefined;
  }
}

function readDataSource(
  type: ComponentType,
  data: string,
  extraData: string | undefined,
  {cacheTimeInMinutes, isPersonal}: FilterOptions,
): ComponentDataSource | undefined {
  const plain = {cacheTimeInMinutes, isPersonal: false, isSpecial: false};
  switch (type) {
    case ComponentType.Menu: {
      const menuSlug = data.split('/')[2];
      return menuSlug ? {type: ComponentDataSourceType.Menu, menuSlug} : undefined;
    }
    case ComponentType.Filterng:
      return {type: ComponentDataSourceType.Filter, filters: [{...plain, value: data}]};
    case ComponentType.CorvanaNode: {
      const value = readNodeId(data);
      const filter = {...plain, value, isPersonal, aliasType: nodeAlias};
      return value ? {type: ComponentDataSourceType.Node, filters: [filter]} : undefined;
    }
    case ComponentType.Content:
      return {type: ComponentDataSourceType.Content, data, extraData};
    case ComponentType.Custom: {
      const value = readSpecialFilter(data);
      const filters = value && [{...plain, value, isSpecial: true}];
      return filters ? {type: ComponentDataSourceType.SpecialFilter, filters} : undefined;
    }
    default:
      return undefined;
  }
}

/** Reads the older form of a component, where a text says what it shows. */
export function parseLegacyComponent(json: unknown): Component | undefined {
  const {type, data, title, extraData, tags} = toObject(json);
  const known = Object.values(ComponentType).find(each => each === type);
  if (!known || typeof data !== 'string' || !data) return undefined;
  const tagged = tagsFromJson(toArray(tags).map(toText));
  const dataSource = readDataSource(known, data, toOptionalText(extraData), {
    cacheTimeInMinutes: findTagValueAsNumber(tagged, 'cache-time-in-minutes', 0),
    isPersonal: findTagValueAsBoolean(tagged, 'is-personalized'),
  });
  return dataSource && new Component({title: toText(title), type: known, dataSource});
}
