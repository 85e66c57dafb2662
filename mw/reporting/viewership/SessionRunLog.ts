/*
 * Keeps a list of items, each a stretch of play, pause, winding, skip, stall or ad with its
 * positions, times and reason for ending. `handleEvent` turns an event into a step with its index
 * in the asset and passes it to the rule for that event; the rules end or extend the last item and
 * add the next. Much is told in two parts, so fields carry what one event has left open to a later
 * one, such as the start of buffering until `Ready` or a jump until the next position. Events
 * therefore have to arrive in the order in which they happened. The remaining methods correct the
 * list afterwards, for a later true beginning, a change of programme or the end of the viewing.
 */
import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain';
import type {EventObject} from '@/mw/model/media/EventObject';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {eventTime} from '../eventTime';
import {toPlayerEventParams, type PlayerEventParams} from '../playerEventParams';
import type {PlayerEventContext} from '../Reporter';
import {
  AssetPositions,
  toSeconds,
  type MainPlayerParameters,
  type SessionRunLogOptions,
} from './AssetPositions';
import {
  createItem,
  endItem,
  isPlayOrPause,
  isTrickPlay,
  time,
  type NewItem,
  type SessionRunLogItem,
} from './SessionRunLogItem';
import type {ViewershipError} from './ViewershipError';
import {
  AssetType,
  SessionRunLogAssetPlayed as AssetPlayed,
  SessionRunLogPlaybackMode as Mode,
  SessionRunLogStopReason as StopReason,
  EventType,
} from './vocabulary';

/**
 * The payload is `unknown` because its shape depends on the event; `toPlayerEventParams` brings it
 * into one form before a rule sees it.
 */
interface LoggedEvent {
  event: PlayerEvent;
  eventParams?: unknown;
  additionalParams: PlayerEventContext;
}

/** An event with its place in the asset. */
interface Step {
  /**
   * In seconds, on the same scale as `startIndex` and `stopIndex` of the items.
   */
  index: number;
  params: PlayerEventParams;
  context: PlayerEventContext;
  /**
   * State of the player, taken from the context when that brings it and otherwise asked from the
   * options.
   */
  player: MainPlayerParameters;
}

/** A longer jump is a skip and no progress. */
const maxProgress = 5;
/** So little may have played since buffering began for it to count as a stall. */
const maxProgressInStall = 3;

/**
 * Spread into a new item where play or pause starts at normal speed. `changePlayRate` does without
 * it, since it writes down the rate it was given.
 */
const modes = {
  [Mode.PLAY]: {playbackMode: Mode.PLAY, speed: 1},
  [Mode.PAUSE]: {playbackMode: Mode.PAUSE, speed: 0},
} as const;

/**
 * Standing still counts as progress, going back does not: from 4 to 8 is progress, from 4 to 9 is
 * a jump.
 */
const isProgress = (from: number, to: number): boolean => to >= from && to - from < maxProgress;

/**
 * Keeps the fraction, so that stalls can be measured to hundredths.
 */
const seconds = () => eventTime() / 1000;

/** Turns the player events of one viewing into the list of what the viewer did. */
export class SessionRunLog {
  /**
   * May be the very array from the options: adding and `handOver` then change the caller's list as
   * well.
   */
  private readonly items: SessionRunLogItem[];
  /**
   * While it is set, positions go to `followAd`, and pausing, skipping or starting to wind leaves
   * no trace.
   */
  private activeAdBreak = false;
  /** -1, as in the other measurements, for none. */
  private initializeTime = -1;
  /**
   * The first `Buffering` sets it and later ones leave it, until `takeBufferingTime` uses it up.
   */
  private startBufferingTime = -1;
  /**
   * Latest position seen during fast forward; `followTrickPlayInAds` uses it up.
   */
  private cacheFastForwardLastPosition = -1;
  /**
   * Seconds that the film took to load at the end of an ad, kept from `Ready` until `onAdBoundary`
   * closes the ad.
   */
  private assetChangeToMainBufferingTime = -1;
  /** Where and when buffering interrupted play. */
  private freezeInitData: {startIndex: number; startTime: string} | undefined;
  /** Playback has reached the oldest moment that time shift still holds. */
  private endOfBuffer = false;
  /**
   * A pause at the end of the buffer has ended, but its play waits for a position to start from.
   */
  private shouldReportPlayEvent = false;
  /** The end of trick play has already been written down. */
  private ignoreSecondParametersChangedEvent = false;
  /**
   * With an empty list, the next position or change of parameters may open a play even without a
   * play rate.
   */
  private mediaUpdated = false;
  /** Where the player is though nothing has led there; it may only be a seek that is told later. */
  private jumpedTo: number | undefined;
  /**
   * Unset until a play rate has been told or a running playback joined; until then
   * `onRewindStopped` does nothing.
   */
  private sessionRunLogPlayerMode: Mode.PLAY | Mode.PAUSE | undefined;

