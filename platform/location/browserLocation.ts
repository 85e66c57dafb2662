/*
 * Answers questions about place and permission from the browser's own geolocation and permissions
 * interfaces. One-off positions go through currentPosition, which rejects on failure; its callers
 * turn that into null or into a yes or no. The maximum age is shared by one-off requests and
 * subscriptions, so configure has to run before them to have an effect.
 */
import {LocationPermission, type GeoPosition, type LocationHost} from './LocationHost';

const permissions: Record<PermissionState, LocationPermission> = {
  granted: LocationPermission.AuthorizedWhenInUse,
  denied: LocationPermission.Denied,
  prompt: LocationPermission.NotDetermined,
};

const positionOf = ({coords}: GeolocationPosition): GeoPosition => ({
  latitude: coords.latitude,
  longitude: coords.longitude,
});

let maximumAge = 0;
// The start waits for the first position; a later one comes by subscription.
const timeout = 5000;

const currentPosition = (): Promise<GeoPosition> =>
  new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(position => resolve(positionOf(position)), reject, {
      maximumAge,
      timeout,
    }),
  );

const isDenied = (error: unknown): boolean =>
  typeof error === 'object' && error !== null && 'code' in error && error.code === 1;

// Older browsers cannot tell.
const status = async (): Promise<PermissionStatus> => navigator.permissions.query({name: 'geolocation'});

export const browserLocation: LocationHost = {
  // A browser decides by itself how far the device must move.
  configure: ({interval}) => {
    // Read when a request or a watch begins: a watch that already runs keeps the age it began
    // with.
    maximumAge = interval;
  },
  checkPermission: () =>
    status().then(
      ({state}) => state === 'granted',
      () => false,
    ),
  // The question for a position is the question for the permission.
  requestPermission: async () => {
    if (await browserLocation.checkPermission()) return true;
    try {
      await currentPosition();
      return true;
    } catch (error) {
      // Only code 1, the refusal, answers false. A timeout or a position that cannot be found
      // still answers true.
      return !isDenied(error);
    }
  },
  getLatestLocation: () => currentPosition().catch(() => null),
  subscribeToLocationUpdates: listener => {
    const watch = navigator.geolocation.watchPosition(position => listener([positionOf(position)]), null, {
      maximumAge,
    });
    return () => navigator.geolocation.clearWatch(watch);
  },
  subscribeToPermissionUpdates: listener => {
    const stop = new AbortController();
    void status()
      .then(permission => {
        const tell = () => listener(permissions[permission.state]);
        // A stop may come before the query answers: then nothing is attached. Later the same
        // signal removes the listener.
        if (!stop.signal.aborted) permission.addEventListener('change', tell, {signal: stop.signal});
      })
      .catch(() => {});
    return () => stop.abort();
  },
};
