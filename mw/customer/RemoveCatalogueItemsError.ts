import type {MediaObject} from '@/mw/model/media/MediaObject';

/** Some items could not be removed from a list. */
export class RemoveCatalogueItemsError extends globalThis.Error {
  constructor(
    message: string,
    readonly notRemovedItems: MediaObject[],
  ) {
    super(message);
  }
}