  /** Where the viewing really began, once the picture has told. */
  trueStartIndex: number | undefined;
  /**
   * Gets the same options object as this class, and turns player positions into indexes.
   */
  readonly positions: AssetPositions;

  /**
   * The rules below are set up before this body runs, which works because their arrows touch
   * `items` and `positions` only when called.
   */
  constructor(private readonly options: SessionRunLogOptions) {
    this.items = options.items ?? [];
    this.positions = new AssetPositions(options);
  }

  /**
   * An event without an entry writes nothing by itself, though it may still lead to
   * `joinPlayback`. `Initialize` is missing here because `handleEvent` deals with it first.
   */
  private readonly rules: Partial<Record<PlayerEvent, (step: Step) => void>> = {
    [PlayerEvent.Stopped]: step => this.onStop(step),
    [PlayerEvent.StopRequested]: step => this.onStop(step),
    [PlayerEvent.EndOfContent]: step => this.onStop(step),
    [PlayerEvent.Error]: step => this.onStop(step),
    [PlayerEvent.MediaUpdate]: step => this.onMediaUpdate(step),
    [PlayerEvent.PlaybackLimitationsChanged]: step => this.onAdBoundary(step),
    [PlayerEvent.Buffering]: step => this.onBuffering(step),
    // What it waits for is no stall.
    [PlayerEvent.Seek]: () => (this.freezeInitData = undefined),
    [PlayerEvent.Ready]: step => this.onReady(step),
    [PlayerEvent.PositionChanged]: step => this.onPositionChanged(step),
    [PlayerEvent.Rewinding]: step => this.onRewinding(step),
    [PlayerEvent.RewindStopped]: step => this.onRewindStopped(step),
    [PlayerEvent.ParametersChanged]: step => this.onParametersChanged(step),
  };

  /**
   * This is the log's own object, not a copy, so the rules change the list by changing it.
   */
  get currentItem(): SessionRunLogItem | undefined {
    return this.items.at(-1);
  }

  /** How far the viewer has come in the asset itself; a skip or trick play may have led out of it. */
  get reachedIndex(): number | undefined {
    // Items that start at or beyond the length are passed over, and so are ads, skips, winding and
    // stalls.
    const {length} = this.positions;
    return this.items.findLast(
      item => item.assetPlayed === AssetPlayed.MAIN && isPlayOrPause(item) && item.startIndex < length,
    )?.stopIndex;
  }

  /** As they are now: the log goes on changing its own. */
  getItems(): SessionRunLogItem[] {
    // Cutting only the copies keeps the full values, so a programme whose end is moved later shows
    // them after all.
    return this.items.map(item => ({
      ...item,
      startIndex: this.positions.keepInProgramme(item.startIndex),
      stopIndex: this.positions.keepInProgramme(item.stopIndex),
    }));
  }

  isLiveAsset(): boolean {
    return this.options.assetType === AssetType.LIVE;
  }

  /**
   * Every rule relies on the checks made here: by the time it runs, the index is known and the
   * media has an id.
   */
  handleEvent({event, eventParams, additionalParams: context}: LoggedEvent): void {
    const params = toPlayerEventParams(eventParams);
    if (event === PlayerEvent.Initialize) {
      // The first `Ready` measures from here, which takes precedence over the start of buffering.
      this.initializeTime = seconds();
      this.positions.initializePosition = params.position ?? -1;
      return;
    }
    // Stays true over several events, for instance when `Buffering` comes before the first play.
    const isFirst = this.items.length === 0;
    const player = context.mainPlayerParameters ?? this.options.getPlaybackParameters();
    const index = this.positions.calculateIndexPosition(event, params, context, player, isFirst);
    // Without a place in the asset no item could be written, so the event is dropped without a
    // message.
    if (index === undefined) return;
    if (!context.media.id) {
      Log.error('SessionRunLog', `Ignoring ${event}: media id is missing`);
      return;
    }
    const step = {index, params, context, player};
    // Has to come before the rule, so that the rule already finds the joined item and mode.
    if (isFirst || !this.sessionRunLogPlayerMode) this.joinPlayback(step);
    this.rules[event]?.(step);
  }

