import {compactMap} from '@/foundation/utils';
import {Device} from '@/mw/customer/Device';
import {isJsonObject, toList, toText} from './json';

export const DeviceMapper = {
  deviceFromJson(json: unknown): Device | undefined {
    if (!isJsonObject(json)) return undefined;
    const uid = toText(json['uid']);
    return new Device(uid, toText(json['name']), true, uid);
  },

  devicesFromJson: (json: unknown): Device[] => compactMap(toList(json), DeviceMapper.deviceFromJson),
};
