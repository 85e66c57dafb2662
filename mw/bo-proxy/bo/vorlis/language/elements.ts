import {xmlUtils, type XmlContent, type XmlDocument} from '@/foundation/core/xml';
import type {Entries, QueryDescription, Scalar} from './QueryDescription';

// The elements of which query documents are made, as plain data, and their one writer.

export interface Element {
  name: string;
  attributes?: Entries | undefined;
  content?: Content;
}

export type Content = Scalar | Element | undefined | readonly Content[];

/** A list stands for one argument of that name for each member. */
export type Arguments = Readonly<Record<string, Scalar | readonly Scalar[] | undefined>>;

export const element = (name: string, attributes?: Entries, ...content: Content[]): Element => ({
  name,
  attributes,
  content,
});

const isList = (content: Content): content is readonly Content[] => Array.isArray(content);

function toXml(document: XmlDocument, content: Content): XmlContent {
  if (isList(content)) return content.map(part => toXml(document, part));
  if (typeof content !== 'object') return content;
  return xmlUtils.createElement(document, content.name, [
    xmlUtils.createAttr(document, content.attributes ?? {}),
    toXml(document, content.content),
  ]);
}

/** Half an emoji, too, as a cut text may end with. */
const unknownToXml = /[^\t\n\r\u{20}-\u{D7FF}\u{E000}-\u{FFFD}\u{10000}-\u{10FFFF}]/gu;

/** `root` is the text of the empty root element. */
export function writeDocument(root: string, content: Content): string {
  const document = xmlUtils.getXmlDoc(root);
  if (document.documentElement)
    xmlUtils.setParams(document, document.documentElement, [toXml(document, content)]);
  return xmlUtils.serializeXmlDoc(document).replace(unknownToXml, '');
}

const given = (entries: Entries) => Object.entries(entries).filter(([, value]) => value !== undefined);

export const createElements = (entries: Entries): Element[] =>
  given(entries).map(([name, value]) => element(name, {}, value));

export const createIdentity = (identity: Entries | undefined): Content =>
  identity && element('Identity', {}, createElements(identity));

export const createParameters = (parameters: Entries): Element =>
  element(
    'Parameters',
    {},
    given(parameters).map(([name, value]) => element('Parameter', {name}, value)),
  );

export const createArguments = (args: Arguments | undefined): Content =>
  args &&
  element(
    'Arguments',
    {},
    Object.entries(args).flatMap(([name, values]) =>
      values === undefined ? [] : [values].flat().map(value => element('Argument', {name}, value)),
    ),
  );

const optionWords = /props|search|filter|sort|paging|limit/;

function filterQueryParams(description: QueryDescription) {
  const options: [type: string, value: Scalar][] = [];
  const subQueries: [relationName: string, description: QueryDescription][] = [];
  const attributes: Record<string, Scalar> = {};
  for (const [key, value] of Object.entries(description)) {
    if (value === undefined || value === '') continue;
    if (typeof value !== 'object') {
      if (optionWords.test(key)) options.push([key, value]);
    } else if (key.includes('attributes')) {
      Object.assign(attributes, value);
    } else {
      subQueries.push([key, value]);
    }
  }
  return {options, attributes, subQueries};
}

/** With a resource type: the extended form, in which an option holds for that type alone. */
export const createOptionList = (description: QueryDescription, resourceType?: string): Element[] =>
  filterQueryParams(description).options.map(([type, value]) =>
    element('Option', {type, resourceType}, value),
  );

export const createSubQueryList = (description: QueryDescription, resourceType?: string): Element[] =>
  filterQueryParams(description).subQueries.map(([relationName, nested]) =>
    describedElement('SubQuery', {relationName, resourceType}, nested),
  );

const container = (name: string, items: Element[]): Content =>
  items.length ? element(name, {}, items) : undefined;

export const createOptionsAndSubQueries = (description: QueryDescription, resourceType?: string): Content => [
  container('Options', createOptionList(description, resourceType)),
  container('SubQueries', createSubQueryList(description, resourceType)),
];

/** An element that a description fills, behind what it holds itself. */
export const describedElement = (
  name: string,
  attributes: Entries,
  description: QueryDescription = {},
  ...content: Content[]
): Element =>
  element(
    name,
    {...attributes, ...filterQueryParams(description).attributes},
    content,
    createOptionsAndSubQueries(description),
  );
