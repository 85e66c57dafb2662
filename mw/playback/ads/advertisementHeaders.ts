/*
 * Collects what an ad server is told about viewer, device and media, and packs it into one encoded
 * request header. build starts with the device fields and the advertising id, adds the profile id
 * if the configuration allows it, then the media's fields, and lets the caller add its own last.
 * Since they are all merged into one object, a later source replaces an earlier field of the same
 * name. A failure to get the device id, the current event or the bids is logged and costs only the
 * fields concerned.
 */
import {encodeObject} from '@/foundation/core/encoding';
import {formatGenres} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {deviceInfo, DeviceManager} from '@/foundation/device';
import {IFARequestParameters, isChannel, isContent, isTitle} from '@/foundation/domain';
import {MediaUtils} from '@/foundation/media';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import {appVersion} from '@/mw/configuration/environment';
import {mw} from '@/mw/mw';
import {ViewershipReporterId} from '@/mw/reporting/reporterIds';
import type {ContentLocation} from '../ContentLocation';
import {prepareContentLocationParameter} from '../playbackUtils';
import type {PlaybackSession} from '../sessions/PlaybackSession';

const TAG = 'PlaybackController';

/** What an ad server is told about the viewer, the device and the media. */
export type AdvertisementFields = Record<string, unknown>;

interface AdvertisementRequest {
  contentLocation: ContentLocation | undefined;
  media: MediaObject | undefined;
  playable: Playable | undefined;
  session: PlaybackSession | undefined;
  /** Lets the controller's kind add fields of its own, last. */
  addFields: (fields: AdvertisementFields) => void;
}

const getDeviceType = (): string => {
  if (mw.options.isChromeCast) return 'chromecast';
  const {deviceType} = deviceInfo;
  return deviceInfo.getManufacturer() === 'Amazon' ? `${deviceType}-amazon` : deviceType;
};

/**
 * An error from getId ends here as an empty id, so the headers can still be built.
 */
const getDeviceId = (): string => {
  try {
    return DeviceManager.getInstance().getId();
  } catch (error) {
    Log.debug(TAG, 'No device id for the advertisement headers', error);
    return '';
  }
};

const getDeviceFields = ({media, playable, session, contentLocation}: AdvertisementRequest) => {
  // With no reporter or no viewing under way, the start falls back to the current time and the
  // session id to that of the playback session.
  const viewing = boProxy.reportingManager?.getReporterCurrentEventIdData(ViewershipReporterId);
  const externalIds = isContent(playable) ? {...playable.externalIds} : {};
  // getAdsParams is spread in the middle: it can replace fields above it, but not client_section
  // and playback_session_id below it.
  return {
    customer_id: boProxy.sso.getIdentity().id || undefined,
    asset_external_ids: Object.keys(externalIds).length > 0 ? externalIds : undefined,
    device: getDeviceType(),
    device_id: getDeviceId(),
    app_version: appVersion,
    signed_in: !mw.customer.isAnonymous,
    playback_start_timestamp: viewing?.eventTimestamp ?? Date.now(),
    content_location: contentLocation && prepareContentLocationParameter(contentLocation, media),
    ...deviceInfo.getAdsParams(),
    client_section: deviceInfo.deviceType,
    playback_session_id: viewing?.eventId ?? session?.id,
  };
};

/**
 * Empty when the configuration turns the id off or the device gives none. With limited tracking
 * only the limit flag is sent, without the id and its type.
 */
const getAdvertisingId = async (): Promise<AdvertisementFields> => {
  const id = mw.configuration.ifaEnabled ? await deviceInfo.getIFAParameters() : undefined;
  if (!id) return {};
  const {LimitAdTracking, Ifa, IfaType} = IFARequestParameters;
  return {
    [LimitAdTracking]: id.limitAdTracking,
    ...(!id.limitAdTracking && {[Ifa]: id.ifa, [IfaType]: id.ifaType}),
  };
};

const getChannelFields = async (channel: ChannelObject): Promise<AdvertisementFields> => {
  const fields: AdvertisementFields = {channel_name: channel.name};
  try {
    // The channel's name is already set, so a failed lookup costs only the title and language.
    const event = await mw.catalog.getCurrentEvent(channel);
    fields.content_title = event.name;
    fields.content_language = event.language;
  } catch (error) {
    Log.debug(TAG, 'No event on air for the advertisement headers', error);
  }
  return {...fields, content_livestream: 1};
};

const getMediaFields = (media: MediaObject): AdvertisementFields => ({
  content_title: media.name,
  content_livestream: 0,
  content_language: isTitle(media) ? media.language : '',
});

const getAdServiceFields = async (
  playable: Playable | undefined,
  media: MediaObject,
): Promise<AdvertisementFields> => {
  // A playable that isn't content and a failed request both give an empty object, so the spread in
  // getContentFields then changes nothing.
  if (!isContent(playable)) return {};
  try {
    return await mw.adService.getAdHeaders(playable, media);
  } catch (error) {
    Log.error(TAG, 'Error getting content ad headers from AdService:', error);
    return {};
  }
};

const getContentFields = async (
  media: MediaObject,
  playable: Playable | undefined,
): Promise<AdvertisementFields> => {
  const title = isTitle(media) ? media : undefined;
  const genres = title?.metadata.genres ?? [];
  // The ad service's fields come last and win over content fields of the same name. Only the first
  // rating is passed on, or undefined when there is none.
  return {
    provider_name: title?.contentProvider?.displayName,
    coppa: MediaUtils.getMetadataFromMedia(media).coppa,
    content_genre: genres.length > 0 ? formatGenres(genres) : undefined,
    content_id: media.id,
    ...(isChannel(media) ? await getChannelFields(media) : getMediaFields(media)),
    content_rating: media.pcRatings[0]?.value,
    ...(await getAdServiceFields(playable, media)),
  };
};

export const advertisementHeaders = {
  /** The request headers of a stream that comes from an ad server. */
  async build(request: AdvertisementRequest): Promise<Record<string, string>> {
    const {media, playable, addFields} = request;
    const fields: AdvertisementFields = {...getDeviceFields(request), ...(await getAdvertisingId())};
    if (mw.configuration.advertisingPassingPersonalIdsEnabled) {
      fields.profile_id = mw.customer.currentProfile?.id;
    }
    // Without media the content fields, and with them the bids, are left out altogether.
    if (media) Object.assign(fields, await getContentFields(media, playable));
    // Has to run before the encoding, since it changes the fields in place.
    addFields(fields);
    return {'X-Client-Params': encodeObject(fields)};
  },
};
