import {isTizen, isWebOS} from '@/foundation/platform';
import {ContentObject} from './ContentObject';

export interface ExternalLink {
  url: string;
  provider: string;
}

/** A content that is played in its provider's own application. */
export class ExternalContentObject extends ContentObject {
  externalLink?: ExternalLink | undefined;

  override isAllowed(): boolean {
    return !isTizen && !isWebOS && super.isAllowed();
  }
}
