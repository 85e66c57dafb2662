import {ErrorType, toError} from '@/foundation/core/errors';
import {isChannel, isDownload, MediaType} from '@/foundation/domain';
import {Log} from '@/foundation/core/log';
import type {ChannelObject} from '@/mw/model/media/ChannelObject';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {isDownloadSupported} from '@/mw/downloads/isDownloadSupported';
import {mw} from '@/mw/mw';
import {getPlayerModule} from '@/platform/player';
import {fetchCode} from '@/platform/restart/fetchCode';
import {InvalidPlayer} from './players/InvalidPlayer';
import type {PlaybackController} from './PlaybackController';
import type {PlayerType} from './PlayerType';
import {TSTVType} from './TSTVType';

/** What a player can be asked to play. */
export type PlaybackSource = MediaObject | DownloadObject;

const tunerAddress = /^dvb[ct]:\/\//i;

/** Whether the channel comes over the device's tuner. */
export const isDvb = (channel: ChannelObject): boolean =>
  tunerAddress.test(channel.getPlayable()?.getUrl() ?? '');

interface PlayerKinds {
  download: DownloadObject;
  recording: MediaObject;
  title: MediaObject;
  dvb: ChannelObject;
  payPerView: ChannelObject;
  fast: ChannelObject;
  channel: ChannelObject;
  liveEvent: MediaObject;
  /** A programme that is an asset of its own. */
  event: MediaObject;
  /** A programme in the channel's rolling buffer. */
  bufferedEvent: MediaObject;
  preview: MediaObject;
  audio: MediaObject;
  test: MediaObject;
}

type PlayerKind = keyof PlayerKinds;

type MakePlayer<Source> = (playerType: PlayerType, source: Source) => Promise<PlaybackController>;

/** The controller of each kind, loaded when first needed. */
export const playerRegistry: {[Kind in PlayerKind]: MakePlayer<PlayerKinds[Kind]>} = {
  download: async (type, download) =>
    new (await import('./players/DownloadPlayer')).DownloadPlayer(type, download),
  recording: async type => new (await import('./players/NPVRPlayer')).NPVRPlayer(type),
  title: async type => new (await import('./players/VODPlayer')).VODPlayer(type),
  dvb: async type => new (await import('./players/DvbPlayer')).DvbPlayer(type),
  payPerView: async type => new (await import('./players/PPVLivePlayer')).PPVLivePlayer(type),
  fast: async type => new (await import('./players/FastChannelPlayer')).FastChannelPlayer(type),
  channel: async type => new (await import('./players/LivePlayer')).LivePlayer(type),
  liveEvent: async type => new (await import('./players/LivePlayer')).LivePlayer(type, false),
  event: async type => new (await import('./players/TstvPlayer')).TstvPlayer(type),
  bufferedEvent: async type =>
    new (await import('./players/RollingBufferTSTVPlayer')).RollingBufferTSTVPlayer(type),
  preview: async type => new (await import('./players/PreviewPlayer')).PreviewPlayer(type),
  audio: async type => new (await import('./players/AudioPlayer')).AudioPlayer(type),
  test: async type => new (await import('./players/TestPlayer')).TestPlayer(type),
};

const make = <Kind extends PlayerKind>(
  kind: Kind,
  playerType: PlayerType,
  source: PlayerKinds[Kind],
): Promise<PlaybackController> => {
  const load = async () => {
    // The host's player may have to be loaded as well: beside the controller, not after it.
    const [controller] = await Promise.all([playerRegistry[kind](playerType, source), getPlayerModule()]);
    return controller;
  };
  return fetchCode(load).catch((error: unknown) => {
    // Code that fails to load throws an error without a type, and only a type has a text for the viewer.
    throw toError(error, ErrorType.NetworkRequestFailed);
  });
};

const kindOfChannel = (channel: ChannelObject): 'dvb' | 'payPerView' | 'fast' | 'channel' => {
  if (isDvb(channel)) return 'dvb';
  if (channel.isPPV) return 'payPerView';
  return channel.isFast ? 'fast' : 'channel';
};

const findPlayableDownload = async (title: MediaObject): Promise<DownloadObject | undefined> => {
  if (!isDownloadSupported(title)) return undefined;
  try {
    const download = await mw.downloadManager.getDownloadForMediaId(title.id);
    return download.isPlayable ? download : undefined;
  } catch (error) {
    Log.debug('Player', 'No download of the title', error);
    return undefined;
  }
};

/** A new controller for the source; the shared `InvalidPlayer` for what cannot be played. */
export const createPlayer = async (
  playerType: PlayerType,
  source: PlaybackSource,
): Promise<PlaybackController | InvalidPlayer> => {
  if (isDownload(source)) return make('download', playerType, source);
  if (isChannel(source)) return make(kindOfChannel(source), playerType, source);
  switch (source.getType()) {
    case MediaType.Recording:
      return make('recording', playerType, source);
    case MediaType.Title: {
      const download = await findPlayableDownload(source);
      return download ? make('download', playerType, download) : make('title', playerType, source);
    }
    case MediaType.Event: {
      const isAsset = mw.configuration.TSTVType === TSTVType.AssetBased;
      return make(isAsset ? 'event' : 'bufferedEvent', playerType, source);
    }
    case MediaType.LiveEvent:
      return make('liveEvent', playerType, source);
    case MediaType.Preview:
      return make('preview', playerType, source);
    case MediaType.Audio:
      return make('audio', playerType, source);
    case MediaType.Test:
      return make('test', playerType, source);
    default:
      return InvalidPlayer.getInstance();
  }
};
