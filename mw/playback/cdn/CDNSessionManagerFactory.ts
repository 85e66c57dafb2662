/*
 * Chooses how the address of a stream is obtained: by following redirections, through the BPK kit,
 * or by a dummy manager for everything else. The request router is considered first, so it wins
 * when both networks are enabled and the stream qualifies. The code of these two managers is
 * loaded only when one is chosen.
 */
import {trimUrlProtocol} from '@/foundation/core/urls';
import {MediaType} from '@/foundation/domain';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {fetchCode} from '@/platform/restart/fetchCode';
import type {PlaybackAsset} from '../sessions/PlaybackAsset';
import type {CDNSessionManager} from './CDNSession';
import {DummyCDNSessionManager} from './DummyCDNSessionManager';

export const CDNSessionManagerFactory = {
  /** A new manager for each playback, as the configured network and the stream ask. */
  async getCDNSessionManager(media: MediaObject, asset: PlaybackAsset): Promise<CDNSessionManager> {
    if (mw.configuration.GRREnabled && this.isSessionRequired(asset)) {
      const {GenericRequestRouter} = await fetchCode(() => import('./GenericRequestRouter'));
      return new GenericRequestRouter();
    }
    if (mw.configuration.BPKEnabled && this.isBPKSessionRequired(media, asset)) {
      const {BPKSessionManager} = await fetchCode(() => import('./BPKSessionManager'));
      return new BPKSessionManager();
    }
    return new DummyCDNSessionManager();
  },

  /** Whether the stream comes from the configured network; without one every http stream does. */
  isSessionRequired({url}: PlaybackAsset): boolean {
    // A dvbc stream, for example, gets no CDN session.
    if (!url.startsWith('http')) return false;
    const {protocol, path} = mw.configuration.playbackCdnURL;
    if (!path) return true;
    // With no protocol configured, the path a/ fits an https stream on a/b, whose protocol is cut
    // off first; with the protocol http it does not.
    return protocol ? url.startsWith(`${protocol}://${path}`) : trimUrlProtocol(url).startsWith(path);
  },

  isBPKSessionRequired(media: MediaObject, asset: PlaybackAsset): boolean {
    return media.getType() !== MediaType.Audio && this.isSessionRequired(asset);
  },
};
