import {Error, ErrorType} from '@/foundation/core/errors';
import {EntitlementState, MediaType} from '@/foundation/domain';
import {toDate, toList, toObject, toOptionalText, toText, type JsonObject} from '@/foundation/utils/json';
import type {ConsentInfo} from '@/mw/bo-proxy/bo/BOAdapter';
import {
  ExcludeFromContinueWatching,
  Resources,
  VorlisEntitlementState,
  type CustomParameterType,
} from './vocabulary';

/** What a container holds, such as the `Picture` entries of `Pictures`: one entry, a list or nothing. */
export const entriesOf = (element: unknown, container: string, item: string): readonly unknown[] =>
  toList(toObject(toObject(element)[container])[item]);

export const listOf = (element: unknown, container: string, item: string): JsonObject[] =>
  entriesOf(element, container, item).map(toObject);

export const firstOf = (element: unknown, container: string, item: string): JsonObject | undefined =>
  listOf(element, container, item)[0];

/** Whether the container has its list at all; an empty one counts. */
export const hasList = (element: unknown, container: string, item: string): boolean =>
  !!toObject(toObject(element)[container])[item];

/** The text of an element, which stands alone when the element has no attributes. */
export const textOf = (element: unknown): string =>
  toOptionalText(element) ?? toText(toObject(element)['Value']);

export const isPresent = (value: unknown): boolean => value !== undefined && value !== null;

/** XML does not tell the number 4.5 from the text. */
export const toNumeric = (value: unknown): number | undefined => {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined;
};

/** The member of the enumeration that the value names. */
export const memberOf = <Member>(enumeration: Record<string, Member>, value: unknown): Member | undefined =>
  Object.values(enumeration).find(member => member === value);

export const checkEntitlement = (state: unknown): EntitlementState =>
  memberOf(VorlisEntitlementState, state) ? EntitlementState.Entitled : EntitlementState.NotEntitled;

export const isExcludedFromContinueWatching = (element: JsonObject): boolean => {
  const restriction = element['ExcludeFromContinueWatching'];
  return !!restriction && restriction !== ExcludeFromContinueWatching.Never;
};

export const consentsInfoFromJSON = (customer: unknown): ConsentInfo[] =>
  listOf(customer, 'Consents', 'Consent').map(({type, date, Value, version}) => ({
    name: toText(type),
    timestamp: toDate(date),
    accepted: Value === 'Accept',
    version: toOptionalText(version),
  }));

export const getAlias = (element: unknown, aliasType: string): string | undefined =>
  toOptionalText(listOf(element, 'Aliases', 'Alias').find(({type}) => type === aliasType)?.['Value']);

/** XML makes flags of the texts "true" and "false". */
const valueText = (value: unknown): string | undefined =>
  typeof value === 'boolean' ? String(value) : toOptionalText(value);

export const getCustomProperty = (properties: readonly JsonObject[], urn: string): string | undefined =>
  valueText(properties.find(({href}) => href === urn)?.['Value']);

export const propertiesByName = (properties: unknown): Record<string, string | undefined> =>
  Object.fromEntries(
    toList(properties)
      .map(toObject)
      .map(({name, Value}) => [toText(name), valueText(Value)])
      .filter(([name, text]) => name && text),
  );

export const namedPropertiesFromJSON = (element: unknown): Record<string, string | undefined> =>
  propertiesByName(entriesOf(element, 'NamedProperties', 'Property'));

export const selectCustomParameter = (parameter: JsonObject, type: CustomParameterType): boolean =>
  parameter['type'] === type;

const resourceOfMedia: Partial<Record<MediaType, Resources>> = {
  [MediaType.Channel]: Resources.Channel,
  [MediaType.Event]: Resources.Event,
  [MediaType.Recording]: Resources.Recording,
  [MediaType.Season]: Resources.Series,
  [MediaType.Series]: Resources.Series,
  [MediaType.Title]: Resources.Title,
};

export function mapMediaTypeToVorlisResources(type: MediaType): Resources {
  const resource = resourceOfMedia[type];
  if (!resource)
    throw new Error(ErrorType.NotSupported, `Media type ${type} is a not a valid Vorlis resource`);
  return resource;
}
