import {DownloadStatus, MediaType} from '@/foundation/domain';
import type {PCRating} from '@/mw/model/media/PCRating';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {DownloadThumbnail} from '@/platform/downloads';

/** A title kept on the device; every change of the download shows on the same object. */
export class DownloadObject {
  readonly mediaId: string;
  url = '';
  name = '';
  mediaSize = 0;
  /** Seconds. */
  duration = 0;
  /** 0, the code of the host's failure, or that of a failed approval. */
  errorCode = 0;
  parentalRatings: PCRating[] = [];
  isAdult = false;
  status = DownloadStatus.Registered;
  /** The id of the downloaded stream. */
  playableId = '';
  /** Percent. */
  progress = 0;
  thumbnail?: DownloadThumbnail | undefined;
  /** By the back office, once the download has finished. */
  approved = false;

  constructor(
    /** The id of the downloaded media. */
    readonly id: string,
    fields: Partial<Omit<DownloadObject, 'id' | 'mediaId' | 'isPlayable'>> = {},
  ) {
    this.mediaId = id;
    Object.assign(this, fields);
  }

  getType(): MediaType {
    return MediaType.Download;
  }

  get isPlayable(): boolean {
    return this.status === DownloadStatus.Complete;
  }

  getImageURISource(): {uri: string; width: number; height: number} {
    const {mimeType, data, width = 0, height = 0} = this.thumbnail ?? {};
    return {uri: mimeType && data ? `data:${mimeType};base64,${data}` : '', width, height};
  }

  isBlocked(): boolean {
    if (isPCDisabled()) return false;
    const profile = mw.customer.currentProfile;
    return (
      !profile ||
      this.isAdult ||
      (profile.blockUnratedMovies && !this.parentalRatings.length) ||
      mw.configuration.pcPolicy.isBlocked(profile, this.parentalRatings)
    );
  }
}
