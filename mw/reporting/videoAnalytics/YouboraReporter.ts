/*
 * Turns the application's UI events into calls of the video-analytics service. handleUIEvent looks
 * the event up in a table whose entries check the payload's shape before they use it, and log a
 * warning if it does not fit. Events pass only between a completed login and the next logout; the
 * keep-alive error is the exception and is reported at any time. Searches need state between
 * events, so they are handed to SearchReports, which asks this class whether reporting is still
 * on.
 */
import type {ErrorType} from '@/foundation/core/errors';
import {booleanToString} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {
  isErrorShownParameters,
  isSearchFailedParameters,
  isSearchFinishedParameters,
  isSearchParameters,
  UIEvent,
} from '@/foundation/domain';
import {EventEmitter} from '@/foundation/events';
import {isJsonObject} from '@/foundation/utils/json';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {appName, appVersion} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';
import {PlayerUIEvent} from '@/mw/playback/PlayerUIEvent';
import {videoAnalytics} from '@/platform/videoAnalytics';
import type {Reporter, ReportingEvents} from '../Reporter';
import {
  createPurchaseErrorEventParams,
  createPurchaseFinishedEventParams,
  createPurchaseStartedEventParams,
  getFirstGenre,
  isYouboraPurchaseParameters,
  type YouboraPurchaseParameters,
} from './purchases';
import {SearchReports} from './SearchReports';
import {YouboraEventName, YouboraEventType, YouboraSearchTrigger} from './vocabulary';

const TAG = 'YouboraReporter';

const isText = (value: unknown): value is string => typeof value === 'string';
/**
 * Checks only that an id is present, not its type or any other field.
 */
const isMedia = (value: unknown): value is MediaObject => isJsonObject(value) && 'id' in value;

interface ErrorShown {
  message: string;
  errorType?: ErrorType;
  blocking?: boolean;
}

/** Takes the payloads that it accepts and complains of all others. */
const accept =
  <Payload>(
    isAccepted: (payload: unknown) => payload is Payload,
    handle: (payload: Payload) => void,
    complaint = 'Unsupported argument for',
  ) =>
  (payload: unknown, event: string): void => {
    if (isAccepted(payload)) handle(payload);
    else Log.warn(TAG, `${complaint} ${event}`, payload);
  };

const reportPurchase = (
  name: YouboraEventName,
  createParams: (purchase: YouboraPurchaseParameters) => Record<string, string>,
) =>
  accept(
    isYouboraPurchaseParameters,
    purchase => {
      // The price goes into the numeric argument, not among the texts. A price of 3 gives {price:
      // 3}; 0 or none gives an empty object.
      const {price} = purchase;
      videoAnalytics.reportEvent(name, createParams(purchase), price ? {price} : {});
    },
    'Unsupported params argument for',
  );

/** Tells the video-analytics service what happens in the application; playback it follows itself. */
export class YouboraReporter extends EventEmitter<ReportingEvents> implements Reporter {
  /**
   * Opens handleUIEvent. Set once the service is initialized and cleared as the logout begins.
   */
  private initialized = false;
  /** A logout does not wait for the service to be ready; the login that it overtakes has come to nothing. */
  private currentLogin: object | undefined;
  private previousNavigationPath = '';
  /**
   * Passes a function rather than the flag's value, because the search timer needs the state at
   * the moment it fires.
   */
  private readonly searches = new SearchReports(() => this.initialized);