  /** Nobody tells again what went on before the viewing was opened. */
  private joinPlayback({index, context, player}: Step): void {
    const {items, startIndex} = this.options;
    // A given list, even an empty one, is the sign that playback was already running when the log
    // was made.
    if (!items) return;
    const mode = this.findMode(player);
    this.sessionRunLogPlayerMode = mode;
    this.activeAdBreak = !!player.ad;
    // The next position tells which ad it is.
    if (!this.activeAdBreak && !this.currentItem)
      this.add({assetId: context.media.id, startIndex: startIndex ?? index, ...modes[mode]});
  }

  /** Moves the first item, with its length, to where the viewing really began. */
  updateFirstSessionRunLogItemStartIndex(index: number): void {
    // An index inside the first item moves only its start: 0 to 3 with 2 becomes 2 to 3. One
    // outside moves both ends: with 100 it becomes 100 to 103.
    const [first] = this.items;
    // Once `followPosition` has found the true start from the picture, a later value is not
    // allowed to override it.
    if (!first || this.trueStartIndex !== undefined) return;
    // What has been played since then is known already.
    if (index < first.startIndex || first.stopIndex < index) first.stopIndex += index - first.startIndex;
    first.startIndex = index;
  }

  /** Lets go of what has been played of the next programme, which is told of late: that belongs to its viewing. */
  handOver(next: EventObject, assetId: string): SessionRunLogItem[] {
    const {currentEpgEvent} = this.options;
    // Live television without a programme counts since the epoch.
    const origin = this.positions.programmeStart ?? (currentEpgEvent ? toSeconds(currentEpgEvent.start) : 0);
    // Both bounds are on the scale of this log's items, so they can be compared with indexes
    // directly.
    const begin = toSeconds(next.start) - origin;
    const end = toSeconds(next.end) - origin;
    const isInNext = ({assetPlayed, startIndex}: SessionRunLogItem) =>
      assetPlayed === AssetPlayed.MAIN && startIndex >= begin && startIndex < end;
    // Takes just the unbroken tail of items in the next programme: an ad or an earlier item stops
    // it. If all belong to the next one, `findLastIndex` gives -1 and the whole list goes.
    const items = this.items.splice(this.items.findLastIndex(item => !isInNext(item)) + 1);
    const last = this.currentItem;
    const isAcross = last && last.startIndex < begin && last.stopIndex > begin;
    if (isAcross && last.assetPlayed === AssetPlayed.MAIN && last.playbackMode === Mode.PLAY) {
      // When later items were taken off, this play ended at its own `endTime`; otherwise it is
      // still running and ends now.
      const endTime = items.length > 0 ? Date.parse(last.endTime) / 1000 : seconds();
      // `time` counts back from now. A play from 80 to 130 that ended 10 seconds ago, with the
      // boundary at 100, crossed it 10 + 30 = 40 seconds ago.
      const startTime = time(seconds() - endTime + last.stopIndex - begin);
      // The loading time belongs to the part before the boundary, where the play began.
      const {bufferingTime: _before, ...played} = last;
      items.unshift({...played, startIndex: begin, startTime});
      last.stopIndex = begin;
    }
    // With the boundary at 100, a play from 100 to 130 becomes 0 to 30 of the new asset.
    return items.map(item => ({
      ...item,
      assetId,
      startIndex: item.startIndex - begin,
      stopIndex: item.stopIndex - begin,
    }));
  }

  updateLastSessionRunLogItemStopReason(eventType: EventType | null, errorCode?: ViewershipError): void {
    SessionRunLog.updateLastSessionRunLogItemStopReason(this.items, eventType, errorCode);
  }

  /** Gives the last item the reason for which the whole viewing ended. */
  static updateLastSessionRunLogItemStopReason(
    items: readonly SessionRunLogItem[],
    eventType: EventType | null,
    errorCode?: ViewershipError,
  ): void {
    const last = items.at(-1);
    // No event type means no known reason, so the item keeps the one it has.
    if (!eventType || !last) return;
    last.stopReason = eventType;
    last.endTime = time();
    // A code that comes with any other reason is left out.
    if (errorCode !== undefined && eventType === EventType.ErrorDuringPlayback) last.errorCode = errorCode;
  }

