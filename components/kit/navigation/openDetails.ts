import {Log} from '@/foundation/core/log';
import type {MediaType} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import type {ContentLocation} from '@/mw/playback/ContentLocation';

const TAG = 'NavigationUtils';

/** Of the screen that the caller stands on. */
type Navigation = {navigate: (route: string, parameters: object) => void} | undefined;

/** Where no way leads there, the viewer stays where he is. */
function navigate(navigation: Navigation, route: AppRoutes, parameters: object, failure: string): void {
  try {
    if (!navigation) throw new TypeError('The caller stands on no screen');
    navigation.navigate(route, parameters);
  } catch (error) {
    Log.error(TAG, failure, error);
  }
}

export function openMediaDetails(
  navigation: Navigation,
  mediaId: string,
  mediaType: MediaType,
  contentLocation?: ContentLocation,
  selectedSeasonId?: string,
  onBackPress?: () => void,
): void {
  const parameters = {mediaId, mediaType, selectedSeasonId, contentLocation, onBackPress};
  navigate(navigation, AppRoutes.MediaDetail, parameters, 'Open MediaDetails error');
}

export const openChannelDetails = (
  navigation: Navigation,
  mediaId: string,
  contentLocation?: ContentLocation,
): void =>
  navigate(navigation, AppRoutes.ChannelDetail, {mediaId, contentLocation}, 'Open ChannelDetails error');
