import {isTizen} from '@/foundation/platform';
import {network, type NetworkInfo} from '@/platform/network';
import {deviceInfo} from './deviceInfo';
import {makeTizenNetInfo} from './tizenNetInfo';

export const tizenNetInfo = /* @__PURE__ */ makeTizenNetInfo(() => deviceInfo.initializationPromise);

/** The network information service of the running device. */
export const networkInfo: NetworkInfo = isTizen ? tizenNetInfo : network;
