/*
 * Answers a query over a list of resources: it keeps those that match a plan's search and filter,
 * sorts them, cuts out one page and turns members into plain objects. Control enters through
 * `select` for the page and `project` for the shape. `project` calls `select` again for each
 * relation it shows, so nested sub-queries are worked off by recursion. Filtering recurses as
 * well, because a filter on a relation has to count the members that pass a plan of their own.
 */
import {isRecord} from '../http/shape.ts';
import type {Viewer} from './door.ts';
import {attributeOf, compare, membersOf} from './filter.ts';
import type {Resource} from './model/Definition.ts';
import {canonicalName, idOf, isRelation, related, relatedType, valueOf} from './model/model.ts';
import {everything, type Plan} from './plan.ts';

const isFound = (resource: Resource, {search}: Plan, viewer: Viewer) =>
  !search ||
  search.properties.some(name => {
    // The members are joined before the words are looked for, so the words may lie in different
    // members of one property, but not in different properties. Only the text is lowered here: the
    // words must already be in lower case.
    const text = membersOf(valueOf(resource, name, viewer))
      .map(member => attributeOf(member))
      .join(' ')
      .toLowerCase();
    return search.words.every(word => text.includes(word));
  });

/** A relation counts the members that pass the filter of the sub-query of its name. */
const passes = (resource: Resource, plan: Plan, viewer: Viewer): boolean => {
  const read = (asked: string, enough: number) => {
    // A filter names things in lower case, while `subQueries` and `valueOf` are asked by the
    // canonical name.
    const name = canonicalName(resource.type, asked);
    if (!isRelation(resource.type, name)) {
      return membersOf(valueOf(resource, name, viewer));
    }
    // Only the number of matches goes back to the filter. For `Titles>3` counting stops at 4,
    // which already decides the answer. Offset and limit of the sub-query play no part.
    return [
      matching(related(resource, name, viewer), () => plan.subQueries.get(name) ?? everything, viewer, enough)
        .length,
    ];
  };
  return isFound(resource, plan, viewer) && (plan.filter?.test({now: viewer.now, read}) ?? true);
};

type PlanOf = (resource: Resource) => Plan;

const matching = (resources: Resource[], planOf: PlanOf, viewer: Viewer, enough: number) => {
  const found: Resource[] = [];
  for (const resource of resources) {
    // Tested before the next resource is judged, so an `enough` of 0 evaluates nothing.
    if (found.length >= enough) {
      break;
    }
    if (passes(resource, planOf(resource), viewer)) {
      found.push(resource);
    }
  }
  return found;
};

/** Those without the value come last, in either direction. */
const sorted = (resources: Resource[], {sort}: Plan, viewer: Viewer) => {
  const keyOf = (resource: Resource, name: string) => {
    // Texts sort without regard to case. A value that is neither text nor number counts as absent.
    const value = valueOf(resource, name, viewer);
    return typeof value === 'string' ? value.toLowerCase() : typeof value === 'number' ? value : undefined;
  };
  return resources
    .map(resource => ({resource, keys: sort.map(({name}) => keyOf(resource, name))}))
    .sort(
      (a, b) =>
        sort
          .map(({direction}, index) => {
            // An absent first value gives 1 - 0 = 1 and goes behind, and `direction` is left out
            // of that case on purpose of order. Two absent values give 0, so the next sort key
            // decides.
            const [first, second] = [a.keys[index], b.keys[index]];
            return first === undefined || second === undefined
              ? Number(first === undefined) - Number(second === undefined)
              : direction * compare(first, second);
          })
          .find(Boolean) ?? 0,
    )
    .map(({resource}) => resource);
};

/** One page of the resources. Where they are of several types, each passes by its own plan. */
export const select = (resources: Resource[], plan: Plan, viewer: Viewer, planOf: PlanOf = () => plan) => {
  const end = plan.offset + plan.limit;
  // Sorting and counting need every match. Otherwise the search can stop at the end of the page:
  // offset 20 and limit 10 stop it after 30 matches.
  const found = matching(resources, planOf, viewer, plan.sort.length > 0 || plan.countsAll ? Infinity : end);
  const page = sorted(found, plan, viewer).slice(plan.offset, end);
  return {page, resultCount: plan.countsAll ? found.length : page.length};
};

/**
 * A container such as `{Picture: []}` is empty too, and `project` then leaves its name out.
 */
const isEmpty = (value: unknown) => value === undefined || (isRecord(value) && membersOf(value).length === 0);

/** A relation that only `props` names gives the ids of its members. */
export const project = (resource: Resource, plan: Plan, viewer: Viewer): object => {
  const projection: Record<string, unknown> = {id: idOf(resource)};
  const relation = (name: string, inner = everything) => ({
    [relatedType(resource.type, name)]: select(related(resource, name, viewer), inner, viewer).page.map(
      member => project(member, inner, viewer),
    ),
  });
  // The set keeps a name that is both a prop and a sub-query from being worked out twice.
  for (const name of new Set([...plan.props, ...plan.subQueries.keys()])) {
    const value = isRelation(resource.type, name)
      ? relation(name, plan.subQueries.get(name))
      : valueOf(resource, name, viewer);
    if (!isEmpty(value)) {
      projection[name] = value;
    }
  }
  return projection;
};
