import {DOMParser} from '@xmldom/xmldom';
import {doNothing} from '@/foundation/core/functions';
import {readNodes, type HtmlNode} from './htmlTree';

/** What cannot be read as HTML is shown without its tags. */
export function parseHtml(html: string): HtmlNode[] {
  try {
    const parser = new DOMParser({onError: doNothing});
    const page = parser.parseFromString(`<div>${html}</div>`, 'text/html');
    return readNodes(page.childNodes);
  } catch {
    return [html.replaceAll(/<\/(p|div|li|h\d)>|<br[^>]*>/gi, '\n').replaceAll(/<[^>]*>/g, '')];
  }
}
