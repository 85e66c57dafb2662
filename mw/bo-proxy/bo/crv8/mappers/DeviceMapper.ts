import {compactMap} from '@/foundation/utils';
import {toList, toObject, toText} from '@/foundation/utils/json';
import {Device} from '@/mw/customer/Device';

export const DeviceMapper = {
  /** Nothing without an id: an empty answer reads as an empty record. */
  deviceFromJson(json: unknown): Device | undefined {
    const {uid, name} = toObject(json);
    const id = toText(uid);
    return id ? new Device(id, toText(name), true, id) : undefined;
  },

  devicesFromJson: (json: unknown): Device[] => compactMap(toList(json), DeviceMapper.deviceFromJson),
};
