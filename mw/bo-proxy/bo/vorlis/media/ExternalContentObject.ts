import {isTizen, isWebOS} from '@/foundation/platform';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';
import {ContentObject} from './ContentObject';

/** A content that is played in its provider's own application. */
export class ExternalContentObject extends ContentObject {
  constructor(
    id: string,
    readonly externalLink: ExternalLink,
  ) {
    super(id);
  }

  override isAllowed(): boolean {
    return !isTizen && !isWebOS && super.isAllowed();
  }
}
