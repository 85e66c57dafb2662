import {readNodes, type HtmlNode} from './htmlTree';

/** The document read here belongs to no window: nothing in it is loaded or run. */
export const parseHtml = (html: string): HtmlNode[] =>
  readNodes(new DOMParser().parseFromString(html, 'text/html').body.childNodes);
