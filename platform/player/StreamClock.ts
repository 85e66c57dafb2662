import {ContentType} from '@/foundation/domain';

export interface Range {
  start: number;
  end: number;
}

const liveKinds = new Set<ContentType | undefined>([ContentType.LIVE, ContentType.NPLTV, ContentType.PLTV]);

/** Live television counts in seconds of the day's clock, everything else from its own beginning. */
export const countsInClockTime = (contentType: ContentType | undefined): boolean =>
  liveKinds.has(contentType);

interface Timeline {
  /** Where one can seek as the stream opens, in media time. */
  range: Range;
  /** When media time 0 was on air, in epoch seconds; streams without a date have none. */
  startDate: number | undefined;
}

const clamp = (value: number, {start, end}: Range): number => Math.max(start, Math.min(end, value));

/** Turns media time into the positions that the application knows, and back. */
export class StreamClock {
  private readonly clockOffset: number;
  private readonly ownOffset: number;
  boundaries: Readonly<Range> = {start: -Infinity, end: Infinity};

  constructor(
    public contentType: ContentType | undefined,
    {range, startDate}: Timeline,
    now = Date.now() / 1000,
  ) {
    this.clockOffset = startDate ?? now - range.end;
    this.ownOffset = -range.start;
  }

  private get offset(): number {
    return countsInClockTime(this.contentType) ? this.clockOffset : this.ownOffset;
  }

  /** Limits the positions that can be sought; an end of 0 is none. */
  setBoundaries(begin: number, end: number): void {
    this.boundaries = {start: begin, end: end || Infinity};
  }

  toPosition(mediaTime: number): number {
    return mediaTime + this.offset;
  }

  /** The media time to seek for a position, inside what can be sought. */
  toMediaTime(position: number, range: Range): number {
    return clamp(clamp(position, this.boundaries) - this.offset, range);
  }

  /** What the application is told of the place of the playhead. */
  report(mediaTime: number, range: Range) {
    return {
      position: this.toPosition(clamp(mediaTime, range)),
      beginPosition: Math.max(this.toPosition(range.start), this.boundaries.start),
      endPosition: this.toPosition(range.end),
    };
  }
}
