/*
 * Turns the JSON of a title or an event into content objects. A title gives its own content first,
 * with state, transaction type and end taken from the access passed in, and then one external
 * content for each complete deep link meant for this device. An event gives a single free,
 * entitled content whose window is read from the event itself. Title contents and external ones
 * take their default dates from one module-wide set, renewed as soon as the clock has moved on by
 * a millisecond.
 */
import {DateUtils} from '@/foundation/core/dates';
import {deviceInfo} from '@/foundation/device';
import {EntitlementState, ProductType} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toArray, toDate, toList, toNumber, toObject, toText} from '@/foundation/utils/json';
import {toEntitlementEnd} from '@/mw/bo-proxy/bo/toEntitlementEnd';
import {assetAccessStatusToEntitlementState} from '@/mw/model/media/assetAccessStatusToEntitlementState';
import {ContentObject} from '@/mw/model/media/ContentObject';
import {ContentTransactionType} from '@/mw/model/media/ContentTransactionType';
import {ExternalContentObject} from '@/mw/model/media/ExternalContentObject';
import type {Product} from '@/mw/model/media/Product';
import {ProductObject} from '@/mw/model/media/ProductObject';
import type {AssetAccess} from './AccessMapper';

export interface ContentOptions {
  assetAccess?: AssetAccess | undefined;
  products?: Product[] | undefined;
}

interface Availability {
  at: number;
  yesterday: Date;
  tomorrow: Date;
  nextYear: Date;
}

/**
 * The Date instances in here are handed to many contents, so none of them may be changed in place.
 */
let availability: Availability | undefined;

/** Contents that are mapped in one go share their dates: a guide has thousands of them. */
const getAvailability = (): Availability => {
  const now = new Date();
  // Compared as numbers, because two Date objects are never equal by identity. Before the first
  // call the left side is undefined, so the set is filled then as well.
  if (availability?.at !== now.getTime()) {
    availability = {
      at: now.getTime(),
      yesterday: DateUtils.addHours(now, -DateUtils.hoursInDay),
      tomorrow: DateUtils.addHours(now, DateUtils.hoursInDay),
      nextYear: DateUtils.addYears(now, 1),
    };
  }
  return availability;
};

const externalIdsFromJson = (json: unknown): Record<string, string> =>
  Object.fromEntries(Object.entries(toObject(json)).map(([system, id]) => [system, toText(id)]));

/**
 * The order of the checks decides: a Free product wins over an access that ends, so an entitled
 * title with both is Free and not Rented. Without a Free product, an end makes it Rented; no end,
 * or no access at all, makes it Bought.
 */
export function getContentTransactionType(
  entitlementState: EntitlementState,
  products: readonly Product[] = [],
  assetAccess?: AssetAccess,
): ContentTransactionType {
  if (entitlementState !== EntitlementState.Entitled) return ContentTransactionType.None;
  if (products.some(({type}) => type === ProductType.Free)) return ContentTransactionType.Free;
  return assetAccess?.availableTo ? ContentTransactionType.Rented : ContentTransactionType.Bought;
}

/** The title's own content; without an access it is not entitled. */
export function contentFromTitleJson(
  json: unknown,
  {assetAccess, products}: ContentOptions = {},
): ContentObject {
  const {uid, duration, externalIds} = toObject(json);
  const entitlementState =
    assetAccessStatusToEntitlementState(assetAccess?.status) ?? EntitlementState.NotEntitled;
  const transactionType = getContentTransactionType(entitlementState, products, assetAccess);
  const content = new ContentObject(toText(uid), products, entitlementState, transactionType);
  content.duration = toNumber(duration);
  const {yesterday, nextYear} = getAvailability();
  // An access without an end counts as running for a year from now. The content must exist by this
  // point, because its own isEntitled is asked.
  content.entitlementEnd = toEntitlementEnd(assetAccess?.availableTo ?? nextYear, content.isEntitled);
  content.lastAvailability = content.entitlementEnd;
  content.firstAvailability = yesterday;
  if (externalIds) content.externalIds = externalIdsFromJson(externalIds);
  return content;
}

/** A content that a provider's own application plays. */
export function externalContentFromTitleJson(deepLink: unknown): ExternalContentObject | undefined {
  const {id, sourceUrl, metadata} = toObject(deepLink);
  const url = toText(sourceUrl);
  const provider = toText(toObject(metadata)['providerName']);
  // Both the address and the provider are needed. The undefined for an incomplete link is dropped
  // by compactMap in contentsFromTitleJson.
  if (!url || !provider) return undefined;
  // Entitled whatever access the title has, since the options are never passed on to external
  // contents.
  const content = new ExternalContentObject(toText(id), [], EntitlementState.Entitled);
  content.externalLink = {url, provider};
  const {yesterday, tomorrow} = getAvailability();
  content.entitlementEnd = tomorrow;
  content.lastAvailability = tomorrow;
  content.firstAvailability = yesterday;
  return content;
}

const isForThisDevice = (deepLink: unknown): boolean =>
  toArray(toObject(toObject(deepLink)['metadata'])['devices']).includes(deviceInfo.deviceType);

export function contentsFromTitleJson(json: unknown, options?: ContentOptions): ContentObject[] {
  const own = contentFromTitleJson(json, options);
  const {deepLink} = toObject(toObject(json)['externalResources']);
  if (!deepLink) return [own];
  // The title's own content stays first, even if it is not entitled. Links for other devices are
  // filtered out before they are mapped.
  return [own, ...compactMap(toList(deepLink).filter(isForThisDevice), externalContentFromTitleJson)];
}

/** The time-shift copy of an event, free for as long as the back office keeps it. */
export function contentsFromEventJson(json: unknown): ContentObject[] {
  const {uid, startTime, TSTVAvailabilityEnd, duration} = toObject(json);
  const id = toText(uid);
  // Product and content share the event's id, and the content's window below is read back from the
  // product, so the two agree.
  const product = new ProductObject(id);
  product.type = ProductType.Free;
  product.entitlementState = EntitlementState.Entitled;
  product.relationStart = toDate(startTime);
  product.relationEnd = toDate(TSTVAvailabilityEnd);
  const content = new ContentObject(id, [product], EntitlementState.Entitled);
  content.firstAvailability = product.relationStart;
  content.lastAvailability = product.relationEnd;
  content.entitlementEnd = product.relationEnd;
  content.duration = toNumber(duration);
  return [content];
}
