/*
 * Reports the life of a search to video analytics: one start, then at most one result or error.
 * Searches are matched by a signature built from their contents, so separate event objects
 * describing the same search belong together. A phrase change arms a timer that starts the search
 * automatically, while an explicit start disarms it. An end is reported at once if its start is
 * known, held back if the timer is about to start that search, and otherwise dropped with a
 * warning.
 */
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {SearchFailedParameters, SearchFinishedParameters, SearchParameters} from '@/foundation/domain';
import {Timer} from '@/foundation/events';
import {videoAnalytics} from '@/platform/videoAnalytics';
import {YouboraEventName, YouboraEventType, YouboraSearchTrigger} from './vocabulary';

const TAG = 'YouboraReporter';

/** The search starts by itself so long after the last change of its phrase. */
const automaticSearchDelay = 3000;

/**
 * These types are reported with an HTTP_ERROR_ prefix; the rest, apart from the timeout, get
 * ERROR_.
 */
const httpErrors = new Set([
  ErrorType.HttpBadRequest,
  ErrorType.HttpUnauthorized,
  ErrorType.HttpForbidden,
  ErrorType.HttpNotFound,
  ErrorType.HttpConflict,
  ErrorType.HttpUnprocessableEntity,
  ErrorType.HttpUnavailableForLegalReasons,
]);

type Sorting = {type: unknown; ascending: boolean};
type SearchDetails = SearchParameters & {
  fields?: string[];
  channelSorting?: Sorting;
  vodSorting?: Sorting;
  epgSorting?: Sorting;
};

/**
 * A missing sorting adds nothing to the signature; type "name" with ascending true adds
 * "nametrue".
 */
const describeSorting = (sorting: Sorting | undefined) =>
  sorting ? `${String(sorting.type)}${sorting.ascending}` : '';

/** Identifies one search. */
const getSignature = (search: SearchDetails): string => {
  // Everything that makes two searches differ has to be included here, or the end of one would be
  // taken for the end of the other.
  const {phrase, sources, fields = [], limit = '', channelSorting, vodSorting, epgSorting} = search;
  const sortings = [channelSorting, vodSorting, epgSorting].map(describeSorting);
  return [phrase, sources.join(','), fields.join(','), limit, ...sortings].join('');
};

/**
 * The timeout is tested first because it has a code of its own without a number; HttpNotFound, for
 * example, becomes HTTP_ERROR_404.
 */
const getErrorCode = (type: ErrorType): string => {
  if (type === ErrorType.HttpTimeout) return 'TIMEOUT';
  return httpErrors.has(type) ? `HTTP_ERROR_${type}` : `ERROR_${type}`;
};

/** Reports each search's start once and then its end, also when the screens tell of the end first. */
export class SearchReports {
  private readonly searchPhraseChangedTimer = new Timer();
  /** Of the search that the timer will start. */
  private searchPhraseChangedKey = '';
  /**
   * Signatures of searches whose start is reported and whose end is still awaited.
   */
  private readonly startedSearches = new Set<string>();
  /**
   * Ends that came too early, by signature; onStarted runs them.
   */
  private readonly postponedSearchHandlers = new Map<string, () => void>();

  /**
   * Asked when the timer fires, not when the phrase changes, since reporting may have stopped in
   * between.
   */
  constructor(private readonly isActive: () => boolean) {}

  forgetPhraseChange(): void {
    this.searchPhraseChangedTimer.stop();
    this.searchPhraseChangedKey = '';
  }

  onPhraseChanged(search: SearchParameters): void {
    // The key must be set along with the timer: end() compares against it to tell whether an early
    // end belongs to the pending search.
    this.searchPhraseChangedKey = getSignature(search);
    this.searchPhraseChangedTimer.start(() => {
      if (this.isActive()) {
        this.onStarted(search, YouboraSearchTrigger.Automatic);
        return;
      }
      const event = 'SearchPhraseChanged UI Event - ignoring the event';
      Log.warn(TAG, `Youbora was uninitialized while handling the ${event}`);
      this.searchPhraseChangedKey = '';
    }, automaticSearchDelay);
  }

  onStarted(search: SearchParameters, trigger: YouboraSearchTrigger): void {
    // Comes before the duplicate check, so that any explicit start prevents a later automatic one.
    this.forgetPhraseChange();
    const signature = getSignature(search);
    if (this.startedSearches.has(signature)) {
      Log.debug(TAG, 'Received duplicated SearchStarted UI event - ignoring it');
      return;
    }
    videoAnalytics.reportEvent(
      YouboraEventName.SearchTry,
      {type: YouboraEventType.UserAction, trigger, input: search.phrase},
      {},
    );
    // The signature must be stored before the postponed end runs, because that end goes through
    // end() again and reports only if it finds the signature here.
    this.startedSearches.add(signature);
    const endSearch = this.postponedSearchHandlers.get(signature);
    this.postponedSearchHandlers.delete(signature);
    endSearch?.();
  }

  onFinished({searchParameters, numberOfResults}: SearchFinishedParameters): void {
    // The number of results is sent twice: as text among the string parameters and as a number in
    // the last argument.
    this.end(searchParameters, () => {
      videoAnalytics.reportEvent(
        YouboraEventName.SearchResult,
        {
          type: YouboraEventType.UserActionResult,
          resultsNum: String(numberOfResults),
          input: searchParameters.phrase,
        },
        {resultsNum: numberOfResults},
      );
    });
  }

  onFailed({searchParameters, errorType}: SearchFailedParameters): void {
    this.end(searchParameters, () => {
      videoAnalytics.reportEvent(
        YouboraEventName.ErrorSearchBackend,
        {type: YouboraEventType.BackendError, code: getErrorCode(errorType)},
        {},
      );
    });
  }

  onCanceled(search: SearchParameters): void {
    // Nothing is reported, but the signature is removed, so a result that still arrives for this
    // search is ignored.
    this.end(search, () => {});
  }

  private end(search: SearchParameters, report: () => void): void {
    const signature = getSignature(search);
    // Set.delete returns true only if the signature was there, so this both checks and closes the
    // search; a second end finds nothing.
    if (this.startedSearches.delete(signature)) {
      report();
      return;
    }
    if (this.searchPhraseChangedTimer.isRunning() && this.searchPhraseChangedKey === signature) {
      // Calls end() again rather than report() directly, so that the signature is also removed
      // once the start has been reported.
      this.postponedSearchHandlers.set(signature, () => this.end(search, report));
      Log.info(
        TAG,
        'Received search-related UI event after SearchPhraseChanged but before SearchStarted - postponing reporting it until SearchStart',
      );
      return;
    }
    Log.warn(
      TAG,
      'Received search-related UI event before SearchStart and SearchPhraseChanged - ignoring it',
    );
  }
}
