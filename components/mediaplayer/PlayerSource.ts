/*
 * Names what the player can play and gets the catalogue item out of it where there is one.
 */
import {isDownload} from '@/foundation/domain/guards';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackSource} from '@/mw/playback/playerRegistry';

export type PlayerSource = PlaybackSource;

/** A download has no media. */
export const toMedia = (source: PlayerSource): MediaObject | undefined =>
  isDownload(source) ? undefined : source;
