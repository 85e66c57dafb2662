/*
 * Finds the value for one configured analytics dimension. A value set for the customer under that
 * dimension's number wins; otherwise the configured parameter name selects a function from a
 * table, which reads the device, the customer or the catalogue, or takes the caller's inputs.
 * Everything is read at the time of the call, so a result reflects the products and profile of
 * that moment.
 */
import {stringify} from '@/foundation/core/log';
import {deviceInfo, DeviceManager} from '@/foundation/device';
import {ProductType} from '@/foundation/domain';
import {isAndroidLauncher, isATV} from '@/foundation/platform';
import {isJsonObject} from '@/foundation/utils/json';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {EntitledProductObject} from '@/mw/bo-proxy/bo/EntitledProductObject';
import {appVersion} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';

interface YouboraDimension {
  /**
   * Both fields may be missing; such an entry yields no dimension.
   */
  dimension?: number | undefined;
  parameter?: string | undefined;
}

/**
 * What depends on the content played and so must come from the caller.
 */
interface DimensionInputs {
  contentType: string;
  isTrailer: string;
}

/**
 * Any price counts, 0 included; only a missing, null or undefined one makes the product a granted
 * one.
 */
const isPurchased = ({product}: EntitledProductObject): boolean =>
  'purchasedPrice' in product && product.purchasedPrice !== undefined && product.purchasedPrice !== null;
/**
 * The exact opposite of isPurchased, so each product falls into one of the two lists and never
 * into both.
 */
const isGranted = (entitled: EntitledProductObject) => !isPurchased(entitled);

const getProducts = () => mw.catalog.entitledProducts.getProducts();
const getSubscriptions = () => mw.catalog.entitledProducts.getProductsByType(ProductType.Subscription);
/**
 * Gives "A,B" for two products and an empty text for none.
 */
const toNames = (products: EntitledProductObject[]) => products.map(({product}) => product.name).join(',');

const describeFirmware = () => {
  // Falls back to the system version if the firmware version is empty.
  const version = deviceInfo.getFirmwareVersion() || deviceInfo.getSystemVersion();
  const model = `${deviceInfo.getManufacturer()} ${deviceInfo.getModel()}`;
  return `${deviceInfo.getSystemName()} ${version}; ${model}; release`;
};

/** Where the configuration may take a dimension's value from; "empty-value" is none of them. */
const sources: Partial<Record<string, (inputs: DimensionInputs) => string>> = {
  'content-type': ({contentType}) => contentType,
  'main-user-id': () => boProxy.sso.getIdentity().id,
  'is-trailer': ({isTrailer}) => isTrailer,
  'device-id': () => (isAndroidLauncher ? deviceInfo.getSerialNumber() : DeviceManager.getInstance().getId()),
  'owned-products': () => toNames(getProducts()),
  'owned-subscriptions': () => toNames(getSubscriptions()),
  'granted-products': () => toNames(getProducts().filter(isGranted)),
  'granted-subscriptions': () => toNames(getSubscriptions().filter(isGranted)),
  'purchased-products': () => toNames(getProducts().filter(isPurchased)),
  'purchased-subscriptions': () => toNames(getSubscriptions().filter(isPurchased)),
  'user-email': () => boProxy.sso.getUserDetails().email ?? '',
  'profile-name': () => mw.customer.currentProfile?.name ?? '',
  'firmware-version': describeFirmware,
  'apk-version': () => (isATV ? appVersion : ''),
  'application-version': () => appVersion,
};

/** What the operator has set for this customer alone. */
const getExtraParameter = (dimension: number): unknown => {
  // Custom data may be absent or hold something other than an object; both count as no value.
  // Dimension 3 is looked up as ExtraParameter3.
  const youbora = mw.customer.getCustomData()?.Youbora;
  return isJsonObject(youbora) ? youbora[`ExtraParameter${dimension}`] : undefined;
};

export const mapYouboraDimensions = (
  {dimension, parameter}: YouboraDimension,
  inputs: DimensionInputs,
): {dimension: number; value: string} | undefined => {
  // A dimension numbered 0 is treated as missing too.
  if (!dimension || !parameter) return undefined;
  const extra = getExtraParameter(dimension);
  // This comes before the table, so a parameter without a source, such as "empty-value", still
  // gets the customer's value. An extra value of 0 or false does not count and the table decides.
  if (extra) return {dimension, value: stringify(extra)};
  const value = sources[parameter]?.(inputs);
  // Only an unknown parameter drops the dimension; an empty text from a source is still returned.
  return value === undefined ? undefined : {dimension, value};
};
