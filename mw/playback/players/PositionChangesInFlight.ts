/** Seeks and skips that the host's player has not finished: from where it is, they lead `sum` seconds away. */
export class PositionChangesInFlight {
  private readonly offsets = new Map<object, number>();

  get sum(): number {
    let sum = 0;
    for (const offset of this.offsets.values()) sum += offset;
    return sum;
  }

  /** `change` is the record sent; a seek makes void whatever was on its way. */
  add(change: {position?: number | undefined; skip?: number | undefined}, currentPosition: number): void {
    if (change.position !== undefined) {
      this.offsets.clear();
      this.offsets.set(change, change.position - currentPosition);
    } else if (change.skip !== undefined) {
      this.offsets.set(change, change.skip);
    }
  }

  remove(change: object): void {
    this.offsets.delete(change);
  }
}
