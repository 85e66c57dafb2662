import {AssetAccessStatus, EntitlementState} from '@/foundation/domain';

export function assetAccessStatusToEntitlementState(status: unknown): EntitlementState | undefined {
  switch (status) {
    case AssetAccessStatus.Unavailable:
      return EntitlementState.NotEntitled;
    case AssetAccessStatus.Purchasing:
      return EntitlementState.EntitlementInProgress;
    case AssetAccessStatus.Available:
      return EntitlementState.Entitled;
    default:
      return undefined;
  }
}
