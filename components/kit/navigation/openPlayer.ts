import {AppRoutes} from '@/foundation/ui/routes';
import type {CMSFilter} from '@/mw/cms/model/CMSFilter';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import {attemptNavigation, type Navigating, type Replacing} from './attemptNavigation';

type Playing = [
  media: MediaObject | DownloadObject,
  position?: StartPlace,
  contentLocation?: ContentLocation | undefined,
  prevScreen?: string | undefined,
  fullScreen?: boolean | undefined,
];

const toParameters = (
  ...[source, position = 'beginning', contentLocation, prevScreen, fullScreen]: Playing
) => ({
  source,
  sourceType: source.getType(),
  id: source.id,
  position,
  prevScreen,
  contentLocation,
  fullScreen,
});

export const openMediaPlayer = (navigation: Navigating, ...playing: Playing): void =>
  attemptNavigation(navigation, 'Open MediaPlayer error', screen =>
    screen.navigate(AppRoutes.MediaPlayer, toParameters(...playing)),
  );

/** The player that is shown takes other media. */
export const replaceMediaPlayer = (navigation: Replacing, ...playing: Playing): void =>
  attemptNavigation(navigation, 'Replace MediaPlayer error', screen =>
    screen.setParams(toParameters(...playing)),
  );

export const openReelScreen = (navigation: Navigating, id: string, filter?: CMSFilter): void =>
  attemptNavigation(navigation, 'Open ReelScreen error', screen =>
    screen.navigate(AppRoutes.Reel, {id, filter}),
  );
