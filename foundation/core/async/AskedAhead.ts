/** Milliseconds: longer than a slow start takes, and shorter than a person who is asked something on the way. */
const lifetime = 60_000;

/** A question that was put before anybody needs its answer: handed out once, to whom it was put for, while it is fresh. */
export class AskedAhead<Question> {
  private held: {question: Question; whose: unknown; until: number} | undefined;

  keep(question: Question, whose?: unknown): void {
    this.held = {question, whose, until: Date.now() + lifetime};
  }

  take(whose?: unknown): Question | undefined {
    const {held} = this;
    this.held = undefined;
    return held && held.whose === whose && Date.now() < held.until ? held.question : undefined;
  }

  forget(): void {
    this.held = undefined;
  }
}
