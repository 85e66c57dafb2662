import {
  isContent,
  MediaType,
  type RecordingErrorCode,
  type RecordingStatus,
  type RecordingType,
} from '@/foundation/domain';
import {withinBoundaries} from '@/foundation/utils';
import {mw} from '@/mw/mw';
import {isPCDisabled} from '@/mw/parentalControl/isPCDisabled';
import type {ContentObject} from './ContentObject';
import type {EventObject} from './EventObject';
import {MediaObject} from './MediaObject';
import type {Playable} from './Playable';
import type {Product} from './Product';
import type {SeriesObject} from './SeriesObject';

/** A network recording of one event, or of a series with the recordings it holds. */
export class RecordingObject extends MediaObject {
  recordingType: RecordingType;
  /** The series or season recording that this one belongs to. */
  parentRecordingId: string | undefined;
  contents: ContentObject[] = [];
  /** Seconds, with the guard times where they were recorded. */
  duration = 0;
  seasonsCount = 0;
  episodesCount = 0;
  /** Margins in minutes; fractions are allowed. */
  guardTimeStart = 0;
  guardTimeEnd = 0;
  isDeleteProtected = false;
  excludedFromContinueWatching = false;
  channelId?: string | undefined;
  event?: EventObject | undefined;
  recordings?: RecordingObject[] | undefined;
  /** The event from which a series recording was started. */
  seedEventId?: string | undefined;
  recordOnlyNewSince?: Date | undefined;
  /** The season from which a series recording starts. */
  seedSeriesNumber?: number | undefined;
  series?: SeriesObject | undefined;
  profileId?: string | undefined;
  status?: RecordingStatus | undefined;
  errorCode?: RecordingErrorCode | undefined;
  lastViewDate?: Date | undefined;

  constructor(id: string, recordingType: RecordingType, name: string, parentRecordingId?: string) {
    super(id, name);
    this.recordingType = recordingType;
    this.parentRecordingId = parentRecordingId;
  }

  getType(): MediaType {
    return MediaType.Recording;
  }

  /** A protected recording stays playable outside its contents' availability. */
  getPlayable(): ContentObject | undefined {
    return this.contents.find(
      content => content.isEntitled && (this.isDeleteProtected || content.isAllowed()),
    );
  }

  getAllowingProduct(playable?: Playable): Product | undefined {
    return isContent(playable) ? playable.getAllowingProduct() : undefined;
  }

  get progress(): number {
    if (this.isViewedCompletely) return 1;
    return this.duration === 0 ? 0 : withinBoundaries(0, 1, this.bookmark / this.duration);
  }

  override isBlocked(): boolean {
    if (isPCDisabled()) return super.isBlocked();
    return (
      (!!this.event && !!mw.catalog.getChannelById(this.event.channelId)?.isBlocked()) ||
      (!!mw.customer.currentProfile?.blockUnratedEvents && !this.hasRatings()) ||
      super.isBlocked()
    );
  }
}
