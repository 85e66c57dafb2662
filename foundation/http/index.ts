export {CRV8Requester, type CRV8Answer, type CRV8RequesterOptions} from './CRV8Requester';
export type {CRV8RequestDescriptor, PublicEndpoint, QueryValue} from './CRV8RequestDescriptor';
export {httpFetch, objectToRequestParams, type HttpFetchOptions} from './httpFetch';
export {HttpRequestInterceptors, type HttpRequestInterceptor} from './HttpRequestInterceptors';
export {headersToObject, loggedUrl} from './loggedRequests';
export {getGPSInfo, getToken, getUserAccountGroups, getUserDomain} from './requestContext';
export {RetryManager, type RetryPolicy} from './RetryManager';
export {RetryManagerGroup} from './RetryManagerGroup';
export {defaultMaxRetries, isWorthRetry, randomizedRetryPeriod} from './retryPolicies';
export {UserAgent} from './UserAgent';
export {
  ContentTypeValues,
  HttpMethods,
  HttpStatus,
  isUnavailableErrorCode,
  RequestHeadersKeys,
} from './vocabulary';
