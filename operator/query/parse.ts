/*
 * Reads the XML of a request into plain structures and refuses what is malformed. `parseRequest`
 * checks the root and hands out the identity with the one query element, from which `selectionOf`
 * and `argumentsOf` then take their parts. Names are only copied here, not checked against the
 * model.
 */
import {DOMParser, Element} from '@xmldom/xmldom';
import type {Identity} from './door.ts';
import {badQuery} from './refusals.ts';

/** What a query asks of the resources that it finds. A `resourceType` limits an entry to that type. */
export interface Selection {
  options: {type: string; value: string; resourceType: string | undefined}[];
  subQueries: {relationName: string; selection: Selection; resourceType: string | undefined}[];
}

/** An action's arguments by name. */
export type Arguments = Map<string, Element>;

const namespace = 'urn:marbeck:vorlisweb:1.0';

export const textOf = (element: Element | undefined) => element?.textContent ?? '';

/**
 * Undefined instead of null lets defaults in destructuring apply, as `planFor` needs for
 * `resourceType`.
 */
export const attribute = (element: Element, name: string) => element.getAttribute(name) ?? undefined;

/**
 * Drops the text nodes, such as line breaks between elements.
 */
export const childrenOf = (parent: Element) => [...parent.childNodes].filter(node => node instanceof Element);

/** What the parent's containers of that name hold. */
export const itemsOf = (parent: Element, container: string) =>
  childrenOf(parent)
    .filter(({localName}) => localName === container)
    .flatMap(childrenOf);

/**
 * When a name occurs twice, the last element wins.
 */
export const entriesOf = (elements: Element[]): Partial<Record<string, string>> =>
  Object.fromEntries(elements.map(element => [element.localName, textOf(element)]));

export const argumentsOf = (parent: Element): Arguments =>
  new Map(itemsOf(parent, 'Arguments').map(argument => [attribute(argument, 'name') ?? '', argument]));

/**
 * Calls itself for each subquery and ends where an element holds no `SubQueries`.
 */
export const selectionOf = (parent: Element): Selection => ({
  options: itemsOf(parent, 'Options').map(option => ({
    type: attribute(option, 'type') ?? '',
    value: textOf(option),
    resourceType: attribute(option, 'resourceType'),
  })),
  subQueries: itemsOf(parent, 'SubQueries').map(subQuery => ({
    relationName: attribute(subQuery, 'relationName') ?? '',
    selection: selectionOf(subQuery),
    resourceType: attribute(subQuery, 'resourceType'),
  })),
});

const parseXml = (text: string) => {
  // Throws whatever the level, so that a document the parser would merely complain about is
  // refused too.
  const onError = (_level: string, message: string) => {
    throw new TypeError(message);
  };
  try {
    return new DOMParser({onError}).parseFromString(text, 'text/xml').documentElement;
  } catch {
    throw badQuery('The body is not well-formed XML');
  }
};

export const parseDocument = (body: Buffer, name: string, inNamespace: string | null = null) => {
  const root = parseXml(body.toString('utf8'));
  // The local name leaves out any prefix, so the namespace has to be compared separately; null
  // asks for a root without one.
  if (root?.localName !== name || root.namespaceURI !== inNamespace) {
    throw badQuery(`The root must be ${name} in ${inNamespace ?? 'no namespace'}`);
  }
  return root;
};

export const parseRequest = (body: Buffer): {identity: Identity; query: Element} => {
  const root = parseDocument(body, 'Request', namespace);
  // The kind of query is part of the element's name, as in `RootRelationQuery`, so only the ending
  // is compared.
  const [query, ...others] = childrenOf(root).filter(({localName}) => localName?.endsWith('Query'));
  if (!query || others.length > 0) {
    throw badQuery('A request holds exactly one query');
  }
  return {identity: entriesOf(itemsOf(root, 'Identity')), query};
};
