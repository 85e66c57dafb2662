import {EventEmitter} from '@/foundation/events';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {DownloadEvents} from '@/mw/downloads/DownloadEvent';
import {PaymentMethodId} from '@/mw/payment/PaymentMethod';
import {paying} from '@/mw/payment/testing/commerce';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';

type Members = Parameters<typeof installMw>[0];

/** A signed-in viewer with a watch list and every channel; a test adds what else it needs. */
export function installDetailsMw({configuration, customer, catalog, ...others}: Members = {}) {
  setBoProxy(fake<BOProxy>({reportingManager: null}));
  const profile = Object.assign(new EventEmitter(), {watchList: [], isOnWatchList: () => false});
  return installMw({
    configuration: {
      enabledWatchlist: true,
      isDownloadEnabled: false,
      isPurchaseAllowed: true,
      isKeepFromExpiringEnabled: true,
      isSignUpSignInEnabledInMediaDetails: true,
      shareMediaEnabled: false,
      keepStatesOfRecordings: false,
      isNPVRPossible: false,
      isNPVREnabled: false,
      ...configuration,
    },
    customer: Object.assign(new EventEmitter(), {isAnonymous: false, currentProfile: profile}, customer),
    catalog: Object.assign(new EventEmitter(), {isChannelEntitled: () => true}, catalog),
    downloadManager: new EventEmitter<DownloadEvents>(),
    system: {isKeyboardFocused: () => false},
    pvr: new EventEmitter(),
    payment: paying(PaymentMethodId.Stripe),
    ...others,
  });
}
