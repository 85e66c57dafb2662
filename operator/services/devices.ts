/*
 * Keeps the devices of an account and the downloads on each of them. A download is requested with
 * POST, which checks the title and the limit and stores it as UNAPPROVED, and PUT then makes it
 * APPROVED. The download routes go through ownDevice or ownDownload first, so they act only on
 * what belongs to the account of the request. Limits come from the run's settings.
 */
import {assetByUid} from '../catalogue/catalogue.ts';
import {accessTo} from '../accounts/entitlement.ts';
import {declined, forbidden, notFound} from '../http/answers.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {read, text} from '../http/shape.ts';
import {accountOf} from './session.ts';

export const deviceRoutes: Routes = {
  'GET devices': request => accountOf(request).devices,
  'POST devices': request => {
    const account = accountOf(request);
    const device = read(request.json(), {uid: text, name: text});
    // A device registered again is left out of the count and replaced. With a limit of 5 and five
    // devices, one of those five can still be renamed, while a sixth is refused.
    const others = account.devices.filter(({uid}) => uid !== device.uid);
    if (others.length >= request.run.settings.deviceLimit) {
      throw forbidden('Too many devices', 'DeviceLimitExceeded');
    }
    account.devices = [...others, device];
    return device;
  },
  'DELETE devices/{uid}': request => {
    const account = accountOf(request);
    const uid = request.param('uid');
    // An unknown device is reported before the removal limit is looked at, and it uses up no
    // removal.
    if (!account.devices.some(device => device.uid === uid)) {
      throw notFound(`No device ${uid}`);
    }
    if (account.removedDevices >= request.run.settings.deviceRemovalLimit) {
      throw declined('No more devices may be removed this month', 'DeviceRemovalLimitExceededException');
    }
    account.removedDevices++;
    account.devices = account.devices.filter(device => device.uid !== uid);
    return undefined;
  },
};

/**
 * A device of another account is answered like one that does not exist.
 */
const ownDevice = (request: OperatorRequest) => {
  const account = accountOf(request);
  const deviceId = request.param('device');
  if (!account.devices.some(({uid}) => uid === deviceId)) {
    throw notFound(`No device ${deviceId}`);
  }
  return {account, deviceId};
};

const ownDownload = (request: OperatorRequest) => {
  const {account, deviceId} = ownDevice(request);
  const assetId = request.param('asset');
  // A title can be on several devices at once, so only device and asset together name a download.
  const download = account.downloads.find(entry => entry.deviceId === deviceId && entry.assetId === assetId);
  if (!download) {
    throw notFound(`No download of ${assetId}`);
  }
  return {account, download};
};

/**
 * Sent when one device holds too many downloads; the limit on devices themselves is reported by
 * name instead.
 */
const deviceLimitReached = 103403;

export const downloadRoutes: Routes = {
  'GET public/devices/{device}/downloads': request => {
    const {account, deviceId} = ownDevice(request);
    return account.downloads
      .filter(entry => entry.deviceId === deviceId)
      .map(({id, assetId, status}) => ({id, assetId, status}));
  },
  'POST public/devices/{device}/downloads/assets/{asset}': request => {
    const {account, deviceId} = ownDevice(request);
    const assetId = request.param('asset');
    const asset = assetByUid(assetId);
    if (!asset) {
      throw notFound(`No asset ${assetId}`);
    }
    // The right to download is worked out at the run's clock, so a title whose access has ended
    // can no longer be requested.
    if (!accessTo(account, asset, request.run.now()).downloadable) {
      throw forbidden('This title cannot be downloaded', 'NotEntitled');
    }
    // Only this device's downloads count towards the limit, not those on the account's other
    // devices.
    if (
      account.downloads.filter(entry => entry.deviceId === deviceId).length >=
      request.run.settings.downloadLimit
    ) {
      throw forbidden('Too many downloads on this device', undefined, deviceLimitReached);
    }
    const download = {deviceId, id: request.run.nextId(), assetId, status: 'UNAPPROVED' as const};
    // An earlier download of the same title on this device is replaced, so ownDownload has one
    // match at most. The new one has a fresh id and needs approval again.
    account.downloads = [
      ...account.downloads.filter(entry => entry.deviceId !== deviceId || entry.assetId !== assetId),
      download,
    ];
    return {id: download.id, assetId, status: download.status};
  },
  'PUT public/devices/{device}/downloads/assets/{asset}': request => {
    const {download} = ownDownload(request);
    // This changes the entry held in account.downloads, so nothing has to be written back.
    download.status = 'APPROVED';
    return {id: download.id, assetId: download.assetId, status: download.status};
  },
  'DELETE public/devices/{device}/downloads/assets/{asset}': request => {
    const {account, download} = ownDownload(request);
    account.downloads = account.downloads.filter(entry => entry !== download);
    return undefined;
  },
  'DELETE public/devices/{device}': request => {
    const {account, deviceId} = ownDevice(request);
    // Clears the downloads but leaves the device registered, unlike DELETE devices/{uid}.
    account.downloads = account.downloads.filter(entry => entry.deviceId !== deviceId);
    return undefined;
  },
};
