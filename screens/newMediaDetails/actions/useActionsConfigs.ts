/*
 * Decides which actions a media object gets and in what order. ofMedia sends it to the rules for
 * its kind, and these return lists in which a failed condition leaves a falsy entry;
 * getActionsConfigs puts the sign-up action at the end and filters the gaps out. An absent or
 * locked media object is settled before these rules run. Besides the data, some rules ask the
 * middleware for its present state, so the same data can give another list later.
 */
import {IconType} from '@/components/kit/icons';
import {getPartnerContents, hasOwnContent} from '@/components/mediadetails/actions/titleContents';
import {useActionsRefresh} from '@/components/mediadetails/useActionsRefresh';
import {isTruthy} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {DownloadStatus, isEvent, isLiveEvent, isSeries, isTitle} from '@/foundation/domain';
import {getPurchaseStatus} from '@/foundation/media';
import {isBigScreen} from '@/foundation/platform';
import {isOnAir} from '@/mw/catalog/endOnAir';
import {isDownloadingState} from '@/mw/downloads/isDownloadingState';
import {isDownloadSupported} from '@/mw/downloads/isDownloadSupported';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import type {SectionsData} from '../data/useSectionsData';
import type {ActionConfig} from './actionConfigs';
import * as action from './actionConfigs';

/**
 * Position in the list is the position in the menu; falsy entries let the conditions stand inline.
 */
type Configs = (ActionConfig | false | null | undefined)[];

/**
 * Filters its own list, since ofPayPerView has to count real entries.
 */
function getPurchaseActionsConfigs(media: MediaObject): ActionConfig[] {
  const {buyable, rentable, purchaseInProgress} = getPurchaseStatus(media);
  return [
    buyable && action.buy(media),
    rentable && action.rent(media),
    purchaseInProgress && action.purchaseInProgress,
  ].filter(isTruthy);
}

/**
 * The status is looked at only once a download exists. One that is neither running, complete nor
 * failed, such as one being removed, offers no button.
 */
function getDownloadActionConfig(
  title: TitleObject,
  {download, downloadStatus}: SectionsData,
): ActionConfig | undefined {
  if (!isDownloadSupported(title)) return undefined;
  if (!download) return action.scheduleDownload(title);
  if (isDownloadingState(downloadStatus)) return action.cancelDownload;
  if (downloadStatus === DownloadStatus.Complete) return action.downloadComplete;
  return downloadStatus === DownloadStatus.Failed ? action.restartDownload : undefined;
}

const watchList = (media: MediaObject) => media.isAllowedOnWatchList() && action.watchList(media);

function ofTitle(title: TitleObject, data: SectionsData): Configs {
  const links = getPartnerContents(title).map(({link}) => link);
  // A complete download can be played even where isPlayAllowed says no or the title has no content
  // of its own.
  const isPlayable =
    (hasOwnContent(title) && title.isPlayAllowed()) || data.downloadStatus === DownloadStatus.Complete;
  // A big screen has one button for each link that names a provider, since the provider is the
  // label. Elsewhere a single button stands for all links.
  return [
    ...(isBigScreen
      ? links.filter(link => link.provider).map(action.openPartner)
      : [links.length > 0 && action.choosePartner(title)]),
    isPlayable && action.playback('StartTitlePlaybackAction', 'newMediaDetails.watch', title),
    ...getPurchaseActionsConfigs(title),
    getDownloadActionConfig(title, data),
    title.episode && action.selectSeason(data),
    watchList(title),
  ];
}

function ofSeries(series: SeriesObject, data: SectionsData): Configs {
  const {seasons, recommendedEpisode} = data;
  // While there are no seasons the playback button stays away too, whatever recommendedEpisode
  // holds.
  if (seasons.length === 0) return [watchList(series)];
  return [
    recommendedEpisode?.isPlayAllowed() && action.watchSeries(recommendedEpisode),
    action.selectSeason(data),
    watchList(series),
  ];
}

/**
 * An entitled event that is neither in the future nor on air gets no action from here. Without
 * entitlement the buy window decides first, and purchases are looked up only inside it.
 */
function ofPayPerView(event: EventObject): Configs {
  if (event.isEntitled)
    return [event.isFuture && action.countdown(event), isOnAir(event) && action.watchLive(event)];
  if (!event.isInBuyWindow) return [action.purchaseUnavailable];
  const purchases = getPurchaseActionsConfigs(event);
  if (purchases.length > 0) return purchases;
  // The window is open, yet nothing can be bought or rented and no purchase is in progress: the
  // disabled button tells the viewer so.
  Log.warn('useActionsConfigs', "Products error - can't create purchase buttons");
  return [action.purchaseUnavailable];
}

function ofBroadcast(
  event: EventObject,
  {playableRecording, recordingButtonState, recordingStateLoading}: SectionsData,
): Configs {
  // The entitlement is to the channel, not to the event. It governs live and restart only: a
  // playable recording is offered without it, and takes the place of restart.
  const isEntitled = mw.catalog.isChannelEntitled(event.channelId);
  return [
    playableRecording &&
      action.playback('StartRecordingPlaybackAction', 'newMediaDetails.watchRecording', playableRecording),
    isEntitled && event.channelId !== '' && isOnAir(event) && action.watchLive(event),
    isEntitled &&
      !playableRecording &&
      event.hasTstv &&
      action.playback('RestartPlaybackAction', 'newMediaDetails.goBack', event),
    recordingButtonState && action.record(recordingButtonState, recordingStateLoading),
  ];
}

/**
 * Live events are asked for before isEvent, so they never reach the broadcast rules.
 */
function ofMedia(media: MediaObject, data: SectionsData): Configs {
  if (isTitle(media)) return ofTitle(media, data);
  if (isSeries(media)) return ofSeries(media, data);
  if (isLiveEvent(media)) {
    const look = {icon: {type: IconType.PlaySolid}};
    return [
      media.isNow && action.playback('StartLiveEventPlaybackAction', 'newMediaDetails.watch', media, look),
      watchList(media),
    ];
  }
  // Other kinds, a recording for example, have no actions of their own.
  if (!isEvent(media)) return [];
  // For an event the season button is left out while seasons is empty; an episode opened as a
  // title shows it disabled instead.
  return [
    ...(media.isPPV ? ofPayPerView(media) : ofBroadcast(media, data)),
    media.title.episode && data.seasons.length > 0 && action.selectSeason(data),
    watchList(media),
    data.singleRecording && action.deleteProtection(data.singleRecording),
  ];
}

/** The actions of the info section. They differ on purpose from those of the classic screen, in order and conditions. */
export function getActionsConfigs(data: SectionsData): ActionConfig[] {
  if (!data.media) return [];
  // A locked media object offers the PIN and nothing else, not even sign-up.
  if (data.mediaBlocked) return [action.unlock];
  const maySignUp = mw.customer.isAnonymous && mw.configuration.isSignUpSignInEnabledInMediaDetails;
  return [...ofMedia(data.media, data), maySignUp && action.signUp].filter(isTruthy);
}

/** The same, kept current. */
export function useActionsConfigs(data: SectionsData): ActionConfig[] {
  useActionsRefresh(data.media);
  // Built anew on each render, so the objects differ every time and only the names tell the menu
  // that an action is the same.
  return getActionsConfigs(data);
}
