/*
 * Builds the back-office adapter for a viewer without an account. The function given to
 * composeAdapter opens one Connection on the events and returns the operations; the shop
 * operations come first, and the entries after them replace any of the same name. Lists that need
 * an account are empty here, the device describes itself, and the playback session calls only
 * write a log line.
 */
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {Device} from '@/mw/customer/Device';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PaymentMethod} from '@/mw/payment/PaymentMethod';
import type {BOAdapter} from '../BOAdapter';
import {composeAdapter} from '../composeAdapter';
import {refuse} from '../refusals';
import {AnonymousStorage} from './AnonymousStorage';
import {GuestProfiles} from './areas/GuestProfiles';
import {GuestViewerLists} from './areas/GuestViewerLists';
import {Connection} from './Connection';
import {shopOperations} from './shopOperations';

const TAG = 'AnonymousCRV8Adapter';

/** The back office does not count a guest's streams. */
const uncounted = (operation: string) => async (): Promise<void> =>
  Log.info(TAG, `${operation}: ConcurrencyControl is disabled for anonymous customer`);

/** For a guest: what belongs to an account stays on the device. */
export class AnonymousCRV8Adapter
  extends composeAdapter(events => {
    // Runs before the operations exist, so none of them can read a copy left by the guest before.
    AnonymousStorage.forgetCopies();
    const connection = new Connection(events);
    const profiles = new GuestProfiles(connection);
    return {
      ...shopOperations(connection, profiles, new GuestViewerLists(connection)),
      ...refuse(ErrorType.NotSupported, ['getDefaultAvatar']),
      getWatchList: async (): Promise<MediaObject[]> => [],
      getCustomer: () => profiles.getGuest(),
      async getDevices(): Promise<Device[]> {
        // The list holds just the device in use, built without a request.
        const device = DeviceManager.getInstance();
        return [new Device(device.getId(), device.getDeviceName())];
      },
      getPaymentMethods: async (): Promise<PaymentMethod[]> => [],
      keepAlivePlaybackSession: uncounted('keepAlivePlaybackSession'),
      deletePlaybackSession: uncounted('deletePlaybackSession'),
    };
  })
  implements BOAdapter {}
