import {ContentType} from '@/foundation/domain';

/** Live channels carry ads, but nobody asks what the viewer sees of them. */
export const isReportingRequiredForContent = (contentType: ContentType): boolean =>
  contentType !== ContentType.LIVE;
