/*
 * Reads the customer together with his profiles, and manages devices and consents. Requests about
 * the customer and changes of devices carry a validator to the connection, which words their
 * particular refusals. The consent list comes from the UX manager, while consent information and
 * changes go through the back office.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothing} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import type {CustomerOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Device} from '@/mw/customer/Device';
import {removeAll} from '../../remove';
import {sendOnce} from '../../sendOnce';
import type {Connection} from '../Connection';
import {validateCustomer, validateDeviceRegistration, validateDeviceUnregistration} from '../ErrorHandlers';
import {consentsInfoFromJSON, firstOf, listOf} from '../language/answerHelpers';
import {CpeMapper} from '../mappers/CpeMapper';
import {CustomerMapper} from '../mappers/CustomerMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import type {OptionalUXManager} from './OptionalUXManager';
import {getProfilesImpl} from './profileOperations';

const readDevices = async (connection: Connection): Promise<Device[]> =>
  CpeMapper.toDevices(listOf(await connection.query(VorlisQueries.getDevices), 'Cpes', 'Cpe'));

export const customerOperations = (
  connection: Connection,
  uxManager: OptionalUXManager,
): CustomerOperations => ({
  async getCustomer() {
    const readCustomer = async () => {
      const answer = await connection.query(VorlisQueries.getCustomer, validateCustomer);
      return CustomerMapper.fromJSON(firstOf(answer, 'Customers', 'Customer'));
    };
    // Kept as a promise so that the profiles can be started before it is done; they get the
    // default id as a promise too.
    const reading = readCustomer();
    const readingProfiles = getProfilesImpl(
      connection,
      reading.then(({defaultProfileId}) => defaultProfileId),
    );
    // Why there is no customer is told by his own answer.
    readingProfiles.catch(doNothing);
    // If this rejects, readingProfiles is not awaited, and the handler above keeps its failure
    // from being reported as unhandled. When just the profiles fail, the next await still throws,
    // because catch made a separate promise.
    const customer = await reading;
    const profiles = await readingProfiles;
    return {...customer, profiles, mainProfile: profiles.find(({isMain}) => isMain)};
  },

  getDevices: () => readDevices(connection),

  async registerDevice(device) {
    // The second function looks the device up by its id, which tells whether a registration whose
    // answer was lost was carried out after all.
    await sendOnce<unknown>(
      () => connection.queryOnce(() => VorlisQueries.registerDevice(device), validateDeviceRegistration),
      async () => (await readDevices(connection)).find(({id}) => id === device.id),
    );
  },

  unregisterDevices: devices =>
    removeAll(devices, some =>
      connection.query(() => VorlisQueries.unregisterDevices(some), validateDeviceUnregistration),
    ),

  getConsentList: () => uxManager.ask(manager => manager.getConsentList()),

  async getConsentInfoList() {
    const {Customer} = await connection.query(VorlisQueries.getConsentsInfoList, validateCustomer);
    return consentsInfoFromJSON(Customer);
  },

  async setConsent(type, version, accepted, customerId) {
    try {
      await connection.query(() => VorlisQueries.updateCustomerConsent(version, type, accepted, customerId));
    } catch (error) {
      Log.error(TAG, "Error setting customer's property Consents", error);
      // Error is the imported class, not the built-in one. A refusal by the server becomes
      // CustomerUpdateFailure with the same message; other errors keep their type.
      const isRefused = error instanceof Error && error.type === ErrorType.BOBadResponse;
      throw isRefused ? new Error(ErrorType.CustomerUpdateFailure, error.message) : error;
    }
  },
});
