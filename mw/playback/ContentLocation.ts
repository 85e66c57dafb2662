/** Where playback or a purchase was started. */
export enum ContentLocation {
  Search = 'search',
  PVR = 'pvr',
  Watchlist = 'watchlist',
  Zapper = 'zapper',
  EPG = 'epg',
  Recommendations = 'recommendations',
  Orders = 'orders',
  VoucherRedemption = 'voucher-redemption',
  Other = 'other',
  PromotionalBanner = 'promotionalBanner',
}
