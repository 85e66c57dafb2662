/*
 * Turns a decision to play something into a navigation call, either to the media player or to the
 * TV screen. For the TV screen, ready-made route parameters win; otherwise they are worked out
 * from the source, and where nothing fits no navigation happens.
 */
import type {NavigationProp, ParamListBase} from '@react-navigation/native';
import {ViewMode} from '@/components/kit/navigation/ViewMode';
import {openMediaPlayer, replaceMediaPlayer} from '@/components/kit/navigation/openPlayer';
import {Log} from '@/foundation/core/log';
import {isChannel, isDownload, isEvent} from '@/foundation/domain';
import {AppRoutes} from '@/foundation/ui/routes';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import type {StartPlace} from '@/mw/playback/PlaybackParameters';
import type {PlaybackLaunchRequest, TvScreenParams} from './PlaybackLaunchRequest';

const TAG = 'PlayerLauncher.shared';

type Navigation = NavigationProp<ParamListBase> | undefined;
type Route = {name: string; params?: {prevScreen?: string} | undefined} | undefined;

export function navigateToMediaPlayer(
  media: MediaObject | DownloadObject,
  navigation: Navigation,
  route: Route,
  replace: boolean,
  contentLocation?: ContentLocation,
  position?: StartPlace,
  fullScreen?: boolean,
): void {
  const open = replace ? replaceMediaPlayer : openMediaPlayer;
  // An earlier prevScreen is handed on before the current route's own name is used, so a player
  // that replaces itself still remembers the screen it was first opened from.
  open(navigation, media, position, contentLocation, route?.params?.prevScreen || route?.name, fullScreen);
}

/** Both ids are always named: the one left over from the last visit would else stay in the route. */
function getTuning(
  source: PlaybackLaunchRequest['source'],
  position?: StartPlace,
): TvScreenParams | undefined {
  if (!source || isDownload(source)) return undefined;
  if (isChannel(source)) return {channelId: source.id, eventId: undefined};
  if (!isEvent(source)) return undefined;
  // The order matters: an event that may be played is opened by its own id and keeps the start
  // position. One that may not, but is on air, falls back to its channel, and the position is
  // dropped.
  if (source.isPlayAllowed()) return {eventId: source.id, channelId: undefined, position};
  if (isOnAir(source) && source.channelId) return {channelId: source.channelId, eventId: undefined};
  Log.error(TAG, 'Unable to start playback of event', source.id);
  return undefined;
}

export function navigateToZapper(
  {source, tvScreenParams, contentLocation = ContentLocation.Other, fullScreen}: PlaybackLaunchRequest,
  navigation: Navigation,
  route: Route,
  position?: StartPlace,
): void {
  // The caller's params are spread last, so a contentLocation or fullScreen among them overrides
  // the one from the request.
  const open = (params: TvScreenParams) =>
    (navigation?.getParent() ?? navigation)?.navigate(AppRoutes.Zapper, {
      screen: AppRoutes.Zapper,
      params: {contentLocation, fullScreen, ...params},
    });
  // The undefined ids come first so that given ones replace them: {channelId: 'one'} goes out with
  // channelId 'one' and eventId undefined.
  if (tvScreenParams) return open({channelId: undefined, eventId: undefined, ...tvScreenParams});
  const tuning = getTuning(source, position);
  if (tuning) open({viewMode: ViewMode.OneChannelEpg, requestedByRoute: route?.name, ...tuning});
}
