import type {MediaType} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import type {SoftLink} from '@/mw/model/media/ChannelObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import {attemptNavigation, type Navigating, type Replacing} from './attemptNavigation';

export const openMediaDetails = (
  navigation: Navigating,
  mediaId: string,
  mediaType: MediaType,
  contentLocation?: ContentLocation,
  selectedSeasonId?: string,
  onBackPress?: () => void,
): void =>
  attemptNavigation(navigation, 'Open MediaDetails error', screen =>
    screen.navigate(AppRoutes.MediaDetail, {
      mediaId,
      mediaType,
      selectedSeasonId,
      contentLocation,
      onBackPress,
    }),
  );

export const openMediaDetailsWithSoftlink = (
  navigation: Navigating,
  softlink: SoftLink,
  mediaType: MediaType,
  contentLocation?: ContentLocation,
): void =>
  attemptNavigation(navigation, 'Open MediaDetails error', screen =>
    screen.navigate(AppRoutes.MediaDetail, {softlink, mediaType, contentLocation}),
  );

/** The details screen that is shown takes other media. */
export const replaceMediaDetails = (
  navigation: Replacing,
  mediaId: string,
  mediaType: MediaType,
  contentLocation?: ContentLocation,
): void =>
  attemptNavigation(navigation, 'Replace MediaDetails error', screen =>
    // Parameters are merged, and a soft link that stayed would win over the id.
    screen.setParams({mediaId, mediaType, contentLocation, softlink: undefined}),
  );

export const openChannelDetails = (
  navigation: Navigating,
  mediaId: string,
  contentLocation?: ContentLocation,
): void =>
  attemptNavigation(navigation, 'Open ChannelDetails error', screen =>
    screen.navigate(AppRoutes.ChannelDetail, {mediaId, contentLocation}),
  );
