/**
 * Fixes the strings for advertising identifier types and their request parameters.
 */
export enum IFAType {
  Aaid = 'aaid',
  Idfa = 'idfa',
  Afai = 'afai',
  SessionId = 'sessionid',
  Rida = 'rida',
}

export enum IFARequestParameters {
  Ifa = 'ifa',
  IfaType = 'ifa_type',
  LimitAdTracking = 'lmt',
}
