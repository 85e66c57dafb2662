import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {loadShaka} from './loadShaka';

/** Some manifests tell the library to come again only after minutes. */
const freshness = 10_000;
/** Copies of a playlist on several servers differ by so many fragments. */
const countTolerance = 2;

interface Broadcast {
  /** A playlist counts its fragments, a manifest names its beginning: either tells one broadcast from the next. */
  count: number;
  start: string | undefined;
  isClosed: boolean;
}

const read = (manifest: string): Broadcast | undefined => {
  const [opening] = /<MPD\s[^>]*>/.exec(manifest) ?? [];
  if (opening) {
    const [, start] = /\savailabilityStartTime=["']([^"']*)/.exec(opening) ?? [];
    return {count: 0, start, isClosed: !/\stype=["']dynamic/.test(opening)};
  }
  if (!manifest.includes('#EXTINF')) return undefined;
  const [, first = 0] = /#EXT-X-MEDIA-SEQUENCE:\s*(\d+)/.exec(manifest) ?? [];
  const [, skipped = 0] = /SKIPPED-SEGMENTS=(\d+)/.exec(manifest) ?? [];
  const count = Number(first) + Number(skipped) + manifest.split('#EXTINF').length - 1;
  return {count, start: undefined, isClosed: manifest.includes('#EXT-X-ENDLIST')};
};

/** Follows a channel's encoder by the manifests that it writes: started anew, it begins another broadcast there. */
export class Encoder {
  /** By address: an HLS stream has several playlists. */
  private readonly broadcasts = new Map<string, Broadcast>();
  private address = '';
  private notedAt = Date.now();
  hasBegunAnew = false;

  note(uri: string, manifest: string): void {
    const broadcast = read(manifest);
    if (!broadcast) return;
    // The library may name there the fragment for which it waits.
    const address = uri.replace(/[?&]_HLS_\w+=\w*/g, '');
    const before = this.broadcasts.get(address);
    this.address = address;
    this.notedAt = Date.now();
    this.broadcasts.set(address, broadcast);
    if (!before || broadcast.isClosed) return;
    const isOther = broadcast.count < before.count - countTolerance || broadcast.start !== before.start;
    if (before.isClosed || isOther) this.hasBegunAnew = true;
  }

  /** Where the library asks often enough itself, a slow line has better to do than to bring a manifest twice. */
  async ask(player: shaka.Player): Promise<boolean> {
    if (player.isDynamic() && Date.now() < this.notedAt + freshness) return this.hasBegunAnew;
    const {NetworkingEngine} = (await loadShaka()).net;
    const {retryParameters} = player.getConfiguration().manifest;
    const request = NetworkingEngine.makeRequest([this.address], {...retryParameters, maxAttempts: 1});
    await player
      .getNetworkingEngine()
      ?.request(NetworkingEngine.RequestType.MANIFEST, request)
      .promise.catch(() => undefined);
    return this.hasBegunAnew;
  }
}

/** Lets the encoder of the present stream know what comes of its manifests. */
export const readManifests = (player: shaka.Player, current: () => Encoder | undefined): void => {
  const manifestRequest = 0;
  player.getNetworkingEngine()?.registerResponseFilter((type, {originalUri, data}) => {
    if (type === manifestRequest) current()?.note(originalUri, new TextDecoder().decode(data));
  });
};
