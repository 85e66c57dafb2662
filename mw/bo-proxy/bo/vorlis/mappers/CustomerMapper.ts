/*
 * Gathers `CustomerData` from one customer resource: its direct members, its first alias and
 * default profile, its named properties, and the JSON text in `CustomData`. Each part is read
 * independently, so bad custom data costs only that member.
 */
import {Log} from '@/foundation/core/log';
import {toObject, toOptionalText, toText} from '@/foundation/utils/json';
import type {CustomerData, PVRQuota} from '@/mw/bo-proxy/bo/BOAdapter';
import {consentsInfoFromJSON, firstOf, namedPropertiesFromJSON, toNumeric} from '../language/answerHelpers';

/**
 * A quota that is missing becomes 0 and then looks the same as one that is used up.
 */
function pvrQuotaFromJSON(customer: unknown): PVRQuota {
  const {NpvrQuota, NpvrQuotaRemaining} = toObject(customer);
  return {available: toNumeric(NpvrQuota) ?? 0, remaining: toNumeric(NpvrQuotaRemaining) ?? 0};
}

function parseCustomData(text: string): CustomerData['customData'] {
  try {
    // The check for an empty text avoids a warning for customers without custom data, since
    // `JSON.parse` throws on it.
    return (text && JSON.parse(text)) || undefined;
  } catch (error) {
    Log.warn('CustomerMapper', 'CustomData is not proper json object', error);
    return undefined;
  }
}

export const CustomerMapper = {
  pvrQuotaFromJSON,

  fromJSON(customer: unknown): CustomerData {
    const {id, SimSubRegionId, CustomData} = toObject(customer);
    // Only the first alias is considered; an `IngestId` further down gives no `externalId`.
    const alias = firstOf(customer, 'Aliases', 'Alias');
    const {StylingName, AcceptedEULAVersion} = namedPropertiesFromJSON(customer);
    return {
      id: toOptionalText(id),
      regionId: toOptionalText(SimSubRegionId),
      externalId: alias?.['type'] === 'IngestId' ? toOptionalText(alias['Value']) : undefined,
      defaultProfileId: toOptionalText(firstOf(customer, 'DefaultProfiles', 'Profile')?.['id']),
      pvrQuota: pvrQuotaFromJSON(customer),
      stylingName: StylingName,
      acceptedEULAVersion: AcceptedEULAVersion,
      consentsInfo: consentsInfoFromJSON(customer),
      customData: parseCustomData(toText(CustomData)),
    };
  },
};
