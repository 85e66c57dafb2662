/*
 * Describes the actions as a name and a render function, without mounting anything. The factories
 * bind the media they act on, while handlers, widths and the translator come only when the menu
 * calls render. Plain ones go through button, which wraps a GenericAction; the others render a
 * component of their own or an icon button. Since the menu uses the name as React key and as the
 * mark of readiness, names in one list must differ.
 */
import type {TFunction} from 'i18next';
import type {ReactNode} from 'react';
import type {ZelvoButtonProps} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {getRecordButtonIcon} from '@/components/mediadetails/actions/getMediaActions';
import {getBuyButtonText, getRentButtonText} from '@/components/payments/shared/texts/mediaPrices';
import {
  translationKeyForRecordingButtonState,
  type RecordingButtonState,
} from '@/components/recording/RecordingButtonState';
import {addToWatchList, removeFromWatchList} from '@/foundation/media';
import {i18n} from '@/i18n';
import type {EventObject} from '@/mw/model/media/EventObject';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {RecordingObject} from '@/mw/model/media/RecordingObject';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import type {SectionsData} from '../data/useSectionsData';
import type {SectionsHandlers} from '../data/useSectionsHandlers';
import {GenericAction, IconAction, type ActionProps} from './GenericAction';
import {CountdownAction, StartSeriesPlaybackAction} from './playbackActions';
import {SelectSeasonAction} from './SelectSeasonAction';

export interface ActionConfig {
  /** The same for as long as the action is offered: its button keeps the focus whatever changes around it. */
  name: string;
  /**
   * Called by the menu on each of its renders once it knows the available widths.
   */
  render: (props: ActionProps, t: TFunction) => ReactNode;
}

/**
 * Gets the handlers from the render that is on screen, so a config need not hold them and can be a
 * constant.
 */
type Press = (handlers: SectionsHandlers) => unknown;
type Look = Pick<ZelvoButtonProps, 'icon' | 'loading'>;

/** Without a press it is disabled. A label given as text is a translation key. */
const button = (
  name: string,
  label: string | ((t: TFunction) => string),
  press?: Press,
  look?: Look,
): ActionConfig => ({
  name,
  // The handlers stay behind for the press; the rest is what GenericAction needs to find its width
  // and report it.
  render: ({handlers, ...place}, t) => (
    <GenericAction
      {...place}
      {...look}
      label={typeof label === 'string' ? t(label) : label(t)}
      disabled={!press}
      onPress={() => press?.(handlers)}
    />
  ),
});

/**
 * The caller names it: the same button serves titles, recordings, restarts and live events, and
 * each needs a key of its own.
 */
export const playback = (name: string, label: string, media: MediaObject, look?: Look) =>
  button(name, label, ({startPlayback}) => startPlayback(media), look);

export const watchLive = (event: EventObject) =>
  button('StartLivePlaybackAction', 'newMediaDetails.watchNow', ({startLivePlayback}) =>
    startLivePlayback(event),
  );

/**
 * The name stays while the label counts down, so the ticking text does not remount the button.
 */
export const countdown = (event: EventObject): ActionConfig => ({
  name: 'CountdownAction',
  render: props => <CountdownAction {...props} event={event} />,
});

export const watchSeries = (episode: TitleObject): ActionConfig => ({
  name: 'StartSeriesPlaybackAction',
  render: props => <StartSeriesPlaybackAction {...props} recommendedEpisode={episode} />,
});

/**
 * Provider and link are part of the name because a title may have several partners, each with its
 * own button. The label is a function so that the provider is shown as it stands and not looked up
 * as a translation key.
 */
export const openPartner = (link: ExternalLink) =>
  button(
    `OpenDeepLinkAction ${link.provider} ${link.url}`,
    () => link.provider,
    ({openDeepLink}) => openDeepLink(link),
  );

/**
 * One button for all partners: the handler gets the whole title and not a single link.
 */
