/** How the customer came by a content. */
export enum ContentTransactionType {
  /** Entitled without an end. */
  Bought = 'Bought',
  /** Entitled until the end of the access. */
  Rented = 'Rented',
  /** Entitled through a free product. */
  Free = 'Free',
  /** Not entitled. */
  None = 'None',
}
