/** So often a stream is opened again at one place. */
const tolerance = 5;
/** So many seconds further on it has got past that place. */
const length = 5;
const memory = 60_000;

/** Remembers for a minute where a stream came to fragments that could not be read. */
export class Breaks {
  private count = 0;
  private place = 0;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly setFragile: (isFragile: boolean) => void) {}

  /** Answers whether it is worth opening the stream again. */
  add(place: number): boolean {
    const isKnown = Math.abs(place - this.place) < length;
    const isFirst = this.timer === undefined;
    this.count = isKnown && !isFirst ? this.count + 1 : 1;
    this.place = place;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.clear(), memory);
    this.setFragile(!isFirst);
    return this.count <= tolerance;
  }

  clear(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    this.setFragile(false);
  }
}
