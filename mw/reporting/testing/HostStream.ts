import {ErrorType} from '@/foundation/core/errors';
import {ContentType} from '@/foundation/domain';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import type {FakePlayer} from '@/platform/player/testing/fakePlayer';

/** Seconds that play on without a network. */
const bufferLength = 10;
/** Live television that has fallen so far behind returns to the edge by itself. */
const lagTolerance = 20;
/** Seconds of a channel that can be wound back. */
const windowLength = 3600;

interface Surroundings {
  host: FakePlayer;
  /** Seconds that live television is behind the clock. */
  lag: number;
  /** Seconds until a live stream tells its position: the clock stands in for it. */
  orientation: number;
  isOnline: () => boolean;
  /** Called each second that the device is awake, and after each change of place. */
  onMoment: (stream: HostStream, isPlaying: boolean) => void;
}

/** One stream as the browser's player plays it, and what it tells of it. */
export class HostStream {
  position: number;
  playRate: number;
  isOpen = true;
  readonly isLive: boolean;
  private contentType: ContentType | undefined;
  private buffer = bufferLength;
  isStalled = false;
  /** Until then the line brings nothing. */
  private slowUntil = 0;
  private readonly openingTime = Date.now();
  private readonly timer: ReturnType<typeof setInterval>;
  private readonly streamId: number;

  constructor(
    readonly url: string,
    {position, playRate = 1, contentType}: NativePlayerParameters,
    readonly length: number,
    private readonly surroundings: Surroundings,
  ) {
    this.contentType = contentType;
    this.isLive = contentType === ContentType.LIVE || contentType === ContentType.NPLTV;
    this.position = position || (this.isLive ? this.end : 0);
    this.playRate = playRate;
    this.streamId = surroundings.host.streamId;
    setTimeout(() => this.emit('buffering', {url}));
    setTimeout(() => {
      this.flow();
      this.tell();
    }, 20);
    this.timer = setInterval(() => this.tick(), 1000);
  }

  close(): void {
    this.isOpen = false;
    clearInterval(this.timer);
  }

  change({position, skip, playRate, contentType}: NativePlayerParameters): void {
    this.contentType = contentType ?? this.contentType;
    this.playRate = playRate ?? this.playRate;
    const target = position ?? (skip === undefined ? undefined : this.position + skip);
    if (target === undefined) return;
    this.position = Math.min(Math.max(target, this.begin), this.end);
    if (!this.isStalled) this.emit('buffering', {url: this.url});
    // What follows from a seek is told after its answer.
    setTimeout(() => {
      this.surroundings.onMoment(this, false);
      if (!this.isStalled) this.flow();
      this.tell();
    });
  }

  /** Nothing comes for so long, and nothing is left. */
  starve(seconds: number): void {
    this.slowUntil = Date.now() + seconds * 1000;
    this.buffer = 0;
  }

  /** Seconds by which the positions that it tells may be wrong. */
  get doubt(): number {
    const {lag, orientation} = this.surroundings;
    return Math.max(this.isLive && orientation > 0 ? lag : 0, this.begin - this.position);
  }

  /** It cannot tell yet where it is. */
  get isLost(): boolean {
    return this.isLive && Date.now() < this.openingTime + this.surroundings.orientation * 1000;
  }

  private get begin(): number {
    return this.isLive ? this.end - windowLength : 0;
  }

  private get end(): number {
    // A programme seldom begins with a position.
    return this.isLive ? Math.floor(Date.now() / 1000) - 0.7 - this.surroundings.lag : this.length;
  }

  private tick(): void {
    const {onMoment} = this.surroundings;
    const isOnline = this.surroundings.isOnline();
    const isFed = isOnline && Date.now() >= this.slowUntil;
    this.buffer = isFed ? bufferLength : this.buffer - this.playRate;
    if (this.isStalled && isFed) this.flow();
    else if (this.buffer < 0 && !this.isStalled) {
      this.isStalled = true;
      this.emit('buffering', {url: this.url});
      if (!isOnline) this.emit('error', {error: ErrorType.PlaybackSourceError});
    }
    const isAtEnd = !this.isLive && this.position >= this.end;
    const isPlaying = !this.isStalled && this.playRate > 0 && !isAtEnd;
    if (isPlaying) this.position = Math.max(this.position, this.begin);
    onMoment(this, isPlaying);
    if (isPlaying) {
      this.position++;
      if (this.contentType === ContentType.LIVE && this.position < this.end - lagTolerance) {
        this.position = this.end;
        onMoment(this, false);
      }
    }
    this.tell();
    if (isAtEnd || this.isLive || this.position < this.end) return;
    this.playRate = 0;
    this.emit('endOfContent', {url: this.url});
  }

  private flow(): void {
    this.isStalled = false;
    this.emit('buffered', {url: this.url});
    this.emit('ready', {url: this.url});
  }

  private tell(): void {
    const {position, begin, end, isLost} = this;
    this.emit('positionChanged', {
      // A pause may outlast what can be wound back.
      position: isLost ? 0 : this.isStalled ? position : Math.max(position, begin),
      beginPosition: begin,
      endPosition: end,
    });
  }

  private emit(...[type, payload]: Parameters<FakePlayer['emit']>): void {
    if (this.isOpen) this.surroundings.host.emit(type, payload, {streamId: this.streamId});
  }
}
