import type {StoredAnalyticsEvent} from '@/foundation/domain';

/** The events of one package; a list is there only when it holds some. */
export interface PackagePayload {
  viewershipEvent?: StoredAnalyticsEvent[];
  appEvents?: StoredAnalyticsEvent[];
  feedback?: StoredAnalyticsEvent[];
}
