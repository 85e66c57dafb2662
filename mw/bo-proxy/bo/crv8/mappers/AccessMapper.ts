import {toDate, toObject, toText} from '@/foundation/utils/json';

/** What the order service says of one asset. */
export interface AssetAccess {
  /** An `AssetAccessStatus`, as the back office sends it. */
  status: string;
  /** Absent: without an end. */
  availableTo?: Date | undefined;
  downloadable: boolean;
}

export const AccessMapper = {
  fromJson(json: unknown): AssetAccess {
    const {status, availableTo, downloadable} = toObject(json);
    return {status: toText(status), availableTo: toDate(availableTo), downloadable: downloadable === true};
  },
};
