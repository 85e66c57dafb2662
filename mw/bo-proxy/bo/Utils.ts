import {sha1} from '@noble/hashes/legacy.js';
import {bytesToHex, utf8ToBytes} from '@noble/hashes/utils.js';
import {isSSORetryableErrorType, type Error} from '@/foundation/core/errors';
import {shortId} from '@/foundation/core/functions';
import {deviceInfo} from '@/foundation/device';
import type {EventEmitter} from '@/foundation/events';
import {getGPSInfo, getToken, getUserAccountGroups, getUserDomain} from '@/foundation/http';
import {isAndroid, isATV, isIOS, isTizen, isWebOS} from '@/foundation/platform';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {BOEvent, BOUserActionRequiredPayload, type BOEventPayloads} from './BOEvent';

/** The first that holds. */
const platformIds: [holds: boolean, id: string][] = [
  [isATV, '100'],
  [isTizen, '110'],
  [isWebOS, '120'],
  [isAndroid, '200'],
  [isIOS, '300'],
  [true, '400'],
];

const replaceBits = (digits: string, kept: number, set: number): string =>
  ((parseInt(digits, 16) & kept) | set).toString(16);

/** What every back-office adapter and its requests share. */
export const Utils = {
  getToken,
  getUserDomain,
  getUserAccountGroups,
  getGPSInfo,

  /** Of the value on this device for the current identity, as 40 digits. */
  generateSHA1(value: string): string {
    const parts = [
      Utils.getPlatformId(),
      deviceInfo.getManufacturer(),
      deviceInfo.getModel(),
      boProxy.sso.getIdentity().id,
      value,
    ];
    return bytesToHex(sha1(utf8ToBytes(parts.filter(Boolean).join('_'))));
  },

  /** The id under which the back office knows this device: one for each identity. */
  generateCpeId: (): string => Utils.generateSHA1(deviceInfo.getUniqueId()),

  /** A version-5 UUID of the first 32 digits. */
  sha1ToUUID5(digest: string): string {
    const groups = [
      digest.slice(0, 8),
      digest.slice(8, 12),
      replaceBits(digest.slice(12, 16), 0x0fff, 0x5000),
      replaceBits(digest.slice(16, 20), 0x3fff, 0x8000),
      digest.slice(20, 32),
    ];
    return groups.join('-');
  },

  generateIFA: (value: string): string => Utils.sha1ToUUID5(Utils.generateSHA1(value)),

  generateSessionId: (): string => Utils.sha1ToUUID5(Utils.generateSHA1(shortId())),

  getPlatformId: (): string => platformIds.find(([holds]) => holds)?.[1] ?? '',

  /**
   * After a failure that the user may answer with a retry: settles when the user has decided.
   * Any other failure, and one that nobody would ask the user about, rejects at once.
   */
  waitForUserActionIfNeeded(error: Error, adapter: EventEmitter<BOEventPayloads>): Promise<void> {
    const isAsked = isSSORetryableErrorType(error.type) && adapter.hasListeners(BOEvent.BOUserActionRequired);
    if (!isAsked) return Promise.reject(error);
    return new Promise((resolve, reject) =>
      adapter.notify(
        BOEvent.BOUserActionRequired,
        new BOUserActionRequiredPayload(error.type, resolve, reject),
      ),
    );
  },
};
