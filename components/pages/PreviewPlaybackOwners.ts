/** Which kind of element of a page may play previews. */
export enum PreviewPlaybackOwners {
  Swimlanes = 1,
  PromotionalBanners = 2,
}
