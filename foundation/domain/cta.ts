/*
 * Describes call-to-action items and the time range in which each is displayed.
 */
import type {Genre} from './genre';
import type {Picture} from './pictures';

/** A call-to-action item shown during playback. */
export class Cta {
  duration = 0;
  pictures: Picture[] = [];
  genres: Genre[] = [];

  constructor(
    public id = '',
    public title = '',
  ) {}
}

/**
 * Ranges are matched by their two times, so changing either makes a different range.
 */
export class CtaRange {
  constructor(
    public cta: Cta,
    public displayStartTime: number,
    public displayEndTime: number,
  ) {}
}
