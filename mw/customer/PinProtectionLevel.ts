export enum PinProtectionLevel {
  /** One PIN for the whole account: the main profile's. */
  Account = 'Account',
  /** Each profile has its own PIN. */
  Profile = 'Profile',
}
