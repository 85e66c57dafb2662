/*
 * Turns an action of the media details screen into plain data for a button: id, text, icon,
 * handler and flags. `describeButton` sends custom actions to `describeCustomButton` and maps the
 * others in one switch, through small builders that settle how icon and handler are filled in.
 * Nothing is rendered or executed here; the handlers come in with the context and are merely
 * attached. The result is undefined where the action has no button on the platform or under the
 * current configuration.
 */
import type {TFunction} from 'i18next';
import {IconPosition} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {getBuyButtonText, getRentButtonText} from '@/components/payments/shared/texts/mediaPrices';
import {isEvent} from '@/foundation/domain';
import {isBigScreen, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {i18n} from '@/i18n';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {SeriesObject} from '@/mw/model/media/SeriesObject';
import {mw} from '@/mw/mw';
import {
  Action,
  CustomActionKeys,
  isCustomAction,
  type CustomMediaAction,
  type MediaAction,
} from '../actions/Action';
import {getSeasonLabel} from '../episodes/getSeasonLabel';
import type {MediaDetailsActionButtonProps} from './MediaDetailsActionButton';

type MediaHandler = (media: MediaObject) => unknown;

/**
 * The handlers in this first group all take the media, so one of them can be attached to a
 * description as it is. The three below have signatures of their own and are wrapped in an arrow
 * function first.
 */
export type ButtonHandlers = Record<
  | 'onStartPlayback'
  | 'onStartLivePlayback'
  | 'onStartRecordingPlayback'
  | 'onWatchOnPress'
  | 'onBuyPress'
  | 'onRentPress'
  | 'onAddToWatchListPress'
  | 'onRemoveFromWatchListPress'
  | 'onToggleDeleteProtectedFlag'
  | 'onDownloadPress'
  | 'onDownloadingPress'
  | 'onDownloadFailedPress'
  | 'onAdultContentUnlock'
  | 'onSharePress'
  | 'onRecordPress',
  MediaHandler
> & {
  onCustomActionPress: (key: CustomActionKeys, value: ExternalLink) => void;
  onSelectSeasonPress: () => void;
  onSignUpSignInPress: () => void;
};

/**
 * The press handler of the button props is swapped for one that takes the media, so whoever
 * renders the description has to supply the media on a press.
 */
export interface ButtonDescription extends Omit<MediaDetailsActionButtonProps, 'onPress'> {
  /** The same for the forms of one button, so that it keeps the focus when it changes. */
  id: string;
  onPress?: MediaHandler;
  /** Shows a spinner until its press has been carried out. */
  waits?: boolean;
}

/**
 * What one call needs besides the action. `selectedSeason` and the loading flag are read only for
 * the season button.
 */
interface Context {
  media: MediaObject;
  handlers: ButtonHandlers;
  selectedSeason: SeriesObject | undefined;
  isSelectSeasonButtonLoading: boolean;
  t: TFunction;
}

/** Big screens show the text alone. */
const touchIcon = (type: IconType) => (isMobile ? type : undefined);

/**
 * Custom actions bring their own data: a recording action carries its icon, loading state and
 * translation key, while a partner link carries its label and value.
 */
function describeCustomButton(action: CustomMediaAction, {handlers, t}: Context): ButtonDescription {
  if (action.key === CustomActionKeys.PVR) {
    const {iconType, loading, translationKey} = action;
    // Undefined off big screens lets the default of `MediaDetailsActionButton` apply, which is the
    // small icon size, as long as there is a text.
    const iconSize = isBigScreen ? dimensions.icon.small : undefined;
    return {
      id: 'record',
      text: t(translationKey),
      iconType,
      iconSize,
      loading,
      onPress: handlers.onRecordPress,
    };
  }
  // The id joins label and url, so two links with the same label but different urls still get
  // different ids.
  return {
    id: `partner ${action.label} ${action.value.url}`,
    text: action.label,
    iconType: touchIcon(IconType.Play),
    // The media that a press passes in is ignored; the link to open is the one captured from the
    // action.
    onPress: () => handlers.onCustomActionPress(action.key, action.value),
  };
}

/** Nothing for an action that has no button on this device. */
export function describeButton(action: MediaAction, context: Context): ButtonDescription | undefined {
  // This has to come before the switch, which compares plain `Action` values and would send a
  // custom action to the default branch, leaving it without a button.
  if (isCustomAction(action)) return describeCustomButton(action, context);
  const {media, handlers, selectedSeason, t} = context;
  // Builds the common form, whose icon appears on mobile alone. The `onPress` key is added only if
  // a handler was given, so a description without one lacks the key instead of holding undefined.
  const button = (id: string, text: string, icon: IconType, onPress?: MediaHandler): ButtonDescription => ({
    id,
    text,
    iconType: touchIcon(icon),
    ...(onPress && {onPress}),
  });
  // For buttons that flip a state. The id doubles as the translation key, so 'watchList' reads
  // `mediaDetails.watchList` for both directions and the icon alone tells them apart. That is why
  // the icon bypasses `touchIcon` and is kept on big screens too.
  const toggle = (id: string, iconType: IconType, onPress: MediaHandler): ButtonDescription => ({
    id,
    text: t(`mediaDetails.${id}`),
    iconType,
    onPress,
    waits: true,
  });
  // Each download state shares the id 'download', while the name picks the text: 'downloading'
  // reads `mediaDetails.downloading`. The button thus stays the same one as a download moves
  // through its states.
  const download = (name: string, icon: IconType, onPress?: MediaHandler) =>
    button('download', t(`mediaDetails.${name}`), icon, onPress);

  switch (action) {
    case Action.WATCH:
      return button('watch', t('mediaDetails.watch'), IconType.Play, handlers.onStartPlayback);
    case Action.WATCH_NOW:
      return button('watchNow', t('mediaDetails.watchNow'), IconType.Play, handlers.onStartLivePlayback);
    case Action.WATCH_RECORDING:
      return button(
        'recording',
        t('mediaDetails.watchRecording'),
        IconType.Play,
        handlers.onStartRecordingPlayback,
      );
    case Action.COUNTDOWN:
      // Described like WATCH_NOW but under its own id. `MediaDetailsCountdownButton` puts the
      // countdown text over this one and keeps the button disabled while the countdown is above
      // zero.
      return button('countdown', t('mediaDetails.watchNow'), IconType.Play, handlers.onStartLivePlayback);
    case Action.WATCH_ON:
      return button('watchOn', t('deepLinking.watchOn'), IconType.Play, handlers.onWatchOnPress);
    case Action.RESTART: {
      // An event that is already past gets the 'goBack' text; a running event, or media that is no
      // event, gets 'restart'. The handler is the same for both.
      const text = t(isEvent(media) && media.isPast ? 'mediaDetails.goBack' : 'mediaDetails.restart');
      return button('restart', text, IconType.Restart, handlers.onStartPlayback);
    }
    case Action.BUY:
      return button('buy', getBuyButtonText(t, i18n, media), IconType.Buy, handlers.onBuyPress);
    case Action.RENT:
      return button('rent', getRentButtonText(t, i18n, media), IconType.Rent, handlers.onRentPress);
    case Action.PURCHASE_IN_PROGRESS:
      // Purchase states without a possible press: no handler is passed and the button is disabled,
      // so it only informs.
      return {...button('inProgress', t('payments.inProgress'), IconType.Buy), disabled: true};
    case Action.PURCHASE_UNAVAILABLE:
      return {...button('unavailable', t('payments.unavailable'), IconType.Buy), disabled: true};
    case Action.ADD_TO_WATCHLIST:
      return toggle('watchList', IconType.WatchlistStroke, handlers.onAddToWatchListPress);
    case Action.REMOVE_FROM_WATCHLIST:
      return toggle('watchList', IconType.WatchlistSolid, handlers.onRemoveFromWatchListPress);
    case Action.ADD_DELETE_PROTECTED_FLAG:
      // Adding and removing the flag share one handler, which receives just the media and is not
      // told the direction.
      return toggle('keepFromExpiring', IconType.IsDeleteProtected, handlers.onToggleDeleteProtectedFlag);
    case Action.REMOVE_DELETE_PROTECTED_FLAG:
      return toggle(
        'keepFromExpiring',
        IconType.IsDeleteProtectedSolid,
        handlers.onToggleDeleteProtectedFlag,
      );
    // Both states give the same button; STARTING_DOWNLOAD merely sets `loading`, so text and icon
    // do not jump when the request begins.
    case Action.DOWNLOAD:
    case Action.STARTING_DOWNLOAD:
      return {
        ...download('download', IconType.Download, handlers.onDownloadPress),
        loading: action === Action.STARTING_DOWNLOAD,
      };
    // The same pairing for a running download: REMOVING_DOWNLOAD keeps the 'downloading' text and
    // adds the loading state.
    case Action.DOWNLOADING:
    case Action.REMOVING_DOWNLOAD:
      return {
        ...download('downloading', IconType.Downloading, handlers.onDownloadingPress),
        loading: action === Action.REMOVING_DOWNLOAD,
      };
    case Action.DOWNLOADED:
      // No handler is passed, so this description has no `onPress` and serves to show the state.
      return download('downloaded', IconType.Downloaded);
    case Action.DOWNLOAD_FAILED:
      return download('downloadFailed', IconType.DownloadFailed, handlers.onDownloadFailedPress);
    case Action.UNLOCK:
      return {id: 'unlock', text: t('common.enterPin'), onPress: handlers.onAdultContentUnlock};
    case Action.SHARE:
      return isMobile ? button('share', t('common.share'), IconType.Share, handlers.onSharePress) : undefined;
    case Action.SIGN_UP_SIGN_IN:
      // Needs both a big screen and the configuration switch; if either is missing, the action
      // yields no button.
      if (!isBigScreen || !mw.configuration.isSignUpSignInEnabledInMediaDetails) return undefined;
      return {id: 'signUp', text: t('common.signUpSignIn'), onPress: () => handlers.onSignUpSignInPress()};
    case Action.SELECT_SEASON:
      // Without a selected season there would be no label to show, so the button is left out.
      if (!isBigScreen || !selectedSeason) return undefined;
      return {
        id: 'season',
        text: getSeasonLabel(selectedSeason, t),
        iconType: IconType.Collapse,
        iconPosition: IconPosition.RIGHT,
        iconSize: 10,
        loading: context.isSelectSeasonButtonLoading,
        testID: 'button_select_season',
        // The arrow function drops the media argument, as this handler takes none.
        onPress: () => handlers.onSelectSeasonPress(),
      };
    default:
      return undefined;
  }
}
