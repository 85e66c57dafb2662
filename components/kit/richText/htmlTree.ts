/** An element of a text written in HTML; what it does not name is lost. */
export interface HtmlElement {
  tag: string;
  classes: readonly string[];
  /** As written: `color: red; text-align: center`. */
  css: string;
  href: string | undefined;
  children: readonly HtmlNode[];
}

export type HtmlNode = HtmlElement | string;

interface DomNode {
  nodeType: number;
  nodeName: string;
  nodeValue: string | null;
  childNodes: Iterable<DomNode>;
}

interface DomElement extends DomNode {
  getAttribute: (name: string) => string | null;
}

const isElement = (node: DomNode): node is DomElement => node.nodeType === 1;
const isText = ({nodeType}: DomNode) => nodeType === 3 || nodeType === 4;

/** Their content is not for reading. */
const unread = new Set([
  'head',
  'iframe',
  'noscript',
  'object',
  'script',
  'style',
  'svg',
  'template',
  'title',
]);

// Written with blanks in it, such an address would run all the same.
export const runsCode = (address: string) =>
  // oxlint-disable-next-line no-control-regex -- browsers pass over them
  /^(javascript|vbscript|data):/i.test(address.replaceAll(/[\u0000-\u0020\u007F-\u009F]/g, ''));

function readElement(element: DomElement): HtmlNode[] {
  const tag = element.nodeName.toLowerCase();
  if (unread.has(tag)) return [];
  if (tag === 'img') return [element.getAttribute('alt') ?? ''];
  const href = element.getAttribute('href') ?? '';
  return [
    {
      tag,
      classes: (element.getAttribute('class') ?? '').split(/\s+/),
      css: element.getAttribute('style') ?? '',
      href: tag === 'a' && href && !runsCode(href) ? href : undefined,
      children: readNodes(element.childNodes),
    },
  ];
}

export const readNodes = (nodes: Iterable<DomNode>): HtmlNode[] =>
  [...nodes].flatMap(node => {
    if (isElement(node)) return readElement(node);
    return isText(node) ? [node.nodeValue ?? ''] : [];
  });
