import {isJsonObject, toList, toObject, type JsonObject} from '@/foundation/utils/json';

/** The first asset that is related to the given one in that way. */
export const firstRelated = (asset: JsonObject, relation: string): JsonObject | undefined => {
  const [first] = toList(toObject(asset['relations'])[relation]);
  return isJsonObject(first) ? first : undefined;
};
