import {delay} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors/ErrorType';
import {ContentType} from '@/foundation/domain';
import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type {
  BufferedRange,
  NativeEventPayloads,
  NativePlayerParameters,
  Thumbnail,
} from './NativePlayerModule';
import {describeFailure, isNetworkFailure, type StreamError} from './playerFailures';
import {countsInClockTime, StreamClock, type Range} from './StreamClock';
import {audioTrackList, textTrackList} from './trackLists';

/** A shorter stop of the picture is not worth telling. */
const stallTolerance = 250;
const reportInterval = 1000;
/** A seek that takes longer is answered all the same. */
const seekPatience = 5000;
const retryInterval = 2000;
/** A gap in the stream may move the end of a seek by so many seconds. */
const seekTolerance = 2;
/** Two fragments may lie so many seconds apart. */
const gapTolerance = 0.5;
const gapCheckInterval = 100;
/** So many seconds into the next fragment no track needs the missing one. */
const holeMargin = 0.25;
/** Without a picture some browsers let the sound run on for so many seconds. */
const soundPatience = 3;
/** A film's server may be without a fragment for so long. */
const holePatience = 10_000;
/** Live television may fall so many seconds behind before it returns to the edge. */
const lagTolerance = 20;
const encoderCheckInterval = 2000;
/** A restart of an encoder that takes more checks than this is told. */
const encoderPatience = 5;

type SendEvent = <Type extends keyof NativeEventPayloads>(
  eventType: Type,
  payload: NativeEventPayloads[Type],
) => void;

const startDateOf = (player: shaka.Player): number | undefined => {
  const seconds = (player.getPresentationStartTimeAsDate()?.getTime() ?? 0) / 1000;
  return seconds > 0 ? seconds : undefined;
};

/** What a channel's encoder may begin while its viewers still have the old broadcast open. */
export interface NextBroadcast {
  hasBegun: () => Promise<boolean>;
  open: () => void;
}

/** One loaded stream: its place in time and the events that tell of it, until it is closed. */
export class PlayingStream {
  readonly url: string;
  private readonly isOverWhenClosed: boolean;
  private readonly clock: StreamClock;
  private readonly life = new AbortController();
  private readonly timers = new Set<ReturnType<typeof setInterval>>();
  private lastPlace: number;
  private isOpen = false;
  private isBuffering = true;
  private isReady = false;
  private isBeforeWindow = false;
  /** The library has given the element another source, and may have forgotten where the viewer was. */
  private isEmptied = false;
  private openSeeks = 0;
  private seekTarget = 0;
  /** How far behind live the viewer chose to be. */
  private chosenLag: number | undefined;
  private stallTimer: ReturnType<typeof setTimeout> | undefined;
  private failure: {bufferedUntil: number; isNetwork: boolean; untold?: StreamError} | undefined;
  /** A fragment that does not come, and since when. */
  private hole: (Range & {since: number; isLasting: boolean}) | undefined;
  private isLeavingHole = false;
  /** Where the stream went on behind the last one that was left out. */
  private placeBehindHole = -Infinity;
  private isAwaitingEncoder = false;
  private toldTracks = '';

  constructor(
    private readonly player: shaka.Player,
    private readonly element: HTMLMediaElement,
    {url = '', contentType, hasEnd = false, position}: NativePlayerParameters,
    private readonly send: SendEvent,
    /** Only a broadcast has one: anything else ends where it ends. */
    private readonly nextBroadcast?: NextBroadcast,
  ) {
    this.url = url;
    this.isOverWhenClosed = hasEnd;
    const {range} = this;
    this.clock = new StreamClock(contentType, {range, startDate: startDateOf(player)});
    const beginning = countsInClockTime(contentType) ? range.end : range.start;
    this.lastPlace = position || this.clock.toPosition(beginning);
  }

  get isClosed(): boolean {
    return this.life.signal.aborted;
  }

  /** Whether it tells of itself. */
  get isHeard(): boolean {
    return this.isOpen && !this.isClosed;
  }

  /** Where the viewer is, or was sent to. */
  get place(): number {
    if (this.isClosed || this.openSeeks > 0 || !this.hasPlace) return this.lastPlace;
    return this.clock.report(this.element.currentTime, this.range).position;
  }

  /**
   * Not yet, while the library has not moved to where the stream begins; no more, after an error or while the library
   * gives the element another source, as for another codec.
   */
  private get hasPlace(): boolean {
    return this.isReady && !this.isEmptied && this.element.readyState !== HTMLMediaElement.HAVE_NOTHING;
  }

  private get range(): Range {
    return this.player.seekRange();
  }

  set contentType(contentType: NativePlayerParameters['contentType']) {
    this.clock.contentType = contentType;
    this.chosenLag = undefined;
  }

