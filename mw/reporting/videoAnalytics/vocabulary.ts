/** The values are those of the video-analytics service. */

export enum YouboraEventName {
  ZelvoError = 'zelvoError',
  SearchTry = 'INAPP_SEARCH_TRY',
  /**
   * Ends a search with its number of results, unlike the next one, which is sent when a found item
   * is pressed.
   */
  SearchResult = 'INAPP_SEARCH_RESULT',
  SearchResultTry = 'INAPP_SEARCH_RESULT_TRY',
  ErrorSearchBackend = 'ERR_SEARCH_BACKEND',
  ErrorUI = 'ERR_UI',
  ErrorHeartbeatBackend = 'ERR_HEARTBEAT_BACKEND',
  ExternalAppOpenTry = '3RD_APP_OPEN_TRY',
  PurchaseTry = 'INAPP_PURCHASE_TRY',
  PurchaseResult = 'INAPP_PURCHASE_RESULT',
  ErrorPurchaseBackend = 'ERR_PURCHASE_BACKEND',
}

export enum YouboraEventType {
  /**
   * Sent as the event's type parameter.
   */
  UserAction = 'USER_ACTION',
  UserActionResult = 'USER_ACTION_RESULT',
  BackendError = 'BACKEND_ERROR',
  UIError = 'UI_ERROR',
}

export enum YouboraSearchTrigger {
  /**
   * Started by the timer after the last phrase change, not by an explicit start event.
   */
  Automatic = 'AUTOMATIC',
  User = 'USER',
}

export enum YouboraPurchaseType {
  /**
   * Whatever is neither PPV nor a subscription.
   */
  Content = 'Content',
  PPV = 'PPV',
  Subscription = 'Subscription',
}

export enum YouboraPurchaseResult {
  Success = 'Success',
  Failure = 'Failure',
}

export enum YouboraPurchaseResultCode {
  /**
   * Failures other than these two are sent without a code.
   */
  WrongPin = 'WRONG_PIN',
  CreditLimit = 'CREDIT_LIMIT',
  Ok = 'OK',
}

export enum YouboraPurchaseErrorCode {
  Timeout = 'TIMEOUT',
  /**
   * Also stands for failures of an unknown type.
   */
  HttpError500 = 'HTTP_ERROR_500',
}
