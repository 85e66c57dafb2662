export enum ScrollMode {
  /** The focused item comes to a fixed place. */
  Fixed = 0,
  /** The content moves by whole views. */
  Page = 1,
}

export enum ListMode {
  Default = 0,
  /** Both arrow buttons are always there. */
  Carousel = 1,
}

/** A key across the list. */
export enum PerpendicularNavigationDirection {
  /** Up, or Left. */
  Start = 0,
  /** Down, or Right. */
  End = 1,
}

export enum ScrollAnimationType {
  Spring = 0,
  Timing = 1,
}
