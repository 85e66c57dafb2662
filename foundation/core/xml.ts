import {
  Attr,
  DOMParser,
  Element,
  Node,
  XMLSerializer,
  type Attr as XmlAttribute,
  type Document as XmlDocument,
  type Element as XmlElement,
  type Node as XmlNode,
  type Text as XmlText,
} from '@xmldom/xmldom';

export type {XmlAttribute, XmlDocument, XmlElement, XmlNode, XmlText};

/** An element made here; `data` is the element itself. */
type XmlWrapper = {data: XmlElement};

/** What an element may hold: its text, attributes, other elements, or lists of these; absent members are skipped. */
export type XmlContent =
  string | number | boolean | XmlNode | XmlWrapper | null | undefined | readonly XmlContent[];

type XmlValue = string | number | boolean;

const unwrap = (node: XmlNode | XmlWrapper): XmlNode => (node instanceof Node ? node : node.data);

const fill = (doc: XmlDocument, element: XmlElement, content: XmlContent): void => {
  if (content === null || content === undefined) return;
  if (isList(content)) for (const part of content) fill(doc, element, part);
  else if (typeof content !== 'object') element.appendChild(doc.createTextNode(String(content)));
  else {
    const node = unwrap(content);
    if (node instanceof Attr) element.setAttributeNode(node);
    else element.appendChild(node);
  }
};

const isList = (content: XmlContent): content is readonly XmlContent[] => Array.isArray(content);

/** New elements lie in the root's namespace: in none, each would be written with an empty one of its own. */
const createElement = (doc: XmlDocument, name: string, content?: XmlContent): XmlWrapper => {
  const data = doc.createElementNS(doc.documentElement?.namespaceURI ?? null, name);
  fill(doc, data, content);
  return {data};
};

const createAttr = (
  doc: XmlDocument,
  attributes: Readonly<Record<string, XmlValue | null | undefined>>,
): XmlAttribute[] =>
  Object.entries(attributes).flatMap(([name, value]) => {
    if (value === null || value === undefined) return [];
    const attribute = doc.createAttribute(name);
    attribute.value = String(value);
    return [attribute];
  });

const createText = (doc: XmlDocument, text: XmlValue): XmlText => doc.createTextNode(String(text));

const appendChild = (parent: XmlNode | XmlWrapper, child: XmlNode | XmlWrapper): void => {
  unwrap(parent).appendChild(unwrap(child));
};

/**
 * A container with one item for each entry: its key in the attribute `keyAttribute`, its value as content.
 * With `build` a list value gives the content that `build` makes of each member.
 */
const createMultiElement = <Value>(
  doc: XmlDocument,
  containerName: string,
  itemName: string,
  keyAttribute: string,
  entries: Readonly<Record<string, Value>> | readonly Readonly<Record<string, Value>>[],
  build?: (value: Value extends readonly (infer Member)[] ? Member : Value) => XmlContent,
): XmlWrapper => {
  const contentOf = (value: unknown): XmlContent => {
    if (!build) return value as XmlContent;
    const members = (Array.isArray(value) ? value : [value]) as Parameters<typeof build>[0][];
    return members.map(member => build(member));
  };
  const records = (Array.isArray(entries) ? entries : [entries]) as readonly Readonly<
    Record<string, Value>
  >[];
  const items = records
    .flatMap(record => Object.entries(record))
    .map(([key, value]) =>
      createElement(doc, itemName, [createAttr(doc, {[keyAttribute]: key}), contentOf(value)]),
    );
  return createElement(doc, containerName, items);
};

/** Throws on a text that is not XML. */
const parseXmlString = (text: string): XmlDocument =>
  new DOMParser({
    // Published documents use it without declaring it.
    xmlns: {xsi: 'http://www.w3.org/2001/XMLSchema-instance'},
    onError: (level, message) => {
      if (level !== 'warning') throw new TypeError(message);
    },
  }).parseFromString(text, 'text/xml');

type XmlTree = {[name: string]: XmlTree | XmlTree[]} | XmlValue;

const isPluralOf = (plural: string, singular: string): boolean =>
  plural === `${singular}s` || plural === `${singular}Collection` || plural === singular.replace(/y$/, 'ies');

// Texts that may look like numbers and yet are none.
const alwaysText = /(^id|Id|Name|Synopsis|Title|Value)$/;

const readValue = (name: string, text: string): XmlValue => {
  if (text === 'true' || text === 'false') return text === 'true';
  const isNumber = !alwaysText.test(name) && text !== '' && String(Number(text)) === text;
  return isNumber ? Number(text) : text;
};

const toTree = (element: XmlElement): XmlTree => {
  const name = element.localName ?? element.nodeName;
  const children = [...element.childNodes].filter(node => node instanceof Element);
  const attributes = [...element.attributes].filter(({nodeName}) => !/^xmlns(:|$)/.test(nodeName));
  const text = children.length > 0 ? '' : (element.textContent ?? '').trim();
  if (children.length === 0 && attributes.length === 0) return readValue(name, text);

  const tree: Record<string, XmlTree | XmlTree[]> = {};
  for (const {nodeName, value} of attributes) {
    tree[nodeName.charAt(0).toLowerCase() + nodeName.slice(1)] = readValue(nodeName, value);
  }
  if (text) tree['Value'] = readValue('Value', text);
  for (const child of children) {
    const childName = child.localName ?? child.nodeName;
    const held = tree[childName];
    const value = toTree(child);
    if (Array.isArray(held)) held.push(value);
    else if (held !== undefined) tree[childName] = [held, value];
    else tree[childName] = isPluralOf(name, childName) ? [value] : value;
  }
  return tree;
};

/**
 * The records that the same answer would give as JSON: attributes with a small first letter, an element's
 * text beside them as `Value`, the items of a container (`Titles` of `Title`) always as a list.
 */
const xml2json = async (text: string): Promise<Record<string, XmlTree>> => {
  const root = parseXmlString(text).documentElement;
  return root ? {[root.localName ?? root.nodeName]: toTree(root)} : {};
};

export const xmlUtils = {
  getXmlDoc: parseXmlString,
  parseXmlString,
  createElement,
  createAttr,
  createText,
  createMultiElement,
  appendChild,
  setParams: (doc: XmlDocument, element: XmlElement | XmlWrapper, elements: readonly XmlContent[]): void => {
    const target = unwrap(element);
    if (target instanceof Element) fill(doc, target, elements);
  },
  serializeXmlDoc: (doc: XmlDocument): string => new XMLSerializer().serializeToString(doc),
  xml2json,
};
