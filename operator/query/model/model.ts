/*
 * Joins the definitions of all types into one table and is the way by which queries reach them. A
 * name is first checked or brought to its proper spelling, then used to read a value, follow a
 * relation or run an action, and a failed check throws a refusal. Names that a run lacks are
 * written as type and name with a dot between, such as Title.Actors. The table is fixed when the
 * module loads, and the spellings are derived from it once.
 */
import type {Viewer} from '../door.ts';
import {attributeOf, membersOf} from '../filter.ts';
import type {Arguments} from '../parse.ts';
import {badQuery, unknownName, unknownResource} from '../refusals.ts';
import {Category} from './Category.ts';
import {Channel, ChannelLocation, Policy} from './Channel.ts';
import {Content} from './Content.ts';
import {Cpe, Customer, Profile} from './Customer.ts';
import type {Definition, Items, Resource, TypeName} from './Definition.ts';
import {Event} from './Event.ts';
import {CAP, CAPInfo, Message} from './Message.ts';
import {Product} from './Product.ts';
import {RecordedTitle, Recording} from './Recording.ts';
import {Root} from './Root.ts';
import {Series} from './Series.ts';
import {Title} from './Title.ts';

/** All that can be asked. The evaluator and the server's description of itself both read this one table. */
const model: {[Type in TypeName]: Definition<Items[Type]>} = {
  Root,
  Channel,
  ChannelLocation,
  Policy,
  Event,
  Title,
  Content,
  Series,
  Category,
  Product,
  Customer,
  Profile,
  Cpe,
  Recording,
  RecordedTitle,
  Message,
  CAP,
  CAPInfo,
};

/**
 * Looks at own keys only, so an inherited name such as toString is no type.
 */
const isTypeName = (name: string): name is TypeName => Object.hasOwn(model, name);

const typeNames = Object.keys(model).filter(isTypeName);

const plurals: Partial<Record<TypeName, string>> = {
  Category: 'Categories',
  Policy: 'Policies',
  Series: 'SeriesCollection',
};

/**
 * Holds properties and relations but no actions, so act needs the exact letter case. Two names of
 * a type that differ only in case would collide, and the later would win.
 */
const spellings = new Map(
  typeNames.map(type => {
    const names = Object.keys({...model[type].props, ...model[type].relations});
    return [type, new Map(names.map(name => [name.toLowerCase(), name]))];
  }),
);

export const root: Resource = {type: 'Root', item: undefined};

export const pluralOf = (type: TypeName) => plurals[type] ?? `${type}s`;

export const typeNamed = (name: string) => {
  if (!isTypeName(name)) {
    throw badQuery(`There are no resources of the type ${name}`);
  }
  return name;
};

/** Of a property or relation, in whichever letter case it was asked for. */
export const canonicalName = (type: TypeName, asked: string, lacks?: string[]) => {
  // Asking an Event for "isppv" gives IsPpv.
  const name = spellings.get(type)?.get(asked.toLowerCase());
  // Without lacks only the spelling is checked; a name that the run lacks is refused just like an
  // unknown one.
  if (name === undefined || lacks?.includes(`${type}.${name}`)) {
    throw unknownName(type, asked);
  }
  return name;
};

export const isRelation = (type: TypeName, name: string) => model[type].relations?.[name] !== undefined;

export const relatedType = (type: TypeName, name: string) => {
  // Throws where isRelation would answer false, so a caller that is not sure should ask that
  // first.
  const relation = model[type].relations?.[name];
  if (!relation) {
    throw unknownName(type, `a relation ${name}`);
  }
  return relation.type;
};

export const idOf = <Type extends TypeName>({type, item}: Resource<Type>) => model[type].id(item);

/**
 * Needs the canonical name. A wrong one gives undefined and not a refusal, which cannot be told
 * from a property without a value.
 */
export const valueOf = <Type extends TypeName>({type, item}: Resource<Type>, name: string, viewer: Viewer) =>
  model[type].props[name]?.(item, viewer);

/**
 * Likewise lenient: a name that is no relation gives an empty list.
 */
export const related = <Type extends TypeName>({type, item}: Resource<Type>, name: string, viewer: Viewer) =>
  model[type].relations?.[name]?.members(item, viewer) ?? [];

/** Whatever can be found by an alias has its own id as that alias. */
export const find = (type: TypeName, id: string, aliasType: string | undefined, viewer: Viewer): Resource => {
  // Types without byId, such as CAP, always end in the refusal below.
  const item = model[type].byId?.(id, viewer);
  const resource = {type, item};
  // A function, so that the aliases are read only once the item is known to exist; the readers of
  // properties expect one. Only the alias type is compared, since the id has already matched.
  const hasAlias = () =>
    membersOf(valueOf(resource, 'Aliases', viewer)).some(alias => attributeOf(alias, 'type') === aliasType);
  if (item === undefined || (aliasType !== undefined && !hasAlias())) {
    throw unknownResource(type, id);
  }
  return resource;
};

export const act = <Type extends TypeName>(
  resource: Resource<Type>,
  name: string,
  args: Arguments,
  viewer: Viewer,
): Resource => {
  const {type, item} = resource;
  const {actions = {}}: Definition<Items[Type]> = model[type];
  // Own keys only, so that a name such as constructor does not reach an inherited function.
  const action = Object.hasOwn(actions, name) ? actions[name] : undefined;
  if (!action || viewer.run.settings.lacks.includes(`${type}.${name}`)) {
    throw unknownName(type, name);
  }
  // An action that returns nothing, such as Purchase, is answered with the resource it was called
  // on; Record answers with the new recording.
  return action(item, args, viewer) ?? resource;
};

export const describe = (lacks: string[]) => ({
  Resources: {
    Resource: typeNames.map(id => {
      const {props, relations, actions} = model[id];
      // A type without relations or actions gives an empty list, and names that the run lacks are
      // left out, as they would be refused when asked for.
      const offered = (table: object = {}) =>
        Object.keys(table)
          .filter(name => !lacks.includes(`${id}.${name}`))
          .map(Value => ({Value}));
      // Record is moved from the plain actions to the extensions, where its arguments can be
      // listed; if the run lacks it, it appears in neither.
      const records = offered(actions).some(({Value}) => Value === 'Record');
      // Only a series has a seed argument, and passing it through offered lets a run lack it as
      // Series.SeedSeriesNumber.
      const seeds = id === 'Series' ? offered({SeedSeriesNumber: true}) : [];
      return {
        id,
        Properties: {Property: offered(props)},
        Relations: {Relation: offered(relations)},
        Actions: {
          Action: offered(actions).filter(({Value}) => Value !== 'Record'),
          ActionExtensions: records ? [{actionName: 'Record', Arguments: {Argument: seeds}}] : [],
        },
      };
    }),
  },
});