  /**
   * `createItem` fills in what is not given: without a `stopIndex` the item ends where it starts,
   * and without times it starts and ends now.
   */
  private add(item: NewItem): void {
    this.items.push(createItem(item));
  }

  private addPlay({index, context}: Step): void {
    this.add({assetId: context.media.id, startIndex: index, ...modes[Mode.PLAY]});
  }

  private onStop({index, context}: Step): void {
    const current = this.currentItem;
    if (!current) return;
    // Positions during winding do not move `stopIndex`, so it is caught up here. A play keeps the
    // last position it was seen at.
    if (isTrickPlay(current)) current.stopIndex = index;
    endItem(current, StopReason.END_OF_SESSION);
    // Must follow `endItem`: if play was stalled, the play just ended gets the reason and time of
    // the freeze instead, and the freeze ends the session. The stall is used up, so a second stop
    // event does not write it again.
    this.checkFreeze(context, {goesOn: false});
  }

  private onMediaUpdate({index, context}: Step): void {
    this.mediaUpdated = true;
    // Winding goes on across the update, so the current item is brought up to this point.
    if (context.isRewinding && this.currentItem) this.currentItem.stopIndex = index;
  }

  /** Entering an ad shows in the next position. */
  private onAdBoundary({index, params, context}: Step): void {
    // An event without an ad break means that the break is over.
    this.activeAdBreak = !!params.adBreak;
    const current = this.currentItem;
    // Nothing to return from when the break ended before any ad showed, or when it has only begun.
    if (current?.assetPlayed !== AssetPlayed.AD || this.activeAdBreak) return;
    const measured = this.assetChangeToMainBufferingTime;
    // Cleared even when it was never set, so that a later ad cannot pick up an old value.
    this.assetChangeToMainBufferingTime = -1;
    const buffering = measured >= 0 ? {bufferingTime: measured} : {};
    // The film counts from when it began to load: a return told at second 7 after 2.5 seconds of
    // loading is dated 4.5. Without a measurement it is now.
    const changeTime = time(buffering.bufferingTime);
    endItem(current, StopReason.ASSET_CHANGE, changeTime);
    this.add({
      assetId: context.media.id,
      playbackMode: Mode.PLAY,
      startIndex: index,
      speed: 1,
      startTime: changeTime,
      endTime: changeTime,
      ...buffering,
    });
  }

  /**
   * Keeps two records: the time for measuring how long loading takes, from the first `Buffering`,
   * and the place of a possible stall, from the latest one during play.
   */
  private onBuffering({index}: Step): void {
    if (this.startBufferingTime < 0) this.startBufferingTime = seconds();
    if (this.currentItem?.playbackMode === Mode.PLAY) {
      this.freezeInitData = {startIndex: index, startTime: time()};
    }
  }

  /**
   * Decides what the wait was: loading of the first picture, loading of the film behind an ad, or
   * a stall.
   */
  private onReady({context}: Step): void {
    // Taken in any case, or the next `Ready` would measure from an old beginning.
    const bufferingTime = this.takeBufferingTime();
    const current = this.currentItem;
    const isPlaying = current?.playbackMode === Mode.PLAY;
    // Nothing has been played of this item yet, so this was its first picture. A later `Ready`
    // cannot replace the value.
    if (isPlaying && current.startIndex === current.stopIndex) current.bufferingTime ??= bufferingTime;
    else if (isPlaying && this.activeAdBreak && this.freezeInitData?.startIndex === current.stopIndex) {
      // Buffering began exactly where the ad stands, so this is taken as the film loading and not
      // as a freeze of the ad.
      this.assetChangeToMainBufferingTime = bufferingTime;
    } else this.checkFreeze(context, {goesOn: true});
    // Whether it was a stall or not, it is over.
    this.freezeInitData = undefined;
  }

  /** Seconds since the start or since buffering began. */
  private takeBufferingTime(): number {
    // Both are cleared below, so the start counts for one measurement only.
    const begin = this.initializeTime >= 0 ? this.initializeTime : this.startBufferingTime;
    this.initializeTime = -1;
    this.startBufferingTime = -1;
    // In hundredths: 1.237 becomes 1.24. It is 0 when no beginning was noted.
    return begin < 0 ? 0 : Math.round((seconds() - begin) * 100) / 100;
  }