  setBoundaries(begin: number, end: number): void {
    this.clock.setBoundaries(begin, end);
  }

  /** From here on the stream tells of itself; where it goes on for another, of nothing that is as it was. */
  open(previous?: PlayingStream): void {
    if (this.isClosed) return;
    this.isOpen = true;
    const {signal} = this.life;
    const listen = (events: string[], handler: () => void) =>
      events.forEach(event => this.element.addEventListener(event, handler, {signal}));
    listen(['waiting', 'seeking'], () => this.awaitFlow());
    listen(['canplay', 'playing', 'seeked'], () => this.checkFlow());
    listen(['ended'], () => this.onEnded());
    listen(['emptied'], () => (this.isEmptied = true));
    listen(['loadeddata'], () => this.returnToPlace());
    window.addEventListener('online', () => this.player.retryStreaming(), {signal});
    this.repeat(() => this.leaveGap(), gapCheckInterval);

    const {url} = this;
    if (previous) this.clock.boundaries = previous.clock.boundaries;
    this.toldTracks = previous?.toldTracks ?? '';
    if (!previous?.isBuffering) this.send('buffering', {url});
    this.tellTracks();
    if (!previous) this.send('visualSeekSupported', {supported: this.player.getImageTracks().length > 0});
    this.tellBitrate();
    this.checkFlow();
    // A start near the end may have been there before its view was. Until a browser tells of the end, it has not paused.
    if (this.element.ended && this.element.paused) this.onEnded();
  }

  close(): void {
    this.life.abort();
    clearTimeout(this.stallTimer);
    this.timers.forEach(clearInterval);
  }

  /** Whether the start could not know where in the stream its position is. */
  startsElsewhere(): boolean {
    const isDated = startDateOf(this.player) !== undefined;
    return countsInClockTime(this.clock.contentType) ? !isDated : this.range.start > 0;
  }

  async seek(position: number): Promise<void> {
    // Who steps back across what was left out comes to it once more.
    this.placeBehindHole = -Infinity;
    await this.seekTo(this.clock.toMediaTime(position, this.range));
  }

  async skip(seconds: number): Promise<void> {
    await this.seek(this.place + seconds);
  }

  /** What follows from a seek is told after its answer. */
  private async seekTo(mediaTime: number): Promise<void> {
    this.openSeeks++;
    this.lastPlace = this.clock.toPosition(mediaTime);
    try {
      if (this.element.readyState === HTMLMediaElement.HAVE_NOTHING) await this.until('loadedmetadata');
      if (this.isClosed) return;
      this.seekTarget = mediaTime;
      await this.jump();
      // Of two seeks in a row the library may take what the first one fetched for the end of a gap, and jump there.
      const isLost = Math.abs(this.element.currentTime - mediaTime) > seekTolerance;
      if (isLost && this.seekTarget === mediaTime && !this.isClosed) await this.jump();
    } finally {
      setTimeout(() => {
        this.openSeeks--;
        this.chosenLag = undefined;
        if (this.isClosed) return;
        this.checkFlow();
        this.tellPosition();
      });
    }
  }

  private returnToPlace(): void {
    if (!this.isEmptied) return;
    this.isEmptied = false;
    const mediaTime = this.clock.toMediaTime(this.lastPlace, this.range);
    if (this.openSeeks === 0 && Math.abs(this.element.currentTime - mediaTime) > seekTolerance)
      void this.seekTo(mediaTime);
  }

  private async jump(): Promise<void> {
    this.element.currentTime = this.seekTarget;
    await this.until('seeked');
  }

  /** The library does it only while the picture moves: a paused seek or start in a gap would never end. */
  private leaveGap(): void {
    if (!this.element.paused || !this.element.seeking) return;
    const {currentTime} = this.element;
    const next = this.buffered.find(({start}) => start > currentTime && start < currentTime + gapTolerance);
    if (next) this.element.currentTime = next.start + 0.01;
  }

  private until(event: string): Promise<void> {
    return new Promise(resolve => {
      const done = new AbortController();
      const finish = () => {
        done.abort();
        clearTimeout(timer);
        resolve();
      };
      const timer = setTimeout(finish, seekPatience);
      this.element.addEventListener(event, finish, {signal: done.signal});
      this.life.signal.addEventListener('abort', finish, {signal: done.signal});
    });
  }

  private get hasEnded(): boolean {
    return this.element.ended && !this.nextBroadcast;
  }

  private get isFlowing(): boolean {
    const {element} = this;
    if (element.seeking || this.openSeeks > 0) return false;
    // At the end, browsers call nothing a future as well.
    if (element.ended) return this.hasEnded;
    return element.readyState >= HTMLMediaElement.HAVE_FUTURE_DATA;
  }

