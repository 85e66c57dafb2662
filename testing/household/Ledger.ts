interface Change {
  by: string;
  value: string;
  from: number;
  /** After a failure nobody knows whether it has counted. */
  until: number;
  isSure: boolean;
}

/** What people have changed, by subject, and which of it may hold now. */
export class Ledger {
  private readonly changes = new Map<string, Change[]>();

  get subjects(): string[] {
    return [...this.changes.keys()];
  }

  /** What stood there before anybody touched it. */
  find(subject: string, value: string): void {
    this.changes.set(subject, [{by: '', value, from: -1, until: -1, isSure: true}]);
  }

  begin(subject: string, by: string, value: string, now: number): (isSure: boolean, now: number) => void {
    const change: Change = {by, value, from: now, until: Infinity, isSure: false};
    this.changes.set(subject, [...(this.changes.get(subject) ?? []), change]);
    return (isSure, end) => void Object.assign(change, {isSure, until: end});
  }

  private latest(subject: string, knownAt = Infinity): Change[] {
    const changes = this.changes.get(subject) ?? [];
    const hasReplaced = ({isSure, from, until}: Change, earlier: Change) =>
      isSure && from > earlier.until && until <= knownAt;
    return changes.filter(change => !changes.some(later => hasReplaced(later, change)));
  }

  /** All that nobody has replaced for sure since; for who knows only what had been done by a moment, what may be so for him. */
  possible(subject: string, knownAt?: number): string[] {
    return this.latest(subject, knownAt).map(({value}) => value);
  }

  /** What he has changed himself, if nobody else has had a hand in it since. */
  ownWord(subject: string, by: string, since: number): string | undefined {
    const [change, other] = this.latest(subject);
    return change?.by === by && change.from >= since && change.isSure && !other ? change.value : undefined;
  }
}