  private onPositionChanged(step: Step): void {
    const {index, params, context} = step;
    // Worked out anew with each position, so it describes the latest one when the next change of
    // play rate asks for it.
    this.endOfBuffer = params.beginPosition === params.position && context.contentType === ContentType.NPLTV;
    // After a change of media, the first position may itself open the list.
    if (!this.currentItem && this.mediaUpdated) {
      this.mediaUpdated = false;
      this.addPlay(step);
      return;
    }
    if (this.shouldReportPlayEvent) {
      if (!this.currentItem) return;
      // The pause is stretched to where play really resumes: paused at 4 and resumed at 53 gives a
      // pause from 4 to 53 and a play from 53.
      this.currentItem.stopIndex = index;
      this.currentItem.endTime = time();
      this.add({
        assetId: context.media.id,
        playbackMode: Mode.PLAY,
        startIndex: index,
        speed: params.playRate ?? 0,
      });
      this.shouldReportPlayEvent = false;
    }
    // Winding may pass through ads; its positions then belong to the item being wound, not to an
    // ad.
    if (this.activeAdBreak && !context.isRewinding) this.followAd(step);
    else if (this.currentItem) this.followPosition(this.currentItem, step);
  }

  private followAd({index, params: {ad}, player: {adSessionId}}: Step): void {
    const assetId = ad?.id ?? '';
    const current = this.currentItem;
    // The same ad goes on: each position moves its end and its end time, so it is complete
    // whenever the next ad or the stop comes.
    if (current?.assetPlayed === AssetPlayed.AD && current.assetId === assetId) {
      current.stopIndex = index;
      endItem(current, StopReason.END_OF_SESSION);
      return;
    }
    // Only the main asset needs ending here; an ad before this one was already ended with its last
    // position.
    if (current?.assetPlayed === AssetPlayed.MAIN) endItem(current, StopReason.ASSET_CHANGE);
    this.add({
      assetId,
      assetPlayed: AssetPlayed.AD,
      adSessionId,
      playbackMode: Mode.PLAY,
      startIndex: index,
      speed: 1,
      vastAdIndex: ad?.sequence ?? '',
    });
  }

  /**
   * Extends a play by small steps. A jump is only remembered at first and written down once a
   * second position continues from it, so that a seek told afterwards can still be logged as a
   * skip.
   */
  private followPosition(current: SessionRunLogItem, step: Step): void {
    const {index, context} = step;
    if (current.playbackMode === Mode.FAST_FORWARD) this.cacheFastForwardLastPosition = index;
    // `current` remains the item that has just ended, so the next line returns; the new item
    // already starts at this index.
    if (isTrickPlay(current) && !context.isRewinding) this.leaveTrickPlay(current, step);
    if (current.playbackMode !== Mode.PLAY) return;
    const {jumpedTo} = this;
    // A remembered jump lasts for one position only, unless it is set again below.
    this.jumpedTo = undefined;
    // With the end at 4, a position of 9 is remembered; if 10 follows, a new play from 9 to 10 is
    // added, but if 3 follows, 3 is remembered instead.
    if (isProgress(current.stopIndex, index)) current.stopIndex = index;
    else if (jumpedTo === undefined || jumpedTo === index || !isProgress(jumpedTo, index))
      this.jumpedTo = index;
    else if (
      this.items.length === 1 &&
      jumpedTo < current.stopIndex &&
      isProgress(current.startIndex, current.stopIndex)
    ) {
      // Until the picture tells where it is, the clock stands in: live television is behind it.
      current.startIndex += jumpedTo - current.stopIndex;
      // For a first item from 600 to 602 and positions of 590 and 591, the start moves by 590 -
      // 602 = -12 to 588 and the end becomes 591.
      current.stopIndex = index;
      // From now on `updateFirstSessionRunLogItemStartIndex` leaves the start alone.
      this.trueStartIndex = current.startIndex;
    } else {
      // Nobody has asked for it: live television has caught up.
      endItem(current, StopReason.PLAY);
      // Starts at the jump, not at this position, so that the seconds between the two are not
      // lost.
      this.add({...modes[Mode.PLAY], assetId: context.media.id, startIndex: jumpedTo, stopIndex: index});
    }
  }

