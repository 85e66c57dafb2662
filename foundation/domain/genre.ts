/**
 * Pairs a genre's code with its name; both stay changeable.
 */
export class Genre {
  constructor(
    public code: string,
    public name: string,
  ) {}
}
