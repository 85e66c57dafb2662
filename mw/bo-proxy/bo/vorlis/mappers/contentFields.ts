/*
 * Reads the fields of a content, including its ids in other systems, its entitlement and its
 * availability. Custom properties decide first whether it becomes an external content, since the
 * class has to be chosen before the other fields can be set.
 */
import type {ContentManager} from '@/foundation/domain';
import {toDate, toMember, toNumber, toText, type JsonObject} from '@/foundation/utils/json';
import {toEntitlementEnd} from '@/mw/bo-proxy/bo/toEntitlementEnd';
import {checkEntitlement, getAlias, getCustomProperty, listOf} from '../language/answerHelpers';
import {ContentObject} from '../media/ContentObject';
import {ExternalContentObject} from '../media/ExternalContentObject';

const propertyScheme = 'urn:quillet:metadata:cs:CustomContentPropertyCS:2020:';

/** The content without its products. */
export function contentFields(json: JsonObject): ContentObject {
  const properties = listOf(json, 'CustomProperties', 'CustomProperty');
  // The results are destructured by position, so the names on both sides must stay in the same
  // order.
  const [url, provider, managedBy] = ['DeeplinkUrl', 'ExternalContentProvider', 'managedBy'].map(name =>
    getCustomProperty(properties, propertyScheme + name),
  );
  const id = toText(json['id']);
  // A link without a provider, or the reverse, gives an ordinary content.
  const content = url && provider ? new ExternalContentObject(id, {url, provider}) : new ContentObject(id);
  const playbackId = getAlias(json, 'VodBackOfficeId');
  const ingestId = getAlias(json, 'IngestId');
  // An alias that was not found adds no key at all, rather than a key holding undefined.
  content.externalIds = {...(playbackId && {playbackId}), ...(ingestId && {ingestId})};
  content.contentManager = managedBy ? toMember<ContentManager>(managedBy) : undefined;
  content.entitlementState = checkEntitlement(json['EntitlementState']);
  // isEntitled is read from the content itself, after entitlementState has been set on the line
  // before.
  content.entitlementEnd = toEntitlementEnd(toDate(json['EntitlementEnd']), content.isEntitled);
  content.firstAvailability = toDate(json['FirstAvailability']);
  content.lastAvailability = toDate(json['LastAvailability']);
  content.duration = toNumber(json['DurationInSeconds']);
  content.recommendedPlaybackOffset = toNumber(json['RecommendedPlaybackNPT']);
  content.isAdult = !!json['IsAdult'];
  return content;
}
