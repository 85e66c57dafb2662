/** One parental rating of a media item; `minimumAge` is -1 when the source gives none. */
export interface PCRating {
  authority: string;
  value: string;
  minimumAge: number;
}
