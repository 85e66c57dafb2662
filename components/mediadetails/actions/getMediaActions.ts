/*
 * Works out what to offer for an item from its type, the viewer's rights and the facts about
 * recordings and downloads that the caller passes in. `getMediaActions` sends the item to the
 * branch for its type, appends what does not depend on the type and then the caller's additions,
 * and removes repeats. The order of the spreads is the order of the result, so moving a line moves
 * a button. Nothing is remembered between calls: when a fact changes, the caller has to ask again.
 */
import {
  iconTypeForRecordingButtonState,
  RecordingButtonState,
  translationKeyForRecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {Log} from '@/foundation/core/log';
import {isEvent, isLiveEvent, isSeries, isTitle, MediaType} from '@/foundation/domain';
import type {Maybe} from '@/foundation/media';
import {isBigScreen} from '@/foundation/platform';
import {isOnAir} from '@/mw/catalog/endOnAir';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';
import {Action, CustomActionKeys, type CustomMediaAction, type MediaAction} from './Action';
import {getBuyRentActions, getDownloadActions, getWatchListActions, type DownloadState} from './actionGroups';
import {getPartnerContents, hasOwnContent} from './titleContents';

/**
 * `playable` decides about WATCH_RECORDING and RESTART, `single` about the protection from
 * deletion. Either may be there without the other.
 */
interface RecordingFacts {
  buttonState: Maybe<RecordingButtonState>;
  loading: boolean;
  playable: Maybe<RecordingObject>;
  single: Maybe<RecordingObject>;
}

/**
 * The condition is tested for truth, so an object or an id will do. The action is not tested,
 * which lets WATCH through although it is 0.
 */
const when = (condition: unknown, action: Action): Action[] => (condition ? [action] : []);

function getPartnerActions(title: TitleObject): MediaAction[] {
  const partners = getPartnerContents(title);
  // Two partners give a single WATCH_ON here, but two buttons with the partners' names on a big
  // screen.
  if (!isBigScreen) return when(partners.length > 0, Action.WATCH_ON);
  return partners.map(({link}) => ({
    action: Action.CUSTOM,
    key: CustomActionKeys.DEEPLINKING,
    label: link.provider,
    value: link,
    isDeeplinkingAction: true,
  }));
}

function getTitleActions(title: TitleObject, download: DownloadState, isInSeries: boolean): MediaAction[] {
  // Worked out first although it comes last in the row, because a finished download makes the
  // title playable even when it has no content of its own. Looking at the first entry is enough,
  // as there is never a second.
  const downloadActions = getDownloadActions(title, download);
  const isPlayable =
    (hasOwnContent(title) && title.isPlayAllowed()) || downloadActions[0] === Action.DOWNLOADED;
  return [
    ...getPartnerActions(title),
    ...when(isInSeries && title.episode, Action.SELECT_SEASON),
    ...when(isPlayable, Action.WATCH),
    ...getBuyRentActions(title),
    ...getWatchListActions(title),
    ...downloadActions,
  ];
}

function getPayPerViewActions(event: EventObject): Action[] {
  // For an entitled viewer the matter ends here: an event to come gives COUNTDOWN, one on the air
  // WATCH_NOW, and one that is over nothing. The rules for buying below apply to the others.
  if (event.isEntitled) return event.isFuture ? [Action.COUNTDOWN] : when(isOnAir(event), Action.WATCH_NOW);
  if (!event.isInBuyWindow) return [Action.PURCHASE_UNAVAILABLE];
  const purchases = getBuyRentActions(event);
  // The list may also hold PURCHASE_IN_PROGRESS, so a pending order is an answer too and causes no
  // warning.
  if (purchases.length > 0) return purchases;
  Log.warn('MediaDetailUtils', "Products error - can't create purchase buttons");
  return [Action.PURCHASE_UNAVAILABLE];
}

/** A big screen's plain "Record" button goes without an icon. */
export const getRecordButtonIcon = (state: RecordingButtonState) =>
  isBigScreen && state === RecordingButtonState.Record ? undefined : iconTypeForRecordingButtonState[state];

/**
 * The label stays empty, and the wording travels as a translation key. Each call makes a new
 * object, so a `Set` would not see two equal ones as repeats.
 */
const getRecordingAction = (state: RecordingButtonState, loading: boolean): CustomMediaAction => ({
  action: Action.CUSTOM,
  key: CustomActionKeys.PVR,
  label: '',
  translationKey: translationKeyForRecordingButtonState[state],
  iconType: getRecordButtonIcon(state),
  loading,
});

function getBroadcastActions(event: EventObject, recording: RecordingFacts): MediaAction[] {
  const {buttonState, loading, playable, single} = recording;
  // Entitlement to the channel is asked for watching live and for restarting, not for playing a
  // recording.
  const isEntitled = mw.catalog.isChannelEntitled(event.channelId);
  // An entitled programme on the air, with catch-up and a playable recording, gives
  // WATCH_RECORDING and WATCH_NOW but no RESTART. The protection action is chosen even when
  // `single` is absent, hence the `?.`; the condition then drops it.
  return [
    ...when(playable, Action.WATCH_RECORDING),
    ...when(isEntitled && event.channelId && isOnAir(event), Action.WATCH_NOW),
    ...when(isEntitled && !playable && event.hasTstv, Action.RESTART),
    ...(buttonState ? [getRecordingAction(buttonState, loading)] : []),
    ...when(
      single && mw.configuration.isKeepFromExpiringEnabled,
      single?.isDeleteProtected ? Action.REMOVE_DELETE_PROTECTED_FLAG : Action.ADD_DELETE_PROTECTED_FLAG,
    ),
  ];
}

function getOwnActions(
  media: MediaObject,
  recording: RecordingFacts,
  download: DownloadState,
  isInSeries: boolean,
): MediaAction[] {
  if (isTitle(media)) return getTitleActions(media, download, isInSeries);
  if (isSeries(media)) {
    return [...when(media.seasons.length > 0, Action.SELECT_SEASON), ...getWatchListActions(media)];
  }
  // A live event can be watched only while `isNow` holds; otherwise the watchlist is all that this
  // branch can offer.
  if (isLiveEvent(media)) return [...when(media.isNow, Action.WATCH), ...getWatchListActions(media)];
  // Below this line the item is an event. Types not handled above get nothing of their own, only
  // the general actions.
  if (!isEvent(media)) return [];
  // Pay-per-view replaces the broadcast actions altogether, so such an event gets no recording
  // button and no RESTART, whatever `recording` says.
  return [
    ...when(isInSeries && media.title.episode, Action.SELECT_SEASON),
    ...(media.isPPV ? getPayPerViewActions(media) : getBroadcastActions(media, recording)),
    ...getWatchListActions(media),
  ];
}

/** What can be done with an item now, in the order in which it is offered. */
export function getMediaActions(
  media: MediaObject,
  recordingButtonState?: Maybe<RecordingButtonState>,
  recordingStateLoading = false,
  playableRecording?: Maybe<RecordingObject>,
  additionalActions: readonly MediaAction[] = [],
  download: DownloadState = {},
  /** Of the item whose details are shown: a series, when `media` is one of its episodes. */
  parentMediaType?: MediaType,
  singleRecording?: Maybe<RecordingObject>,
): MediaAction[] {
  const recording = {
    buttonState: recordingButtonState,
    loading: recordingStateLoading,
    playable: playableRecording,
    single: singleRecording,
  };
  // A `Set` keeps the first of equal values in its place: WATCH and SHARE followed by an added
  // WATCH and UNLOCK give WATCH, SHARE, UNLOCK. Plain actions are compared by value, custom ones
  // by identity.
  return [
    ...new Set([
      ...getOwnActions(media, recording, download, parentMediaType === MediaType.Series),
      ...when(mw.customer.isAnonymous, Action.SIGN_UP_SIGN_IN),
      ...when(mw.configuration.shareMediaEnabled, Action.SHARE),
      ...additionalActions,
    ]),
  ];
}
