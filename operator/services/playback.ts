import {accessTo} from '../accounts/entitlement.ts';
import type {Asset} from '../catalogue/Asset.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {isLiveAt, slotOf} from '../catalogue/liveEvents.ts';
import {forbidden, here, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {id, listOf, oneOf, optional, read, record, text} from '../http/shape.ts';
import {hasClosingBreak} from '../streams/adverts.ts';
import {accountOf, accountOrGuest} from './session.ts';

const checkLocation = ({run}: OperatorRequest) => {
  const {location} = run.settings;
  if (location !== 'allowed') {
    throw location === 'abroad'
      ? forbidden('Not available where you are', 'LocationNotAllowed')
      : forbidden('Not available through a proxy', 'AnonymousProxyNotAllowed');
  }
};

/** Every third film carries advertisements; they are stitched in on the way. */
const carriesAdverts = ({uid, assetType}: Asset) =>
  hasClosingBreak(uid) || (assetType === 'movie' && Number(uid.slice('movie-'.length)) % 3 === 0);

export const streamOf = (asset: Asset) => {
  switch (asset.assetType) {
    case 'epg-station':
    case 'live-event':
      return `${here}/streams/live/${asset.uid}/index.m3u8`;
    case 'epg-event':
      return `${here}/streams/programme/${asset.uid}/index.m3u8`;
    case 'trailer':
      return `${here}/streams/clips/${asset.uid.replace('trailer-', '')}.mp4`;
    case 'reel':
      return `${here}/streams/clips/clip-portrait.mp4`;
    default:
      return carriesAdverts(asset)
        ? `${here}/streams/adverts/${asset.uid}/manifest.mpd`
        : `${here}/streams/title/${asset.uid}/manifest.mpd`;
  }
};

/** Apple's players take no DASH. */
const forDevice = (url: string, device: string | undefined) =>
  /^(iphone|ipad|tvos|safari)/i.test(device ?? '') ? url.replace('manifest.mpd', 'index.m3u8') : url;

const existing = (request: OperatorRequest, assetId: string) => {
  const asset = assetByUid(assetId, request.run.settings.stations);
  if (!asset || ['series', 'season', 'sport'].includes(asset.assetType)) {
    throw notFound(`Nothing to play for ${assetId}`);
  }
  return asset;
};

const ticket = (request: OperatorRequest) => {
  const account = accountOrGuest(request);
  const {assetId, offline, clientMetadata} = read(request.json(), {
    assetId: text,
    offline: optional(oneOf('true', 'false')),
    clientMetadata: record,
  });
  read(clientMetadata, {name: text, version: text, os: record, device: record});
  const asset = existing(request, assetId);
  checkLocation(request);
  const {status, downloadable} = accessTo(account, asset, request.run.now());
  if (status !== 'available' || (offline === 'true' && !downloadable)) {
    throw forbidden('Not entitled', 'NotEntitled');
  }
  if (asset.assetType === 'epg-event' && !asset.isTimeshiftEnabled) {
    throw forbidden('This programme cannot be watched again', 'TstvOperationUnavailable');
  }
  const isRadio = asset.isRadio === true;
  return {
    url: forDevice(streamOf(asset), request.header('X-USER-DEVICE')),
    streamId: request.run.nextId(),
    adEnabled: carriesAdverts(asset),
    trickPlay: {
      allowPause: !isRadio,
      allowSkipForward: !isRadio,
      allowSkipBackward: !isRadio,
      allowFastForward: !isRadio,
      allowRewind: !isRadio,
    },
  };
};

export const playbackRoutes: Routes = {
  'POST playback/ticket': ticket,
  'POST playback/geolocation-check': request => {
    existing(request, read(request.json(), {assetId: text}).assetId);
    checkLocation(request);
    return undefined;
  },
  'POST playback/live-event-status': request => {
    const {run} = request;
    if (!run.settings.liveEventStatus) {
      throw notFound('No such service');
    }
    const {assetIds} = read(request.json(), {assetIds: listOf(text), clientMetadata: record});
    return {
      events: assetIds.flatMap(uid => {
        const slot = slotOf(uid);
        return slot === undefined ? [] : [{uid, isLive: isLiveAt(slot, run.now())}];
      }),
      interval: 30,
    };
  },
};

/** A stream that has not been heard of for this long no longer counts. */
export const silence = 180_000;

const streamSign = (request: OperatorRequest) => {
  const {external_stream_id, device_id, asset_uid} = read(request.json(), {
    external_stream_id: id,
    device_id: optional(text),
    asset_uid: text,
  });
  return {streamId: external_stream_id, deviceId: device_id, assetUid: asset_uid};
};

export const concurrencyRoutes: Routes = {
  'POST concurrency-control': request => {
    const {streams} = accountOf(request);
    const {streamId, deviceId, assetUid} = streamSign(request);
    const now = request.run.now();
    for (const [key, {lastSign}] of streams) {
      if (now - lastSign > silence) {
        streams.delete(key);
      }
    }
    if (!streams.has(streamId) && streams.size >= request.run.settings.streamLimit) {
      throw forbidden('Too many streams at once', 'ConcurrencyLimitExceeded');
    }
    streams.set(streamId, {assetUid, deviceId, lastSign: now});
    return undefined;
  },
  'DELETE concurrency-control': request => {
    accountOf(request).streams.delete(streamSign(request).streamId);
    return undefined;
  },
};
