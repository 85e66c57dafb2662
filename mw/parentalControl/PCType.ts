/** The two ways of deciding what a profile may see. */
export enum PCType {
  AgeBased = 'AgeBased',
  RatingsBased = 'RatingsBased',
}
