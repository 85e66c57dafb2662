/*
 * Turns a parsed selection into a plan that can be carried out without checking names again.
 * Options for other resource types are left out, names are resolved through the model, and each
 * subquery is planned in turn for the type that its relation leads to. Unknown names and
 * unreadable values are refused before any resource is looked at.
 */
import {compileFilter, type Filter} from './filter.ts';
import type {TypeName} from './model/Definition.ts';
import {canonicalName, relatedType} from './model/model.ts';
import type {Selection} from './parse.ts';
import {badQuery, unknownName} from './refusals.ts';

/** A selection for one type of resource, with every name checked and spelled as the model spells it. */
export interface Plan {
  props: string[];
  /**
   * By relation name; a relation asked for twice keeps the later plan.
   */
  subQueries: Map<string, Plan>;
  search: {properties: string[]; words: string[]} | undefined;
  filter: Filter | undefined;
  sort: {name: string; direction: number}[];
  offset: number;
  limit: number;
  countsAll: boolean;
}

/**
 * Blank entries disappear: "Name, ,Title" gives two names, and a missing list none.
 */
const namesIn = (list = '') =>
  list
    .split(',')
    .map(name => name.trim())
    .filter(Boolean);

/** "Name:(tom AND jerry*) OR …" asks the same words of each property; "(Name,…):tom & jerry" is the phrase as typed. */
const searchOf = (search: string | undefined, phraseSearch: string | undefined) => {
  const clauses = [...(search?.matchAll(/(\w+):\(([^)]*)\)/g) ?? [])];
  // "Name:(tom AND jerry*)" gives the property `Name` and the phrase "tom jerry*". Further clauses
  // add their property, but the words come from the first one.
  const [, properties, phrase] =
    phraseSearch === undefined
      ? ['', clauses.map(([, name]) => name).join(), clauses[0]?.[2]?.replaceAll(' AND ', ' ')]
      : (/^\(([^)]*)\):(.*)$/s.exec(phraseSearch) ?? []);
  if (phrase === undefined) {
    throw badQuery('The search cannot be read');
  }
  // Only runs of letters and digits count as words, so "tom & jerry*" becomes "tom" and "jerry".
  return {properties: namesIn(properties), words: phrase.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? []};
};

/** `lacks`: what the server neither describes nor gives out. Filters and sorts still know it. */
export const planFor = (type: TypeName, selection: Selection, lacks: string[]): Plan => {
  // An entry without a `resourceType` applies to every type, as the default makes it equal.
  const applies = ({resourceType = type}: {resourceType: string | undefined}) => resourceType === type;
  const options = Object.fromEntries(
    selection.options.filter(applies).map(option => [option.type, option.value]),
  );
  const known = (name: string) => canonicalName(type, name);
  const offered = (name: string) => canonicalName(type, name, lacks);

  if (options.phrasesearch !== undefined && lacks.includes('PhraseSearch')) {
    throw unknownName(type, 'phrasesearch');
  }
  const search =
    (options.search ?? options.phrasesearch) ? searchOf(options.search, options.phrasesearch) : undefined;
  const filter = options.filter === undefined ? undefined : compileFilter(options.filter);
  // Called only for the refusal of unknown names; the results are not used.
  filter?.names.forEach(known);
  // "1,1,tc" skips one, gives one and counts all. Without a page size `limit` applies, and without
  // that there is no end.
  const [offset = '0', pageSize = options.limit ?? 'Infinity', mode] = namesIn(options.paging);
  // Written as a negation so that NaN, for which every comparison is false, is refused as well.
  if (!(Number(offset) >= 0 && Number(pageSize) >= 0)) {
    throw badQuery('Paging and limit take numbers from 0');
  }

  return {
    props: namesIn(options.props).map(offered),
    subQueries: new Map(
      selection.subQueries.filter(applies).map(subQuery => {
        const name = offered(subQuery.relationName);
        return [name, planFor(relatedType(type, name), subQuery.selection, lacks)];
      }),
    ),
    search: search && {...search, properties: search.properties.map(known)},
    filter,
    sort: namesIn(options.sort).map(key => ({
      name: known(key.replace('~', '')),
      direction: key.startsWith('~') ? -1 : 1,
    })),
    offset: Number(offset),
    limit: Number(pageSize),
    countsAll: mode === 'tc',
  };
};

/**
 * Filters, sorts and cuts nothing: offset and limit are those that `planFor` sets when neither
 * paging nor a limit is given.
 */
export const everything: Plan = {
  props: [],
  subQueries: new Map(),
  search: undefined,
  filter: undefined,
  sort: [],
  offset: 0,
  limit: Infinity,
  countsAll: false,
};
