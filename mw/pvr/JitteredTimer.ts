import {Timer} from '@/foundation/events';

/** Draws each of its periods at random around the base, so that devices do not ask all at once. */
export class JitteredTimer extends Timer {
  constructor(
    repeating = false,
    private jitterFraction = 0,
  ) {
    super(repeating);
  }

  setJitter(fraction: number): void {
    this.jitterFraction = fraction;
  }

  override computeTimeout(base: number): number {
    return base * (1 + this.jitterFraction * (2 * Math.random() - 1));
  }
}
