/**
 * Names the tiers between which a value can be moved.
 */
export enum AsyncStorageType {
  Volatile = 'volatile',
  Persistent = 'persistent',
  Secure = 'secure',
}
