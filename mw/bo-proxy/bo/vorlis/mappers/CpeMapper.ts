/*
 * Makes a `Device` from each Cpe element; the fourth constructor argument is not read from the
 * JSON.
 */
import {toOptionalBoolean, toText, type JsonObject} from '@/foundation/utils/json';
import {Device} from '@/mw/customer/Device';

const toDevice = ({id, Name, CustomerManaged}: JsonObject): Device =>
  new Device(toText(id), toText(Name), toOptionalBoolean(CustomerManaged), '');

export const CpeMapper = {toDevice, toDevices: (list: readonly JsonObject[]): Device[] => list.map(toDevice)};
