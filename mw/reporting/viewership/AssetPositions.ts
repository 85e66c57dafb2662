import {withinBoundaries} from '@/foundation/utils';
import {getKnownEndOnAir} from '@/mw/catalog/endOnAir';
import type {EventObject} from '@/mw/model/media/EventObject';
import {mw} from '@/mw/mw';
import type {PlaybackParameters} from '@/mw/playback/PlaybackParameters';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {eventTime} from '../eventTime';
import type {PlayerEventParams} from '../playerEventParams';
import type {PlayerEventContext} from '../Reporter';
import type {SessionRunLogItem} from './SessionRunLogItem';
import {AssetType} from './vocabulary';

/** As the viewer sees them. */
export type MainPlayerParameters = Pick<PlaybackParameters, 'position' | 'playRate' | 'ad' | 'adSessionId'>;

export interface SessionRunLogOptions {
  /** The programme that the viewing is about. */
  currentEpgEvent: EventObject | undefined;
  assetType: AssetType;
  /** Where the viewing begins; null where nobody knows. */
  startIndex?: number | null | undefined;
  /** Of a viewing that begins in the middle of a playback: what the one before has logged of its programme. */
  items?: SessionRunLogItem[] | undefined;
  getPlaybackParameters: () => MainPlayerParameters;
}

export const toSeconds = (date: Date): number => date.getTime() / 1000;

/** Tells where in the asset an event belongs: a live programme counts from its start, all else as the player does. */
export class AssetPositions {
  /** Where the start was asked to begin; -1 for nowhere. */
  initializePosition: number;
  /** Seconds since the epoch; of a live viewing only. The guide may move it meanwhile: what is counted stays. */
  readonly programmeStart: number | undefined;
  private readonly programme: EventObject | undefined;

  constructor({assetType, currentEpgEvent, startIndex}: SessionRunLogOptions) {
    this.initializePosition = startIndex ?? -1;
    if (assetType === AssetType.LIVE && currentEpgEvent) {
      this.programme = currentEpgEvent;
      this.programmeStart = toSeconds(currentEpgEvent.start);
    }
  }

  /** Of a live programme, in seconds. Read each time: it may overrun, and what is sold is not the guide's own object. */
  get length(): number {
    const {programme, programmeStart = 0} = this;
    if (!programme) return Infinity;
    const {id, channelId, end} = programme;
    const known = mw.catalog.getEpgCacheEventById(id, channelId) ?? programme;
    return getKnownEndOnAir(known.end > end ? known : programme) / 1000 - programmeStart;
  }

  /** The picture of live television may be in another programme before anybody tells of that. */
  keepInProgramme(index: number): number {
    return withinBoundaries(0, this.length, index);
  }

  calculateIndexPosition(
    event: PlayerEvent,
    params: PlayerEventParams,
    context: PlayerEventContext,
    {position: playerPosition}: MainPlayerParameters,
    isFirst: boolean,
  ): number | undefined {
    const change = event === PlayerEvent.ParametersChanged ? params : {};
    const isStart = isFirst && change.playRate === 1 && playerPosition === undefined;
    if (isStart && this.initializePosition >= 0) {
      const index = Math.round(this.initializePosition);
      this.initializePosition = -1;
      return index;
    }
    const position = change.position ?? playerPosition;
    let index: number;
    if (this.programmeStart !== undefined) {
      index = Math.round((position || eventTime() / 1000) - this.programmeStart);
    } else if (position !== undefined) index = Math.round(position);
    else return undefined;
    if (change.position === undefined) return index;
    // The target of a seek counts the ads, the viewer's positions do not.
    return Math.round(index - ((context.position || 0) - (playerPosition || 0)));
  }
}