  private awaitFlow(): void {
    if (this.isBuffering) return;
    this.stallTimer ??= setTimeout(() => {
      this.stallTimer = undefined;
      if (this.hasEnded || (!this.element.seeking && this.isFlowing)) return;
      this.isBuffering = true;
      this.send('buffering', {url: this.url});
      void this.awaitEncoder();
      this.skipHole();
      this.tellOpenFailure();
    }, stallTolerance);
  }

  /** An encoder that was started anew broadcasts at the same address, but the library stays with the old broadcast. */
  private async awaitEncoder(): Promise<void> {
    const {nextBroadcast} = this;
    if (!nextBroadcast) return;
    this.awaitFlow();
    if (this.isAwaitingEncoder) return;
    this.isAwaitingEncoder = true;
    for (let checks = 1; ; checks++) {
      await delay(encoderCheckInterval);
      if (this.isClosed || !this.isBuffering) break;
      const hasBegun = await nextBroadcast.hasBegun();
      if (this.isClosed || !this.isBuffering) break;
      if (hasBegun) return nextBroadcast.open();
      if (checks !== encoderPatience || this.player.isDynamic()) continue;
      if (this.isOverWhenClosed) {
        this.tellEnd();
        break;
      }
      this.send('error', {error: ErrorType.PlaybackSourceMissing, message: 'The broadcast has ended'});
    }
    this.isAwaitingEncoder = false;
  }

  private checkFlow(): void {
    if (!this.isOpen) return;
    this.catchUp();
    if (!this.isFlowing) return;
    clearTimeout(this.stallTimer);
    this.stallTimer = undefined;
    if (!this.isBuffering) return;
    this.isBuffering = false;
    this.forgetFailure();
    const {url} = this;
    this.send('buffered', {url});
    this.send('ready', {url});
    if (this.isReady) return;
    this.isReady = true;
    this.tellPosition();
    this.repeat(() => this.tellPosition(), reportInterval);
  }

  private repeat(action: () => void, interval: number): void {
    if (!this.isClosed) this.timers.add(setInterval(action, interval));
  }

  private tellPosition(): void {
    if (this.isClosed || !this.hasPlace) return;
    const {range} = this;
    const {currentTime, paused} = this.element;
    const report = this.clock.report(currentTime, range);
    if (this.openSeeks === 0) this.lastPlace = report.position;
    this.send('positionChanged', report);
    this.checkRecovery();
    this.catchUp();
    const wasBeforeWindow = this.isBeforeWindow;
    this.isBeforeWindow = paused && currentTime < range.start;
    if (this.isBeforeWindow && !wasBeforeWindow) this.send('beginOfContent', {url: this.url});
  }

  /** What a sleep or a lost network took from live television is left out. */
  catchUp(): void {
    if (this.clock.contentType !== ContentType.LIVE || this.element.paused || !this.isFlowing) return;
    const edge = this.range.end;
    const lag = edge - this.element.currentTime;
    this.chosenLag ??= lag;
    if (lag > this.chosenLag + lagTolerance) void this.seekTo(edge);
  }

  tellStop(): void {
    if (this.isOpen) this.send('stopped', {url: this.url});
  }

  private onEnded(): void {
    if (this.nextBroadcast) void this.awaitEncoder();
    else this.tellEnd();
  }

  private tellEnd(): void {
    const {range} = this;
    this.send('positionChanged', this.clock.report(range.end, range));
    this.send('endOfContent', {url: this.url});
  }

  /** Tells of the tracks when they have changed, or always after a choice. */
  tellTracks(isChosen = false): void {
    if (!this.isOpen || this.isClosed) return;
    const audioLanguageList = audioTrackList(this.player.getAudioTracks());
    const subtitleLanguageList = textTrackList(this.player.getTextTracks());
    const tracks = JSON.stringify([audioLanguageList, subtitleLanguageList]);
    if (tracks === this.toldTracks && !isChosen) return;
    this.toldTracks = tracks;
    this.send('audioLanguagesChanged', {audioLanguageList});
    this.send('subtitlesChanged', {subtitleLanguageList});
  }

  tellBitrate(): void {
    const bitrate = this.player.getVariantTracks().find(({active}) => active)?.bandwidth;
    if (this.isOpen && !this.isClosed && bitrate) this.send('bitrateChanged', {bitrate});
  }

  /** The library reports a failure for each track and fragment; the application hears of it once. */
  tellFailure(error: StreamError): void {
    if (!this.isOpen || this.isClosed || this.failure) return;
    const isNetwork = isNetworkFailure(error);
    if (isNetwork && this.isLeavingHole) return;
    this.failure = {isNetwork, bufferedUntil: this.bufferedUntil, untold: error};
    if (isNetwork) this.retry();
    // While the picture runs, the network may be back already, or in time.
    if (!isNetwork || this.isBuffering) this.tellOpenFailure();
  }

