import {
  getAllGenericPasswordServices,
  getGenericPassword,
  resetGenericPassword,
  setGenericPassword,
} from 'react-native-keychain';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {SecureStore} from './SecureStore';

export type {SecureStore};

/** Each key is a service of its own in the system's key store. */
export const secureStore: SecureStore = {
  async getItem(service) {
    const item = await getGenericPassword({service});
    return item ? String(JSON.parse(item.password)) : null;
  },
  async setItem(service, value) {
    // As JSON, since the store refuses an empty text.
    const stored = await setGenericPassword(service, JSON.stringify(value), {service});
    if (!stored) throw new Error(ErrorType.UnknownError, `The key store has refused ${service}`);
  },
  async deleteItem(service) {
    await resetGenericPassword({service});
  },
  getAllItems: async () => [(await getAllGenericPasswordServices()).map(key => ({key}))],
};
