/*
 * Reads the plain fields of a channel, its pay-per-view ranges and its stream locator. Products
 * are not read here: parsePPVRanges gets them from its caller, because a range refers to a product
 * by id. Device type and configuration decide whether a virtual channel exists, whether genres are
 * read and which locators can be used.
 */
import {Log} from '@/foundation/core/log';
import {deviceInfo} from '@/foundation/device';
import {Location, OngoingEventRecording, type SoftLinkType} from '@/foundation/domain';
import {compactMap} from '@/foundation/utils';
import {toDate, toMember, toNumber, toOptionalText, toText, type JsonObject} from '@/foundation/utils/json';
import {ChannelObject, type PPVRange, type SoftLink} from '@/mw/model/media/ChannelObject';
import type {Product} from '@/mw/model/media/Product';
import {mw} from '@/mw/mw';
import {listOf, memberOf, textOf} from '../language/answerHelpers';
import {PictureMapper} from './PictureMapper';

const isVirtualProperty = 'urn:marbeck:metadata:cs:PropertyCS:2010:isVirtual';

/**
 * A link without an availability text is open to any device. Otherwise one of its comma-separated
 * types must be mapped to this device type: "A , B" matches a mapping of B because the parts are
 * trimmed. A device type without a mapping gets no such link.
 */
function isVirtualChannelAvailable({availability}: JsonObject): boolean {
  if (typeof availability !== 'string') return true;
  const mapping: Partial<Record<string, readonly string[]>> =
    mw.configuration.virtualChannels.DeviceTypesMapping;
  const cpeTypes = mapping[deviceInfo.deviceType];
  if (cpeTypes?.length) return availability.split(',').some(type => cpeTypes.includes(type.trim()));
  Log.warn(
    'ChannelMapper',
    'isVirtualChannelAvailable: no CRV cpeTypes defined in ZVFF for zelvo device type:',
    deviceInfo.deviceType,
  );
  return false;
}

/**
 * The first link available on this device decides; if that one has no id, no later link is tried.
 */
function findSoftLink(json: JsonObject): SoftLink | undefined {
  const {id, type, idType} = listOf(json, 'SoftLinks', 'SoftLink').find(isVirtualChannelAvailable) ?? {};
  return id ? {id: toText(id), type: toMember<SoftLinkType>(type), idType: toText(idType)} : undefined;
}

/**
 * Undefined means that filtering is off, while an empty list means that it is on and no genre
 * matched.
 */
function parseChannelGenres(json: JsonObject): string[] | undefined {
  if (!mw.configuration.isEPGFilteringEnabled) return undefined;
  const schema = mw.configuration.EPGFilteringClassificationSchema ?? '';
  return compactMap(listOf(json, 'AllGenres', 'AllGenre'), ({href, Value}) =>
    typeof href === 'string' && href.startsWith(schema) && typeof Value === 'string' ? Value : undefined,
  );
}

export function parsePPVRanges(
  json: JsonObject,
  products: readonly Product[] | undefined,
): PPVRange[] | undefined {
  const ranges = listOf(json, 'PpvRanges', 'PpvRange');
  // Without products no range could be resolved, so the result is undefined and not an empty list.
  if (!products?.length || !ranges.length) return undefined;
  return compactMap(ranges, range => {
    const start = toDate(range['start']);
    const end = toDate(range['end']);
    // The text of a range is the id of its product. A range whose product is not listed, or that
    // lacks a start or an end, is dropped.
    const product = products.find(({id}) => id === textOf(range));
    return start && end && product && {start, end, product};
  });
}

/** The channel without its products; nothing for a virtual one that leads nowhere on this device. */
export function channelFields(json: JsonObject): ChannelObject | undefined {
  const channel = new ChannelObject(
    toText(json['id']),
    toOptionalText(json['Name']),
    toText(json['LongName']),
    toNumber(json['LogicalChannelNumber']),
  );
  // This comes first so that a virtual channel without a usable link is given up before the
  // remaining fields are read.
  if (listOf(json, 'CustomProperties', 'CustomProperty').some(({href}) => href === isVirtualProperty)) {
    channel.isVirtual = true;
    channel.softlink = findSoftLink(json);
    if (!channel.softlink) return undefined;
  }
  channel.pictures = PictureMapper.picturesOf(json);
  channel.recordingInThePastLimit = toNumber(json['RecordingInThePastLimit']);
  channel.description = toOptionalText(json['ShortSynopsis']);
  channel.isNetworkRecordingAllowed = !!json['IsNetworkRecordingAllowed'];
  channel.ongoingEventRecording = memberOf(OngoingEventRecording, json['OngoingEventRecording']);
  channel.isAdult = !!json['IsAdult'];
  // One policy with a literal false blocks the channel; a policy without the flag does not.
  channel.isAvailableByPolicy = !listOf(json, 'Policies', 'Policy').some(
    policy => policy['IsAvailableByPolicy'] === false,
  );
  channel.isPPV = !!json['IsPpv'];
  channel.genres = parseChannelGenres(json);
  return channel;
}

export function vorlisLocator2playerLocator(locations: readonly unknown[]): Location {
  const texts = locations.map(textOf);
  // The texts mix locators with flags, so the first one containing "://" is taken as the locator.
  const locator = texts.find(text => text.includes('://')) ?? '';
  // Schemes other than these four, https among them, end in an empty Location.
  switch (locator.slice(0, locator.lastIndexOf('://'))) {
    case 'http':
    case 'udp':
      return new Location(locator);
    case 'dvbc':
    case 'dvbt':
      // DVB locators need a capable device. The fallback flag is a separate text among the
      // locations and must match exactly.
      return mw.configuration.isDVBCapable
        ? new Location(locator, texts.includes('FallbackAvailable=True'))
        : new Location();
    default:
      return new Location();
  }
}