  /**
   * Also called when the speed changes during winding: each speed gets an item of its own, with
   * `delta` as its speed.
   */
  private onRewinding({index, params: {delta}, context}: Step): void {
    if (this.activeAdBreak || delta === undefined) return;
    const [playbackMode, stopReason] =
      delta > 0 ? [Mode.FAST_FORWARD, StopReason.FAST_FORWARD] : [Mode.REWIND, StopReason.REWIND];
    const {programmeStart} = this.positions;
    // Where the old item ends and the new one starts. With a known programme start it comes from
    // the context's position, otherwise from the index.
    let turn =
      programmeStart !== undefined && context.position
        ? Math.round(context.position - programmeStart)
        : index;
    const current = this.currentItem;
    if (current) {
      // Play or pause has followed the positions, so its own end is the better turning point;
      // winding has not and is brought up to it. Going from 30 to 60 at position 62 gives 2 to 62
      // and then a new item from 62.
      if (isPlayOrPause(current)) turn = current.stopIndex;
      else current.stopIndex = turn;
      endItem(current, stopReason);
    }
    this.add({assetId: context.media.id, playbackMode, startIndex: turn, speed: delta});
  }

  /**
   * Ends winding at once at the beginning of the asset, in live content or at the end of the
   * buffer. Elsewhere it only notes the position and leaves the item open.
   */
  private onRewindStopped(step: Step): void {
    const {index, context} = step;
    const current = this.currentItem;
    if (this.activeAdBreak || !this.sessionRunLogPlayerMode || !current) return;
    const {position, contentType} = context;
    // A position of 0 is tested by itself because the second part treats it like an unknown one.
    const hasReachedEdge =
      position === 0 ||
      (!!position &&
        (contentType === ContentType.LIVE || (contentType === ContentType.NPLTV && this.endOfBuffer)));
    if (hasReachedEdge) {
      current.stopIndex = position === 0 ? 0 : index;
      this.leaveTrickPlay(current, step);
      // The play or pause is already in the list, so the following change of parameters may only
      // correct its mode.
      this.ignoreSecondParametersChangedEvent = true;
    } else if (isTrickPlay(current)) {
      // Play or pause follows with the next change of parameters, or shows in the next position.
      current.stopIndex = index;
    }
  }

  /**
   * The reason of the old item names the mode that follows, and the new one starts at the current
   * index.
   */
  private leaveTrickPlay(current: SessionRunLogItem, {index, context, player}: Step): void {
    const mode = this.findMode(player);
    endItem(current, mode === Mode.PLAY ? StopReason.PLAY : StopReason.PAUSE);
    this.add({assetId: context.media.id, startIndex: index, ...modes[mode]});
  }

  /** An ad may have ended a pause. */
  private findMode({playRate}: MainPlayerParameters): Mode.PLAY | Mode.PAUSE {
    // Without a rate the last known mode holds, and play is assumed when there is none.
    if (playRate === undefined) return this.sessionRunLogPlayerMode ?? Mode.PLAY;
    return playRate === 0 ? Mode.PAUSE : Mode.PLAY;
  }

  /**
   * The order of the cases matters. Winding and ads come first, as commands during them are not
   * the viewer's play or pause; a play rate comes before a position, so an event with both is no
   * skip. A position of 0 is not taken for a skip either.
   */
  private onParametersChanged(step: Step): void {
    const {index, params, context} = step;
    // Like a seek.
    if (params.skip !== undefined) this.freezeInitData = undefined;
    if (context.isRewinding) {
      // Outside ads the positions and `RewindStopped` look after the item being wound.
      if (this.activeAdBreak && this.currentItem) this.followTrickPlayInAds(this.currentItem, index);
    } else if (this.activeAdBreak) {
      return;
    } else if (this.ignoreSecondParametersChangedEvent) {
      // Used up by this one event, whether or not it brings a play rate.
      this.ignoreSecondParametersChangedEvent = false;
      // Unless it ends the pause in which the viewer has wound.
      if (params.playRate !== undefined) this.changePlayRate(step, params.playRate);
    } else if (!this.currentItem && this.mediaUpdated) {
      this.mediaUpdated = false;
      this.addPlay(step);
    } else if (params.playRate !== undefined) {
      this.changePlayRate(step, params.playRate);
    } else if (params.position) {
      this.skip(step);
    }
  }

