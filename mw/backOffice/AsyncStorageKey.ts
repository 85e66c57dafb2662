/** Secure-storage keys of the session and of the device identity. */
export enum AsyncStorageKey {
  UniqueId = 'DeviceInfo-uniqueId',
  AdsUniqueId = 'DeviceInfo-adsUniqueId',
  IFA = 'DeviceInfo-IFA',
  LimitAdTracking = 'DeviceInfo-limitAdTracking',
  BackOfficeCode = 'BackOffice-bo',
}
