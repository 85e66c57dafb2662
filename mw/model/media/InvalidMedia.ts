import {shortId} from '@/foundation/core/functions';
import {MediaType} from '@/foundation/domain';
import {MediaObject} from './MediaObject';

/** Stands in for an asset that no mapper understands. */
export class InvalidMedia extends MediaObject {
  constructor(id = `InvalidMedia-${shortId()}`, name = 'InvalidMedia') {
    super(id, name);
  }

  getType(): MediaType {
    return MediaType.InvalidMedia;
  }

  getPlayable(): undefined {
    return undefined;
  }

  getAllowingProduct(): undefined {
    return undefined;
  }

  override isBlocked(): boolean {
    return false;
  }
}
