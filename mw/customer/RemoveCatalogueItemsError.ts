import type {MediaObject} from '@/mw/bo-proxy/bo/crv8/media/MediaObject';

/** Some items could not be removed from a list. */
export class RemoveCatalogueItemsError extends globalThis.Error {
  constructor(
    message: string,
    readonly notRemovedItems: MediaObject[],
  ) {
    super(message);
  }
}
