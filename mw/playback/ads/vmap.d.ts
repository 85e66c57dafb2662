/**
 * Declares the shape of parsed ad breaks, whose ad data stays an XML element or null.
 */
declare module '@dailymotion/vmap' {
  import type {Document, Element} from '@xmldom/xmldom';

  export interface AdSource {
    vastAdData: Element | null;
    [field: string]: unknown;
  }

  export default class VMAP {
    constructor(document: Document);
    adBreaks: {timeOffset: string | null; breakId: string | null; adSource: AdSource | null}[];
  }
}
