/** What the host tells of the device. */
export interface DeviceFacts {
  getUniqueId(): Promise<string>;
  getManufacturer(): Promise<string>;
  /** The name that the user gave the device. */
  getDeviceName(): Promise<string>;
  getModel(): string;
  getSystemName(): string;
  getSystemVersion(): string;
  /** Of Android. */
  getApiLevel(): Promise<number>;
  getIpAddress(): Promise<string>;
  isTablet(): boolean;
  hasSystemFeatureSync(feature: string): boolean;
}
