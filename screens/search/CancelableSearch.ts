/*
 * Delays searches until the calls pause, follows the promises of each one and publishes a single
 * state built from their answers. A call to search ends in run, which hands the promises to
 * follow; what settles there reaches the state and the listeners through update. A key in
 * searchPendingPromises belongs to its newest request, and only that request may change the list
 * under the key. Cancelling empties this record, so late answers find no place.
 */
import {haveSameIds} from '@/components/kit/data/haveSameIds';
import {isPassingError} from '@/foundation/core/errors/isPassingError';
import {isCancelResponse, makeCancelable, type CancelablePromise} from '@/foundation/core/async';
import {Error} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {UIEvent} from '@/foundation/domain';
import type {SearchRequest, SearchResult} from '@/mw/bo-proxy/bo/BOAdapter/CatalogueOperations';
import type {MediaObject} from '@/mw/model/media/MediaObject';

const TAG = 'SearchScreenShared';
const debounceDelay = 300;

export type SearchResultKey = keyof SearchResult;
/** In the order of the answers; no list is empty. */
export type SearchResultMap = ReadonlyMap<string, MediaObject[]>;
type Request = CancelablePromise<MediaObject[]>;

export interface SearchState {
  /** None until something has answered; empty when nothing was found. */
  searchResultMap: SearchResultMap | undefined;
  searchPendingPromises: Readonly<Record<string, Request>>;
  searching: boolean;
  /** Asks again where a source has failed; what the others have found stays. */
  repeat: (() => void) | undefined;
  /** The same, only where nothing else was found. */
  retry: (() => void) | undefined;
}

interface Services {
  search: (request: SearchRequest) => SearchResult;
  report: (event: UIEvent, payload: object) => void;
}

/** Searches once the calls pause, collects the answers by kind, and drops those that nobody waits for. */
export class CancelableSearch {
  private state: SearchState = {
    searchResultMap: undefined,
    searchPendingPromises: {},
    searching: false,
    repeat: undefined,
    retry: undefined,
  };
  /**
   * Set by a passing failure, but shown in the state only once nothing is pending.
   */
  private repeatFailed: (() => void) | undefined;
  private waiting: ReturnType<typeof setTimeout> | undefined;
  /** Also those whose key a newer request has taken. */
  private readonly running = new Set<Request>();
  private readonly listeners = new Set<() => void>();
  private readonly services: Services;

  constructor(services: Services) {
    this.services = services;
  }

  readonly getState = (): SearchState => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly search = (
    parameters: SearchRequest,
    clearPrevious = true,
    event = UIEvent.SearchStarted,
  ): void => {
    clearTimeout(this.waiting);
    // Clears a search that failed and found nothing right away, so its retry is not on offer
    // during the delay.
    if (this.state.retry) this.clearSearch();
    const ask = () => {
      // Only a failure of this attempt may offer another. The function hands itself on as the
      // repeat, which skips the delay and the clearing and so keeps the lists already found.
      this.repeatFailed = undefined;
      this.run(parameters, event, ask);
    };
    this.waiting = setTimeout(() => {
      if (clearPrevious) this.clearSearch();
      ask();
    }, debounceDelay);
  };

  readonly clearSearch = (): void => {
    clearTimeout(this.waiting);
    // Has to come before the cancelling, whose update would otherwise offer the old repeat as soon
    // as nothing is pending.
    this.repeatFailed = undefined;
    this.cancelAllPendingSearchPromises();
    this.update({searchResultMap: undefined});
  };

  readonly cancelAllPendingSearchPromises = (): void => {
    Log.info(TAG, 'Cancelling all pending promises...');
    for (const request of this.running) request.cancel();
    this.running.clear();
    if (this.state.searching) this.update({searchPendingPromises: {}});
  };

  private run(searchParameters: SearchRequest, event: UIEvent, repeat: () => void): void {
    const {search, report} = this.services;
    const requests = Object.entries<Promise<MediaObject[]> | undefined>({
      ...search(searchParameters),
    }).flatMap(([key, answer]) => (answer ? [this.follow(key, answer, repeat)] : []));
    report(event, searchParameters);
    // One outcome is reported per search. The first rejection decides it, though the other
    // requests go on and can still fill the state.
    Promise.all(requests).then(
      lists => report(UIEvent.SearchFinished, {searchParameters, numberOfResults: lists.flat().length}),
      (failure: unknown) => {
        if (isCancelResponse(failure)) report(UIEvent.SearchCanceled, searchParameters);
        else if (failure instanceof Error)
          report(UIEvent.SearchFailed, {searchParameters, errorType: failure.type});
      },
    );
  }

  private follow(key: string, answer: Promise<MediaObject[]>, repeat: () => void): Request {
    const request = makeCancelable(answer);
    this.running.add(request);
    this.update({searchPendingPromises: {...this.state.searchPendingPromises, [key]: request}});

    const settle = (list?: MediaObject[]) => {
      this.running.delete(request);
      // After a cancellation this is undefined or belongs to a later search, and the answer is
      // dropped.
      const {[key]: newest, ...searchPendingPromises} = this.state.searchPendingPromises;
      if (newest !== request) return undefined;
      const known = this.state.searchResultMap;
      // A first empty list is news, as it turns the undefined map into an empty one. A list with
      // the ids already known is not, and the map keeps its identity.
      const isNews = list && !(known && haveSameIds(known.get(key) ?? [], list));
      if (!isNews) return this.update({searchPendingPromises});
      const searchResultMap = new Map(known);
      if (list.length > 0) searchResultMap.set(key, list);
      else searchResultMap.delete(key);
      return this.update({searchPendingPromises, searchResultMap});
    };
    request.then(settle, (failure: unknown) => {
      if (isCancelResponse(failure)) {
        Log.info(TAG, `Promise for ${key} was cancelled`);
        return settle();
      }
      Log.error(TAG, 'Error searching:', failure);
      // A lasting failure counts as an empty answer and removes the list of the key. A passing one
      // keeps the list, and has to set repeatFailed before settle, because update reads it.
      if (!isPassingError(failure)) return settle([]);
      this.repeatFailed = repeat;
      return settle();
    });
    return request;
  }

  private update(change: Partial<SearchState>): void {
    const next = {...this.state, ...change};
    const searching = Object.keys(next.searchPendingPromises).length > 0;
    const repeat = searching ? undefined : this.repeatFailed;
    // With vod failed and channel empty the map has size 0, so retry equals repeat; with one
    // channel found only repeat is set.
    this.state = {...next, searching, repeat, retry: next.searchResultMap?.size ? undefined : repeat};
    for (const listener of this.listeners) listener();
  }
}
