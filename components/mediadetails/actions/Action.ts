import type {IconType} from '@/components/kit/icons';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';

/** Everything that a viewer can do with a media item. `WATCH` is 0: compare, never test for truth. */
export enum Action {
  WATCH = 0,
  /** Opens the choice of partner applications. */
  WATCH_ON = 1,
  /** The event's channel, live. */
  WATCH_NOW = 2,
  WATCH_RECORDING = 3,
  COUNTDOWN = 4,
  BUY = 5,
  RENT = 6,
  PURCHASE_IN_PROGRESS = 7,
  PURCHASE_UNAVAILABLE = 8,
  ADD_TO_WATCHLIST = 9,
  REMOVE_FROM_WATCHLIST = 10,
  SELECT_SEASON = 11,
  RESTART = 12,
  UNLOCK = 13,
  /** Marks a `CustomMediaAction`. */
  CUSTOM = 14,
  DOWNLOAD = 15,
  /** The download has no id yet. */
  STARTING_DOWNLOAD = 16,
  DOWNLOADING = 17,
  DOWNLOADED = 18,
  REMOVING_DOWNLOAD = 19,
  DOWNLOAD_FAILED = 20,
  SIGN_UP_SIGN_IN = 21,
  ADD_TO_FAVORITES = 22,
  REMOVE_FROM_FAVORITES = 23,
  ADD_DELETE_PROTECTED_FLAG = 24,
  REMOVE_DELETE_PROTECTED_FLAG = 25,
  SHARE = 26,
}

export enum CustomActionKeys {
  DEEPLINKING = 0,
  PVR = 1,
}

interface DeepLinkAction {
  action: Action.CUSTOM;
  key: CustomActionKeys.DEEPLINKING;
  /** The partner's name. */
  label: string;
  value: ExternalLink;
  isDeeplinkingAction: true;
}

interface RecordingAction {
  action: Action.CUSTOM;
  key: CustomActionKeys.PVR;
  label: '';
  translationKey: string;
  iconType: IconType | undefined;
  loading: boolean;
}

/** An action that carries data of its own. */
export type CustomMediaAction = DeepLinkAction | RecordingAction;

export type MediaAction = Action | CustomMediaAction;

export const isCustomAction = (action: MediaAction): action is CustomMediaAction =>
  typeof action === 'object';
