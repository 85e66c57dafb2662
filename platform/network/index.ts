import {hostModule} from '@/platform/hostModule';
import {browserNetwork} from './browserNetwork';
import type {NetworkInfo} from './NetworkInfo';

export {NetInfoConnectionType, type NetworkInfo, type NetworkState} from './NetworkInfo';

export const network: NetworkInfo = hostModule<NetworkInfo>('NetworkInfo') ?? browserNetwork;
