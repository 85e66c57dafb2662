/*
 * Chooses once, on import, between the host's Location module and the browser's own, for all who
 * ask here.
 */
import {hostModule} from '@/platform/hostModule';
import {browserLocation} from './browserLocation';
import type {LocationHost} from './LocationHost';

export {
  LocationPermission,
  type GeoPosition,
  type LocationHost,
  type PermissionRationale,
} from './LocationHost';

export const locationHost: LocationHost = hostModule<LocationHost>('Location') ?? browserLocation;