  private tellOpenFailure(): void {
    if (!this.failure?.untold || (this.failure.isNetwork && this.isAtHole)) return;
    this.send('error', describeFailure(this.failure.untold));
    delete this.failure.untold;
  }

  /** The library would ask for that fragment for ever. Answers whether asking again seems useless. */
  noteMissingFragment(fragment: Range, isGone: boolean): boolean {
    const {currentTime} = this.element;
    const hasPlayedSince = Math.abs(currentTime - this.placeBehindHole) > gapTolerance;
    // It may be the one that was just left out. And a film that lacks one after the other is no longer at this address.
    if (!hasPlayedSince && (!this.player.isDynamic() || fragment.end <= this.placeBehindHole)) return false;
    const {hole} = this;
    const isKnown = !!hole && fragment.start < hole.end && fragment.end > hole.start;
    const isLasting = isGone || isKnown;
    // The library asks for those behind it, too, while the picture stands at this one.
    if (isKnown || !this.isAtHole)
      this.hole = {...fragment, since: isKnown ? hole.since : Date.now(), isLasting};
    this.skipHole();
    return isLasting;
  }

  private get isAtHole(): boolean {
    const {hole} = this;
    const {currentTime} = this.element;
    if (!hole) return false;
    // It may have come in the end. A short one, as the last of a film may be, is looked at in its middle.
    const inside = Math.max(hole.end - gapTolerance, (hole.start + hole.end) / 2);
    if (this.buffered.some(({start, end}) => start <= inside && end > inside)) return false;
    const latestStop = Math.max(hole.end, hole.start + soundPatience) + holeMargin;
    return currentTime >= hole.start - seekTolerance && currentTime < latestStop;
  }

  private skipHole(): void {
    const {hole} = this;
    if (!hole || !this.isBuffering || this.isClosed || !this.isAtHole) return;
    // Live television has no time to lose, but something has to follow.
    const isPassable = this.player.isDynamic()
      ? this.range.end > hole.end + holeMargin
      : Date.now() > hole.since + holePatience;
    if (!hole.isLasting || !isPassable) return;
    this.hole = undefined;
    void this.leaveHole(hole);
  }

  /** What the library reports until then is that fragment, and nothing to tell. */
  private async leaveHole({end}: Range): Promise<void> {
    this.failure = undefined;
    this.placeBehindHole = Math.max(end + holeMargin, this.element.currentTime);
    if (this.range.end <= end + holeMargin) {
      this.tellEnd();
      // The library would go on asking. Who winds back has the film opened once more.
      this.element.pause();
      return this.close();
    }
    this.isLeavingHole = true;
    await this.seekTo(this.placeBehindHole);
    this.isLeavingHole = false;
    if (!this.isClosed) this.player.retryStreaming();
  }

  private retry(): void {
    const timer = setInterval(() => {
      if (this.failure?.isNetwork) this.player.retryStreaming();
      else clearInterval(timer);
    }, retryInterval);
    this.timers.add(timer);
  }

  /** The picture may go on by what was here before, or without the sound: the library asks only when it is told to. */
  private forgetFailure(): void {
    if (this.failure?.isNetwork) this.player.retryStreaming();
    this.failure = undefined;
  }

  private get buffered(): Range[] {
    const {buffered} = this.element;
    return Array.from({length: buffered.length}, (_, index) => ({
      start: buffered.start(index),
      end: buffered.end(index),
    }));
  }

  private get bufferedUntil(): number {
    return this.buffered.at(-1)?.end ?? 0;
  }

  /** New data before the old ran out: nothing stopped, yet the failure is over. */
  private checkRecovery(): void {
    if (!this.failure || this.bufferedUntil <= this.failure.bufferedUntil) return;
    const wasTold = !this.failure.untold;
    this.forgetFailure();
    if (wasTold && !this.isBuffering) this.send('buffered', {url: this.url});
  }

  get bufferedRanges(): BufferedRange[] {
    return this.buffered.map(({start, end}) => ({
      start: this.clock.toPosition(start),
      end: this.clock.toPosition(end),
    }));
  }

  async thumbnail(position: number): Promise<Thumbnail | undefined> {
    const [track] = this.player.getImageTracks();
    if (!track) return undefined;
    const cell = await this.player.getThumbnails(track.id, this.clock.toMediaTime(position, this.range));
    const url = cell?.uris[0];
    if (!cell || url === undefined) return undefined;
    return {url, x: cell.positionX, y: cell.positionY, width: cell.width, height: cell.height};
  }
}