  private followTrickPlayInAds(current: SessionRunLogItem, index: number): void {
    if (current.playbackMode === Mode.REWIND) current.stopIndex = index;
    if (current.playbackMode !== Mode.FAST_FORWARD) return;
    // The last position told during fast forward goes before the index of this event; the item is
    // only ever lengthened by it.
    const last = this.cacheFastForwardLastPosition >= 0 ? this.cacheFastForwardLastPosition : index;
    if (last <= current.stopIndex) return;
    current.stopIndex = last;
    this.cacheFastForwardLastPosition = -1;
  }

  /**
   * Moves between play and pause. Another rate within the same mode, say from 1 to 2, adds no
   * item.
   */
  private changePlayRate({index, context}: Step, speed: number): void {
    const mode = speed === 0 ? Mode.PAUSE : Mode.PLAY;
    // Noted before the early returns, since `findMode` needs it even when nothing is added.
    this.sessionRunLogPlayerMode = mode;
    const current = this.currentItem;
    let startIndex = index;
    if (current) {
      if (current.playbackMode === mode) return;
      // Play resumes where the pause ended. Any other item is first brought up to the index,
      // except a play for which that would be a jump.
      if (current.playbackMode === Mode.PAUSE) startIndex = current.stopIndex;
      else if (current.playbackMode !== Mode.PLAY || isProgress(current.stopIndex, index))
        current.stopIndex = index;
      endItem(current, mode === Mode.PAUSE ? StopReason.PAUSE : StopReason.PLAY);
      if (this.endOfBuffer && mode === Mode.PLAY) {
        // What time shift holds has moved on meanwhile: the next position tells where play goes on.
        this.shouldReportPlayEvent = true;
        return;
      }
    }
    this.add({assetId: context.media.id, playbackMode: mode, startIndex, speed});
  }

  /**
   * Writes two items at once: the skip itself, complete with its end, and the play or pause that
   * goes on after it. A skip from 1 to 40 during play gives 1 to 40 with reason `play`, then a
   * play from 40.
   */
  private skip({index, context}: Step): void {
    const current = this.currentItem;
    if (!current || !isPlayOrPause(current)) return;
    const {playbackMode, stopIndex: from, speed} = current;
    const [skipMode, stopReason] =
      index > from ? [Mode.SKIP_FWD, StopReason.SKIP_FWD] : [Mode.SKIP_BACK, StopReason.SKIP_BACK];
    endItem(current, stopReason);
    this.add({
      assetId: context.media.id,
      playbackMode: skipMode,
      startIndex: from,
      stopIndex: index,
      speed: 0,
      stopReason: playbackMode === Mode.PLAY ? StopReason.PLAY : StopReason.PAUSE,
    });
    // Mode and speed are those from before the skip, so a paused viewer stays paused.
    this.add({assetId: context.media.id, playbackMode, startIndex: index, speed});
  }

  /** Writes a stall during play down, when there was one; `goesOn`: it ended in play. */
  private checkFreeze(context: PlayerEventContext, {goesOn}: {goesOn: boolean}): void {
    const current = this.currentItem;
    if (current?.playbackMode !== Mode.PLAY) return;
    const stall = this.freezeInitData;
    // Cleared before the checks below, so a wait that turns out to be no stall is not looked at
    // again.
    this.freezeInitData = undefined;
    const {startIndex, stopIndex, assetPlayed, adSessionId, vastAdIndex} = current;
    // An item without any progress was waiting for its first picture, which is loading and no
    // stall.
    if (!stall || startIndex === stopIndex) return;
    // Buffering at 4 with play now at 6 is still a stall; at 7 the player had enough to go on.
    if (Math.abs(stopIndex - stall.startIndex) >= maxProgressInStall) return;
    // A stall within an ad keeps the ad's identity, so that it is not counted against the film.
    const asset =
      assetPlayed === AssetPlayed.AD
        ? {assetId: current.assetId, assetPlayed, adSessionId, vastAdIndex}
        : {assetId: context.media.id};
    // Dates the end of play back to when buffering began; the freeze starts at that same time, so
    // there is no gap between them.
    endItem(current, StopReason.FREEZE, stall.startTime);
    this.add({
      ...asset,
      playbackMode: Mode.FREEZE,
      startIndex: stopIndex,
      speed: 0,
      startTime: stall.startTime,
      stopReason: goesOn ? StopReason.PLAY : StopReason.END_OF_SESSION,
    });
    // The viewer has missed nothing, so play goes on at the index where it froze.
    if (goesOn) this.add({...asset, playbackMode: Mode.PLAY, startIndex: stopIndex, speed: 1});
  }
}
