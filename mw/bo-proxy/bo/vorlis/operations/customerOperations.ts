import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import type {CustomerOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import type {Connection} from '../Connection';
import {validateCustomer, validateDeviceRegistration, validateDeviceUnregistration} from '../ErrorHandlers';
import {consentsInfoFromJSON, firstOf, listOf} from '../language/answerHelpers';
import {CpeMapper} from '../mappers/CpeMapper';
import {CustomerMapper} from '../mappers/CustomerMapper';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import type {OptionalUXManager} from './OptionalUXManager';
import {getProfilesImpl} from './profileOperations';
import {unlessGone} from './unlessGone';

export const customerOperations = (
  connection: Connection,
  uxManager: OptionalUXManager,
): CustomerOperations => ({
  async getCustomer() {
    const answer = await connection.query(VorlisQueries.getCustomer, validateCustomer);
    const customer = CustomerMapper.fromJSON(firstOf(answer, 'Customers', 'Customer'));
    const profiles = await getProfilesImpl(connection, customer.defaultProfileId);
    return {...customer, profiles, mainProfile: profiles.find(({isMain}) => isMain)};
  },

  getDevices: async () =>
    CpeMapper.toDevices(listOf(await connection.query(VorlisQueries.getDevices), 'Cpes', 'Cpe')),

  async registerDevice(device) {
    await connection.query(() => VorlisQueries.registerDevice(device), validateDeviceRegistration);
  },

  async unregisterDevices(devices) {
    await connection
      .query(() => VorlisQueries.unregisterDevices(devices), validateDeviceUnregistration)
      .catch(unlessGone);
  },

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
      const isRefused = error instanceof Error && error.type === ErrorType.BOBadResponse;
      throw isRefused ? new Error(ErrorType.CustomerUpdateFailure, error.message) : error;
    }
  },
});
