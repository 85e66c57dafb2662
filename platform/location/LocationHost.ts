export type GeoPosition = {latitude: number; longitude: number};

export enum LocationPermission {
  AuthorizedAlways = 'authorizedAlways',
  AuthorizedWhenInUse = 'authorizedWhenInUse',
  AuthorizedFine = 'authorizedFine',
  AuthorizedCoarse = 'authorizedCoarse',
  Denied = 'denied',
  Restricted = 'restricted',
  NotDetermined = 'notDetermined',
}

/** The text of the dialog that explains the question. */
export type PermissionRationale = {
  title: string;
  message: string;
  buttonPositive: string;
  buttonNegative: string;
};

export interface LocationHost {
  /** Metres and milliseconds. */
  configure(options: {distanceFilter: number; interval: number}): void;
  checkPermission(): Promise<boolean>;
  requestPermission(rationale: PermissionRationale): Promise<boolean>;
  getLatestLocation(): Promise<GeoPosition | null>;
  /** Both answer the function that ends the subscription. */
  subscribeToLocationUpdates(listener: (positions: GeoPosition[]) => void): () => void;
  subscribeToPermissionUpdates(listener: (permission: LocationPermission) => void): () => void;
}
