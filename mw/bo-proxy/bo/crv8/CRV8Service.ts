/** The services of the back office; each is the second segment of its requests' addresses. */
export enum CRV8Service {
  Accounts = 'accounts',
  Analytics = 'analytics',
  Catalogue = 'catalogue',
  CatalogueSearch = 'catalogue-search',
  ConcurrencyControl = 'concurrency-control',
  DeviceManager = 'device-manager',
  DownloadManager = 'download-manager',
  DynamicImageService = 'dynamic-image-service',
  Mmapi = 'mmapi',
  Payments = 'payments',
  Playback = 'playback',
  Shop = 'shop',
  ViewerActivity = 'vieweractivity',
  Vouchers = 'vouchers',
}
