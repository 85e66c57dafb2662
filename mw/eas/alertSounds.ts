import {isRemoteAsset} from '@/foundation/core/urls';
import {isIOS} from '@/foundation/platform';
import type {CAPInfo} from '@/mw/bo-proxy/bo/CAPMessage';
import {fileSystem} from '@/platform/files';
import {AudioObject} from './AudioObject';

const broadcastDescriptions = ['EAS Broadcast Content', 'Broadcast Audio'];
const broadcastMimeTypes = [
  'audio/mpeg',
  'audio/x-ipaws-audio-mp3',
  'audio/x-ipaws-audio-wav',
  'audio/x-ipaws-streaming-audio-mp3',
];

/** The sound of the alert itself, at one or two addresses. */
export function getBroadcastAudio({resources}: CAPInfo): AudioObject[] {
  const resource = resources.find(
    ({description, mimeType, uri, derefUri}) =>
      broadcastDescriptions.includes(description) &&
      broadcastMimeTypes.includes(mimeType) &&
      (uri || derefUri),
  );
  if (!resource) return [];
  const {description, uri, derefUri} = resource;
  return [uri, derefUri].flatMap(url => (url ? [new AudioObject('', description, url)] : []));
}

/** A bare path names a file that is packaged with the application. */
export function getSoundAssetURL<Path extends string | null | undefined>(path: Path): Path | string {
  if (!path || isRemoteAsset(path) || path.startsWith('data:audio/mpeg;base64,')) return path;
  return isIOS ? `file://${fileSystem.bundleDirectory}/${path}` : `file://${path}`;
}

/** Draws attention before or after the message. */
export function getAttentionSignal(configuredUrl: string | null | undefined): AudioObject | undefined {
  const url = getSoundAssetURL(configuredUrl);
  return url ? new AudioObject('', 'EASAttentionSignal', url) : undefined;
}
