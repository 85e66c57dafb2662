/*
 * Turns one XML query element into a plain answer object for one viewer. The element's local name
 * picks the case; ids, relation names and action names are read from its attributes and child
 * lists, and the model finds the resources. A plan, made from a type and the query's selection,
 * then decides how a resource is projected, while lists first go through select for their page and
 * count. The helpers share the query and the viewer and read attributes when called, so a case
 * touches what it needs and no more.
 */
import type {Element} from '@xmldom/xmldom';
import type {Viewer} from './door.ts';
import {project, select} from './evaluate.ts';
import type {Resource, TypeName} from './model/Definition.ts';
import {
  act,
  canonicalName,
  find,
  idOf,
  pluralOf,
  related,
  relatedType,
  root,
  typeNamed,
} from './model/model.ts';
import {argumentsOf, attribute, itemsOf, selectionOf, textOf} from './parse.ts';
import {planFor} from './plan.ts';
import {badQuery} from './refusals.ts';

/** The answer to the query element of a request. */
export const answerQuery = (query: Element, viewer: Viewer): object => {
  const {lacks} = viewer.run.settings;
  const selection = selectionOf(query);
  const given = (name: string) => attribute(query, name) ?? '';
  const plan = (type: TypeName) => planFor(type, selection, lacks);

  const ownType = () => typeNamed(given('resourceType'));
  const theResource = () => find(ownType(), given('resourceId'), attribute(query, 'aliasType'), viewer);
  const theResources = () =>
    itemsOf(query, 'ResourceIds').map(id => find(ownType(), textOf(id), attribute(id, 'aliasType'), viewer));

  const one = (resource: Resource) => ({[resource.type]: project(resource, plan(resource.type), viewer)});

  const many = (type: TypeName, resources: Resource[]) => {
    // The same plan selects and projects. The count comes from select along with the page, so it
    // is not simply the length of the list returned.
    const own = plan(type);
    const {page, resultCount} = select(resources, own, viewer);
    return {[pluralOf(type)]: {resultCount, [type]: page.map(resource => project(resource, own, viewer))}};
  };

  /** What several resources share stands in the list once. */
  const relationOf = (type: TypeName, owners: Resource[]) => {
    const name = canonicalName(type, given('relationName'), lacks);
    const members = owners.flatMap(owner => related(owner, name, viewer));
    // The map is keyed by id: when two owners both lead to member 7, it stays at its first place
    // and appears once.
    return many(relatedType(type, name), [
      ...new Map(members.map(member => [idOf(member), member])).values(),
    ]);
  };

  const results = (relationNames: string[]) => {
    const owner = theResource();
    const names = relationNames.map(name => canonicalName(owner.type, name, lacks));
    // One plan for each distinct type: two relations that lead to the same type share it.
    const plans = new Map(names.map(name => relatedType(owner.type, name)).map(type => [type, plan(type)]));
    // The first plan governs the selection over the mixed list, and also serves a member whose
    // type has no plan of its own. With no names there is none, hence the refusal.
    const [first] = plans.values();
    if (!first) {
      throw badQuery('The query names no relation');
    }
    const planOf = ({type}: Resource) => plans.get(type) ?? first;
    const {page, resultCount} = select(
      names.flatMap(name => related(owner, name, viewer)),
      first,
      viewer,
      planOf,
    );
    return {
      Results: {
        resultCount,
        Result: page.map(member => ({[member.type]: project(member, planOf(member), viewer)})),
      },
    };
  };

  // The arguments stand in the query itself for a single action, but in each resource's own
  // element when several are acted on.
  const perform = (resource: Resource, holder = query) =>
    act(resource, given('actionName'), argumentsOf(holder), viewer);

  switch (query.localName) {
    case 'ResourceQuery':
      return one(theResource());
    case 'RootResourceQuery':
      return one(root);
    case 'ResourcesQuery':
      return many(ownType(), theResources());
    case 'RootRelationQuery':
      return relationOf('Root', [root]);
    case 'ResourcesRelationQuery':
      return relationOf(ownType(), theResources());
    case 'RelationQuery':
      return results([given('relationName')]);
    case 'RelationsQuery':
      return results(itemsOf(query, 'RelationNames').map(textOf));
    case 'ActionQuery':
      return one(perform(theResource()));
    case 'RootActionQuery':
      return one(perform(root));
    case 'ActionsQuery': {
      // All are looked up first: one unknown id changes nothing.
      const targets = itemsOf(query, 'Resources').map(holder => ({
        holder,
        resource: find(ownType(), attribute(holder, 'id') ?? '', undefined, viewer),
      }));
      return many(
        ownType(),
        targets.map(({resource, holder}) => perform(resource, holder)),
      );
    }
    default:
      throw badQuery(`There is no ${query.localName}`);
  }
};