  /**
   * Events without an entry here are ignored silently. The entries must be arrow functions, as
   * they use this.
   */
  private readonly handlers: Partial<Record<string, (payload: unknown, event: string) => void>> = {
    [UIEvent.Navigate]: accept(isText, path => this.onNavigate(path)),
    [UIEvent.ExternalAppOpenTry]: accept(isText, application =>
      videoAnalytics.reportEvent(
        YouboraEventName.ExternalAppOpenTry,
        {type: YouboraEventType.UserAction, application},
        {},
      ),
    ),
    [UIEvent.SearchResultPressed]: accept(isMedia, media =>
      videoAnalytics.reportEvent(
        YouboraEventName.SearchResultTry,
        {type: YouboraEventType.UserAction, contentId: media.id, genre: getFirstGenre(media) ?? ''},
        {},
      ),
    ),
    [UIEvent.ErrorShown]: accept(isErrorShownParameters, error => this.onErrorShown(error)),
    [PlayerUIEvent.PlayerError]: accept(isJsonObject, error => this.onPlayerError(error)),
    [UIEvent.PurchaseStarted]: reportPurchase(YouboraEventName.PurchaseTry, createPurchaseStartedEventParams),
    [UIEvent.PurchaseFinished]: reportPurchase(
      YouboraEventName.PurchaseResult,
      createPurchaseFinishedEventParams,
    ),
    [UIEvent.PurchaseFailed]: reportPurchase(
      YouboraEventName.ErrorPurchaseBackend,
      createPurchaseErrorEventParams,
    ),
    // The pending search is forgotten before the payload is checked, so even a change with an
    // unusable payload stops the automatic search for the old phrase.
    [UIEvent.SearchPhraseChanged]: (payload, event) => {
      this.searches.forgetPhraseChange();
      accept(isSearchParameters, search => this.searches.onPhraseChanged(search))(payload, event);
    },
    [UIEvent.SearchStarted]: accept(isSearchParameters, search =>
      this.searches.onStarted(search, YouboraSearchTrigger.User),
    ),
    [UIEvent.SearchFinished]: accept(isSearchFinishedParameters, result => this.searches.onFinished(result)),
    [UIEvent.SearchFailed]: accept(isSearchFailedParameters, failure => this.searches.onFailed(failure)),
    [UIEvent.SearchCanceled]: accept(isSearchParameters, search => this.searches.onCanceled(search)),
  };

  override clear(): void {
    super.clear();
    // Otherwise a pending timer could still report a search after the clearing.
    this.searches.forgetPhraseChange();
  }

  async handleLoginEvent(): Promise<void> {
    // A new object is unlike any other, so comparing it by identity after the wait shows whether
    // this login is still the current one.
    const login = (this.currentLogin = {});
    await videoAnalytics.initialize({
      accountCode: mw.configuration.youbora.AccountCode,
      appName,
      appVersion,
      enabled: true,
      username: boProxy.sso.getUserDetails().name,
    });
    // After a logout or another login during the wait, going on would reopen reporting for a login
    // that is over.
    if (this.currentLogin !== login) return;
    // Set before startAnalytics is awaited, so events are accepted while that still runs. If
    // initialize rejects, this line is not reached and the error goes to the caller.
    this.initialized = true;
    await videoAnalytics.startAnalytics();
  }

  async handleBeforeLogoutEvent(): Promise<void> {
    // This and the two assignments below run before the wait, so that no event or timer reports
    // while the service shuts down and a login still in progress sees that it was overtaken.
    this.searches.forgetPhraseChange();
    this.initialized = false;
    this.currentLogin = undefined;
    await videoAnalytics.uninitalize();
  }

  /**
   * Nothing is left to do here, as handleBeforeLogoutEvent has already closed the service.
   */
  handleLogoutEvent(): void {}

  /**
   * Does not look at initialized, so it reports even before a login.
   */
  handleKeepAliveError(): void {
    videoAnalytics.reportEvent(
      YouboraEventName.ErrorHeartbeatBackend,
      {type: YouboraEventType.BackendError},
      {},
    );
  }

  handlePlayerEvent(): void {}

  handleUIEvent(event: string, params?: unknown): void {
    if (this.initialized) this.handlers[event]?.(params, event);
  }

  private onNavigate(path: string): void {
    // Skips only direct repetitions: home, home, epg, home is reported as home, epg, home.
    if (path === this.previousNavigationPath) return;
    this.previousNavigationPath = path;
    videoAnalytics.reportNavEvent(path);
  }

  /**
   * An error that does not say whether it blocks counts as blocking. Without an error type the
   * code is UNEXPECTED_ERROR; type 408 gives "408".
   */
  private onErrorShown({message, errorType, blocking = true}: ErrorShown): void {
    videoAnalytics.reportEvent(
      YouboraEventName.ErrorUI,
      {
        type: YouboraEventType.UIError,
        blocking: booleanToString(blocking),
        code: errorType === undefined ? 'UNEXPECTED_ERROR' : String(errorType),
        msg: message,
      },
      {},
    );
  }

  private onPlayerError(error: Record<string, unknown>): void {
    // Drops only null and undefined, so 0 and false are still sent as text: {errorType: 7,
    // errorCode: null} becomes {errorType: "7"}.
    const fields = Object.entries(error).filter(([, value]) => value !== undefined && value !== null);
    const texts = Object.fromEntries(fields.map(([name, value]) => [name, String(value)]));
    videoAnalytics.reportEvent(YouboraEventName.ZelvoError, texts, {});
  }
}
