/**
 * Gives names to HTTP methods, status codes, header names and content types, as enums whose values
 * are the text or number that HTTP itself carries. The one function builds on the status codes: it
 * picks out those that count as the service being unavailable rather than as an answer to the
 * request.
 */
export enum HttpMethods {
  DELETE = 'DELETE',
  GET = 'GET',
  POST = 'POST',
  PUT = 'PUT',
  PATCH = 'PATCH',
}

export enum HttpStatus {
  Ok = 200,
  NoContent = 204,
  MultipleChoices = 300,
  BadRequest = 400,
  Unauthorized = 401,
  Forbidden = 403,
  NotFound = 404,
  RequestTimeout = 408,
  Conflict = 409,
  PreconditionFailed = 412,
  UnprocessableEntity = 422,
  TooManyRequests = 429,
  UnavailableForLegalReasons = 451,
  InternalServerError = 500,
}

export enum RequestHeadersKeys {
  AcceptLanguage = 'Accept-Language',
  CrvGpsInfo = 'Crv-Gps-Info',
  Authorization = 'Authorization',
  CacheControl = 'Cache-Control',
  ClientAttributes = 'client-attributes',
  Cookie = 'Cookie',
  ContentType = 'Content-Type',
  DtCustomData = 'dt-custom-data',
  Location = 'Location',
  UserAgent = 'User-Agent',
  WWWAuthenticate = 'www-authenticate',
  XClientParams = 'X-Client-Params',
  XDeviceId = 'X-DEVICE-ID',
  XLanguage = 'X-LANGUAGE',
  XParentalRating = 'x-parental-rating',
  XSSession = 'XSSESSION',
  XUserAccountGroups = 'x-user-account-groups',
  XUserDevice = 'X-USER-DEVICE',
  XUserDomain = 'x-user-domain',
}

export enum ContentTypeValues {
  ApplicationJson = 'application/json',
  ApplicationOctetStream = 'application/octet-stream',
  ApplicationUrlEncoded = 'application/x-www-form-urlencoded',
  ApplicationXml = 'application/xml',
  TextXml = 'text/xml; charset=utf-8',
}

/**
 * Besides 408 and 451 this takes everything from 500 up, without an upper limit: 503 gives true,
 * while 404 and 429 give false.
 */
export const isUnavailableErrorCode = (status: number): boolean =>
  status === HttpStatus.RequestTimeout ||
  status === HttpStatus.UnavailableForLegalReasons ||
  status >= HttpStatus.InternalServerError;
