/*
 * Stands in for a main player in tests: its state lies in public fields, and the query methods
 * below only read those fields back. The commands are vitest mocks, so a test can check their
 * calls, and events come from whoever calls notify on the inherited emitter. Starting or stopping
 * changes no field and sends no event; a test sets media itself.
 */
import {vi} from 'vitest';
import {returnTrue} from '@/foundation/core/functions/values';
import {ContentType} from '@/foundation/domain/mediaKinds';
import {EventEmitter} from '@/foundation/events';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import type {PlaybackLimitations} from '@/mw/playback/PlaybackLimitations';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import type {Player} from '@/mw/playback/Player';
import type {PlayerEvents} from '@/mw/playback/PlayerEvents';
import type {Wish} from '@/mw/playback/Wish';

/** A main player that is wherever the test puts it, and only notes its commands. */
export class ScriptedPlayer extends EventEmitter<PlayerEvents> {
  media: MediaObject | undefined;
  wish: Wish | undefined;
  contentType = ContentType.VOD;
  parameters: PlaybackParameters = {playRate: 1};
  limitations: PlaybackLimitations = {};
  playsInOtherView = false;
  gate: Player['gate'] = returnTrue;

  readonly start = vi.fn<Player['start']>(async () => {});
  readonly stop = vi.fn<Player['stop']>(async () => {});
  /**
   * Clears media, so isPlayerActive and isPlayerInitialized answer false afterwards.
   */
  readonly interrupt = vi.fn<Player['interrupt']>(async () => void (this.media = undefined));
  /**
   * Merges into a new object: {playRate: 1} changed by {playRate: 2} gives {playRate: 2}, and
   * fields not named keep their values.
   */
  readonly changeParameters = vi.fn<Player['changeParameters']>(async parameters => {
    this.parameters = {...this.parameters, ...parameters};
    return undefined;
  });

  getCurrentMedia = () => this.media;
  getParameters = () => this.parameters;
  getPlaybackLimitations = () => this.limitations;
  getPlayerViewId = () => 1;
  getRewindDirection = () => undefined;
  isRewinding = () => false;
  isPlayerActive = () => !!this.media;
  isPlayerInitialized = () => !!this.media;
  willInterruptPlaybackOnOtherView = () => this.playsInOtherView;
}
