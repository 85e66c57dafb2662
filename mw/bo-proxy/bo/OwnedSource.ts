/** Which owned content a listing returns. */
export enum OwnedSource {
  All = 'all',
  Rented = 'rented',
  Bought = 'bought',
}
