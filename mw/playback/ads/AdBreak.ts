/*
 * Lays the ads of one break end to end from the break's start and finds the one that plays at a
 * position.
 */
import {Ad} from './Ad';
import type {VastAd} from './vast';

export enum AdBreakType {
  PreRoll = 'PreRoll',
  PostRoll = 'PostRoll',
  MidRoll = 'MidRoll',
}

const typesById: Readonly<Record<string, AdBreakType>> = {
  '-1': AdBreakType.PreRoll,
  '-2': AdBreakType.PostRoll,
};

/** Ads that play one after another. */
export class AdBreak {
  readonly ads: Ad[] = [];
  readonly duration: number;
  readonly type: AdBreakType;

  constructor(
    readonly timeOffset: number,
    ads: readonly VastAd[],
    breakId?: string | null,
  ) {
    // A break at 100 with ads of 10 and 20 seconds puts them at 100 and 110; end reaches 130,
    // which makes the duration 30.
    let end = timeOffset;
    for (const description of ads) {
      const ad = new Ad(description, end);
      this.ads.push(ad);
      end += ad.duration;
    }
    this.duration = end - timeOffset;
    // Any other id, or none, makes a mid-roll.
    this.type = typesById[breakId ?? ''] ?? AdBreakType.MidRoll;
  }

  findAdInPosition(position: number): Ad | undefined {
    // Where two ads meet, both contain the position and the earlier one wins.
    return this.ads.find(ad => isWithin(ad, position));
  }
}

/** Both ends count, and a start within a second the whole second. */
export const isWithin = (
  {timeOffset, duration}: {timeOffset: number; duration: number},
  position: number,
): boolean => position >= Math.floor(timeOffset) && position <= timeOffset + duration;
