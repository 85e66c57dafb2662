/*
 * Names the events that screens report, gives the shape of some of their parameters and checks
 * those shapes at run time. Values come in as `unknown`, so a receiver can run the matching guard
 * before it reads a field. The guards for finished and failed searches both call
 * `isSearchParameters` on the nested part, so a change to that check reaches them too.
 */
import type {ErrorType} from '@/foundation/core/errors';
import {isJsonObject} from '@/foundation/utils/json';
import type {SearchSource} from './catalog';

/** What screens report to the reporting managers. */
export enum UIEvent {
  Navigate = 'navigate',
  LanguageChange = 'languageChange',
  LoginFailed = 'loginFailed',
  StartUpFailed = 'startUpFailed',
  AppClosure = 'appClosure',
  RCUPressed = 'rcuPressed',
  SearchPhraseChanged = 'searchPhraseChanged',
  SearchStarted = 'searchStarted',
  SearchFinished = 'searchFinished',
  SearchCanceled = 'searchCanceled',
  SearchResultPressed = 'searchResultPressed',
  SearchFailed = 'searchFailed',
  ErrorShown = 'errorShown',
  ExternalAppOpenTry = 'externalAppOpenTry',
  PurchaseStarted = 'purchaseStarted',
  PurchaseFinished = 'purchaseFinished',
  PurchaseFailed = 'purchaseFailed',
  InactivityPopupDisappeared = 'inactivityPopupDisappeared',
  InactivityPopupDismissed = 'inactivityPopupDismissed',
  InactivityPopupAppeared = 'inactivityPopupAppeared',
}

export interface SearchParameters {
  phrase: string;
  sources: SearchSource[];
  limit?: number;
}

export interface SearchFinishedParameters {
  searchParameters: SearchParameters;
  numberOfResults: number;
}

export interface SearchFailedParameters {
  searchParameters: SearchParameters;
  errorType: ErrorType;
}

interface ErrorShownParameters {
  /** Several messages are joined by "; ". */
  message: string;
  errorType: ErrorType;
}

/**
 * Lets 0, false and empty text count as present. A truthiness test would drop the report of a
 * search that found nothing.
 */
const isPresent = (value: unknown) => value !== undefined && value !== null;

/**
 * The object check comes first, so that fields are read only from an object. An empty phrase or an
 * empty list of sources passes, since only the types are tested.
 */
export const isSearchParameters = (value: unknown): value is SearchParameters =>
  isJsonObject(value) && typeof value.phrase === 'string' && Array.isArray(value.sources);

export const isErrorShownParameters = (value: unknown): value is ErrorShownParameters =>
  isJsonObject(value) && typeof value.message === 'string';

/**
 * Asks only that an error type is there, so the code 0 would pass as well.
 */
export const isSearchFailedParameters = (value: unknown): value is SearchFailedParameters =>
  isJsonObject(value) && isSearchParameters(value.searchParameters) && isPresent(value.errorType);

export const isSearchFinishedParameters = (value: unknown): value is SearchFinishedParameters =>
  isJsonObject(value) && isSearchParameters(value.searchParameters) && isPresent(value.numberOfResults);
