import {HttpMethods, type CRV8RequestDescriptor} from '@/foundation/http';

/** The analytics service is the same with either back office. */
export const sendAnalytics = (
  analyticsPackage: object,
  otherParams: CRV8RequestDescriptor['otherParams'] = {},
): CRV8RequestDescriptor => ({
  api: 'analytics',
  method: HttpMethods.POST,
  body: JSON.stringify(analyticsPackage),
  otherParams,
});
