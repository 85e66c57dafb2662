export const ContentLocation = {
  Search: 'search',
  PVR: 'pvr',
  Watchlist: 'watchlist',
  Zapper: 'zapper',
  EPG: 'epg',
  Recommendations: 'recommendations',
  Orders: 'orders',
  VoucherRedemption: 'voucher-redemption',
  Other: 'other',
  PromotionalBanner: 'promotionalBanner',
} as const;

/** Where playback or a purchase was started: a place of the application, or the title of a row of a page. */
export type ContentLocation = (typeof ContentLocation)[keyof typeof ContentLocation] | (string & {});
