import {MediaType, type Metadata, type Picture} from '@/foundation/domain';
import {MediaObject} from './MediaObject';
import type {PlaybackStreamObject} from './PlaybackStreamObject';
import type {PreviewObject} from './PreviewObject';

/** What a reel links to. */
export interface ReelParent {
  id: string;
  title: string;
}

interface ReelInit {
  id: string;
  name: string;
  metadata: Metadata;
  preview: PreviewObject;
  parent?: ReelParent | undefined;
  orientation: string;
  pictures: Picture[];
}

/** A short video of the reels feed. */
export class ReelObject extends MediaObject {
  metadata: Metadata;
  preview: PreviewObject;
  parent: ReelParent | undefined;
  orientation: string;

  constructor({id, name, metadata, preview, parent, orientation, pictures}: ReelInit) {
    super(id, name);
    this.metadata = metadata;
    this.preview = preview;
    this.parent = parent;
    this.orientation = orientation;
    this.pictures = pictures;
  }

  getType(): MediaType {
    return MediaType.Reel;
  }

  getPlayable(): PlaybackStreamObject | undefined {
    return this.preview.getPlayable();
  }

  getAllowingProduct(): undefined {
    return undefined;
  }
}
