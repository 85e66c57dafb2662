export interface ParentalControlRatingInit {
  authority?: string | undefined;
  ratings?: string[] | undefined;
  adultOnlyRatings?: string[] | undefined;
  ratingsMap?: Record<string, string[]> | undefined;
}

/** One rating authority, as the operator configured it. */
export class ParentalControlRating {
  readonly authority: string;
  /** From the least to the most restrictive. */
  readonly ratings: string[];
  readonly adultOnlyRatings: string[];
  private blockedByChoice: ReadonlyMap<string, string[]> | undefined;

  constructor({authority, ratings, adultOnlyRatings, ratingsMap}: ParentalControlRatingInit) {
    this.authority = authority ?? '';
    this.ratings = ratings ?? [];
    this.adultOnlyRatings = adultOnlyRatings ?? [];
    this.blockedByChoice = ratingsMap && new Map(Object.entries(ratingsMap));
  }

  /** From the rating that a profile may choose to those that the choice blocks. */
  get ratingsMap(): ReadonlyMap<string, string[]> {
    this.blockedByChoice ??= new Map(
      this.ratings.slice(0, -1).map((rating, index) => [rating, this.ratings.slice(index + 1)]),
    );
    return this.blockedByChoice;
  }
}
