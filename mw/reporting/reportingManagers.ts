import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import type {AnalyticsReportingManager} from './AnalyticsReportingManager';

/** The reporting of the current back office; `force` sets it up when there is none yet. */
export const reportingManagers = ({
  force = false,
}: {force?: boolean} = {}): AnalyticsReportingManager | null => {
  if (!boProxy.reportingManager && force) boProxy.initializeAnalytics(mw.options.isAnonymous ?? false);
  return boProxy.reportingManager;
};
