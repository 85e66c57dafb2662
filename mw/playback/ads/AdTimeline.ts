import {LinearTvContentTypes, type ContentType} from '@/foundation/domain';
import type {Ad} from './Ad';
import {isWithin, type AdBreak} from './AdBreak';

/** Sums of fractions of a second are seldom exact. */
const roundingError = 0.001;

/**
 * Ad breaks on the stream's timeline, and the way between its positions and the viewer's, which leave ads out.
 * Positions that callers give and get are the controller's: the stream's less `countPositionOffset`.
 */
export class AdTimeline {
  private breaks: readonly AdBreak[] = [];
  private ranges: readonly (readonly [number, number])[] = [];
  /** The stream's position at the controller's position 0. */
  private countPositionOffset = 0;
  private relativePositionForOffset = 0;
  private readonly isLinear: boolean;

  constructor(contentType: ContentType) {
    this.isLinear = LinearTvContentTypes.includes(contentType);
  }

  get adBreaks(): readonly AdBreak[] {
    return this.breaks;
  }

  set adBreaks(breaks: readonly AdBreak[]) {
    this.breaks = breaks;
    this.ranges = this.calculateAdBreaksRanges();
  }

  /** Start and end of each break for the viewer. */
  get adBreaksRanges(): readonly (readonly [number, number])[] {
    return this.ranges;
  }

  setPositionOffset(offset: number): void {
    this.countPositionOffset = offset;
    this.relativePositionForOffset = this.mapToRelativePosition(offset);
    this.ranges = this.calculateAdBreaksRanges();
  }

  findAdBreakInPosition(position: number): AdBreak | undefined {
    const inStream = this.countPositionOffset + position;
    return this.breaks.find(adBreak => isWithin(adBreak, inStream));
  }

  findAdInPosition(position: number, adBreak: AdBreak | undefined): Ad | undefined {
    return adBreak?.findAdInPosition(this.countPositionOffset + position);
  }

  /** The ad that must be watched in the last break between the two positions that has one. */
  findForwardSkippedAd(from: number, to: number): Ad | undefined {
    const start = this.countPositionOffset + from;
    const end = this.countPositionOffset + to;
    for (const {timeOffset, ads} of [...this.breaks].reverse()) {
      if (timeOffset < start) return undefined;
      if (timeOffset >= end) continue;
      const ad = ads.find(({isSkippable}) => !isSkippable);
      if (ad && ad.timeOffset <= end) return ad;
    }
    return undefined;
  }

  mapToUserPosition(position: number): number {
    if (position === 0 || this.isLinear) return position;
    return this.mapToRelativePosition(this.countPositionOffset + position) - this.relativePositionForOffset;
  }

  /** A position in the stream without the ads before it. */
  mapToRelativePosition(position: number): number {
    let adTime = 0;
    for (const {timeOffset, duration} of this.breaks) {
      if (timeOffset >= position) break;
      adTime += Math.min(position, timeOffset + duration) - timeOffset;
    }
    return Math.max(position - adTime, 0);
  }

  /** At the start of a break its ads are still to come. */
  mapToAbsolutePosition(userPosition: number): number {
    if (this.isLinear) return userPosition;
    let inStream = this.relativePositionForOffset + userPosition;
    for (const {timeOffset, duration} of this.breaks) {
      if (timeOffset > inStream - roundingError) break;
      inStream += duration;
    }
    return Math.max(inStream - this.countPositionOffset, 0);
  }

  private calculateAdBreaksRanges(): (readonly [number, number])[] {
    const offset = this.countPositionOffset;
    let removed = 0;
    return this.breaks
      .filter(({timeOffset, duration}) => timeOffset + duration > offset)
      .map(({timeOffset, duration}) => {
        const start = Math.max(timeOffset - offset - removed, 0);
        const end = timeOffset + duration;
        if (!this.isLinear) removed += timeOffset < offset ? end - offset : duration;
        return [start, start + duration];
      });
  }
}