export const choosePartner = (title: TitleObject) =>
  button('StartDeepLinkPlayback', 'deepLinking.watchOn', ({startDeepLinkPlayback}) =>
    startDeepLinkPlayback(title),
  );

/**
 * The label needs the media as well as the translator, hence a function instead of a key.
 */
export const buy = (media: MediaObject) =>
  button(
    'BuyAction',
    t => getBuyButtonText(t, i18n, media),
    ({openBuyPopup}) => openBuyPopup(media),
  );

export const rent = (media: MediaObject) =>
  button(
    'RentAction',
    t => getRentButtonText(t, i18n, media),
    ({openRentPopup}) => openRentPopup(media),
  );

/**
 * Without a press these two are disabled, and without media to bind they can be shared constants.
 */
export const purchaseInProgress = button('PurchaseInProgressAction', 'payments.inProgress');
export const purchaseUnavailable = button('PurchaseUnavailableAction', 'payments.unavailable');

export const scheduleDownload = (title: TitleObject) =>
  button('ScheduleDownloadAction', 'newMediaDetails.scheduleDownload', ({startDownload}) =>
    startDownload(title),
  );
/**
 * The handler takes no argument, so there is no title to bind and one constant will do.
 */
export const cancelDownload = button('CancelDownloadAction', 'newMediaDetails.cancelDownload', handlers =>
  handlers.openCancelDownloadPopup(),
);
export const restartDownload = button('RestartDownloadAction', 'newMediaDetails.restartDownload', handlers =>
  handlers.openRestartDownloadPopup(),
);
export const downloadComplete = button('DownloadCompleteAction', 'newMediaDetails.downloadComplete');

/**
 * The name is the same for every state, so a change of state alters label and icon but keeps the
 * button. If the state has no icon type, icon is falsy and the button shows its text alone.
 */
export function record(state: RecordingButtonState, loading: boolean): ActionConfig {
  const type = getRecordButtonIcon(state);
  const press: Press = ({onPressRecordingButton}) => onPressRecordingButton();
  return button('RecordAction', translationKeyForRecordingButtonState[state], press, {
    loading,
    icon: type && {type},
  });
}

/**
 * The flag is read at render, so the icon changes only when the menu renders again after the
 * toggle.
 */
export const deleteProtection = (recording: RecordingObject): ActionConfig => ({
  name: 'DeleteProtectedAction',
  render: props => (
    <IconAction
      {...props}
      icon={recording.isDeleteProtected ? IconType.IsDeleteProtectedSolid : IconType.IsDeleteProtected}
      onPress={props.handlers.toggleDeleteProtection}
      testID="button_keep_from_expiring"
    />
  ),
});

/**
 * Icon and press both read isOnWatchList when they run, so a press acts on the present state and
 * not on the one at creation. Removal takes a list, adding a single object.
 */
export const watchList = (media: MediaObject): ActionConfig => ({
  name: 'WatchListAction',
  render: props => (
    <IconAction
      {...props}
      icon={media.isOnWatchList ? IconType.WatchlistSolid : IconType.WatchlistStroke}
      onPress={() => (media.isOnWatchList ? removeFromWatchList([media]) : addToWatchList(media))}
      testID="button_watchlist"
    />
  ),
});

/**
 * Offered with an empty list of seasons too: the action then shows itself disabled.
 */
export const selectSeason = ({seasons, selectedSeason}: SectionsData): ActionConfig => ({
  name: 'SelectSeasonAction',
  render: props => <SelectSeasonAction {...props} {...{seasons, selectedSeason}} />,
});

/**
 * goBack comes from the same handlers and is passed on to unlockMedia as its argument.
 */
export const unlock = button('UnlockAction', 'common.enterPin', ({unlockMedia, goBack}) =>
  unlockMedia(goBack),
);

export const signUp = button('SignUpSignInAction', 'common.signUpSignIn', ({signIn}) => signIn());
