import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {ContentType} from '@/foundation/domain';
import {fetchCode} from '@/platform/restart/fetchCode';
import {Breaks} from './Breaks';
import {refuseBrokenFragments} from './brokenFragments';
import {createAbrManager} from './createAbrManager';
import {DebugView} from './DebugView';
import {Encoder, readManifests} from './Encoder';
import {keepLiveWindow} from './keepLiveWindow';
import {loadShaka} from './loadShaka';
import type {
  NativeEventPayloads,
  NativePlaybackEvent,
  NativePlayerParameters,
  Track,
} from './NativePlayerModule';
import {awaitPlayerView} from './pictureBoxes';
import {
  describeFailure,
  isFailedManifest,
  isFailedTry,
  isGone,
  isReplaced,
  isUnreadable,
  playerFailure,
  toPlayerFailure,
  type FailedDownload,
  type FragmentContext,
  unreadable,
  type StreamError,
} from './playerFailures';
import {PlayerViews} from './PlayerViews';
import {PlayingStream} from './PlayingStream';
import {Sound} from './Sound';
import {Stage} from './Stage';
import {countsInClockTime} from './StreamClock';
import {addStreamHeaders, toWebAddress, type StreamRequest} from './streamRequests';
import {settingsFor, streamSettings, type Circumstances} from './streamSettings';
import {
  audioTrackList,
  findAudioTrack,
  findForcedLines,
  findPlainSound,
  findTextTrack,
  textTrackList,
} from './trackLists';

const TAG = 'StreamPlayer';

/** A view that is about to appear gets this long. */
const viewPatience = 1000;

const startTimeOf = ({contentType, position}: NativePlayerParameters): number | Date | null => {
  if (!countsInClockTime(contentType)) return position ?? 0;
  return position ? new Date(position * 1000) : null;
};

/** Plays one stream at a time, in one media element that lives as long as the application. */
export class StreamPlayer {
  private readonly element: HTMLMediaElement;
  private readonly stage: Stage;
  private readonly sound: Sound;
  private readonly debugView: DebugView;
  private preparation: Promise<shaka.Player> | undefined;
  private player: shaka.Player | undefined;
  private request: StreamRequest | undefined;
  private stream: PlayingStream | undefined;
  /** As it was asked for. */
  private parameters: NativePlayerParameters = {};
  private reopening: Promise<void> | undefined;
  /** Why the element plays nothing more of the present source. */
  private defect: StreamError | undefined;
  private readonly breaks = new Breaks(isFragile => this.adapt({isFragile}));
  /** Only live television has one. */
  private encoder: Encoder | undefined;
  /** The addresses at which a stream was found on the air. */
  private readonly broadcasts = new Set<string>();
  /** The stream asked for last; what still comes of an earlier one is dropped. */
  private streamId = 0;
  private isPlaying = false;
  private circumstances: Circumstances = {
    contentType: undefined,
    maxVideoHeight: 0,
    audioLanguage: undefined,
    isStarting: false,
    hasFailed: false,
    isFragile: false,
    lacksPicture: false,
  };
  /** As the viewer has chosen it: the next stream starts with it and need not change. */
  private audioLanguage: string | undefined;

  constructor(
    private readonly playerType: string,
    private readonly nextStreamId: () => number,
    private readonly send: (event: NativePlaybackEvent) => void,
  ) {
    this.element = document.createElement(playerType === 'audio' ? 'audio' : 'video');
    this.element.setAttribute('playsinline', '');
    this.element.addEventListener('canplay', () => this.adapt({isStarting: false}));
    // Firefox tells it of the source in the element, and the library does not hear of that.
    this.element.addEventListener('error', event => this.onElementError(event), {capture: true});
    this.stage = new Stage(this.element);
    this.sound = new Sound(this.element);
    this.debugView = new DebugView(this.stage.box, () => this.player);
  }

  prepare(): Promise<shaka.Player> {
    return (this.preparation ??= this.createPlayer().catch((error: unknown) => {
      this.preparation = undefined;
      throw error;
    }));
  }

  private async createPlayer(): Promise<shaka.Player> {
    const library = await fetchCode(loadShaka);
    const player = new library.Player();
    player.configure({...streamSettings, abrFactory: () => createAbrManager(library)});
    addStreamHeaders(library, player, () => this.request);
    readManifests(player, () => this.encoder);
    refuseBrokenFragments(player, context => this.onMissingFragment(context, false));
    keepLiveWindow(player);
    for (const event of ['trackschanged', 'audiotrackschanged', 'audiotrackchanged', 'textchanged']) {
      player.addEventListener(event, () => this.stream?.tellTracks());
    }
    for (const event of ['adaptation', 'variantchanged']) {
      player.addEventListener(event, () => this.stream?.tellBitrate());
    }
    player.addEventListener('manifestupdated', () => this.stream?.catchUp());
    player.addEventListener('downloadfailed', (event: Event & FailedDownload) => {
      if (isGone(event) && event.context) this.onMissingFragment(event.context, true);
      else if (isFailedTry(event)) this.adapt({lacksPicture: false});
      // The library asks for it for ever, and reports nothing.
      if (isFailedManifest(event)) this.stream?.tellFailure(event.error);
    });
    player.addEventListener('error', (event: Event & {detail?: StreamError}) => {
      const {detail} = event;
      if (!detail || (detail.code === unreadable.code && player.getManifestType())) return;
      if (isUnreadable(detail)) this.onDefect(detail);
      else if (detail.severity === 2) {
        this.adapt({hasFailed: true});
        this.stream?.tellFailure(detail);
      }
    });
    await player.attach(this.element);
    this.player = player;
    return player;
  }

  async start(viewId: number, parameters: NativePlayerParameters): Promise<number> {
    const {url = '', playRate = 1, requestHeaders = {}, maxVideoHeight = 0} = parameters;
    const streamId = this.nextStreamId();
    this.silence();
    this.streamId = streamId;
    this.parameters = parameters;
    this.request = {url, headers: requestHeaders};
    this.isPlaying = playRate !== 0;
    this.stage.moveTo(viewId);
    try {
      await Promise.all([
        this.requireView(viewId),
        this.load(streamId, {volume: 1, mute: false, hideVideo: false, ...parameters, maxVideoHeight}),
      ]);
      // Whoever started the stream learns its id before the first event arrives.
      if (this.streamId === streamId) setTimeout(() => this.show());
    } catch (error) {
      if (this.streamId === streamId && !isReplaced(error)) {
        await this.unload();
        throw 'userInfo' in Object(error) ? error : toPlayerFailure(error);
      }
    }
    return streamId;
  }

  private async load(streamId: number, parameters: NativePlayerParameters): Promise<void> {
    const player = await this.prepare();
    if (this.streamId !== streamId) return;
    this.adapt({contentType: parameters.contentType});
    this.apply(parameters);
    await this.open(player, streamId, parameters);
  }

  private async open(
    player: shaka.Player,
    streamId: number,
    parameters: NativePlayerParameters,
  ): Promise<void> {
    const {url = '', position, contentType} = parameters;
    this.adapt({audioLanguage: this.audioLanguage, isStarting: true, hasFailed: false, lacksPicture: false});
    const encoder = countsInClockTime(contentType) ? new Encoder() : undefined;
    this.encoder = encoder;
    this.defect = undefined;
    await player.load(toWebAddress(url), startTimeOf(parameters));
    if (this.streamId !== streamId) return;
    const plainSound = findPlainSound(player.getAudioTracks());
    if (plainSound) player.selectAudioTrack(plainSound);
    const [address = ''] = url.split('?', 1);
    if (encoder && player.isDynamic()) this.broadcasts.add(address);
    const nextBroadcast = encoder &&
      this.broadcasts.has(address) && {
        hasBegun: () => encoder.ask(player),
        open: () => void this.openAgain(),
      };
    this.stream = new PlayingStream(
      player,
      this.element,
      // The viewer may have paused live television meanwhile.
      {...parameters, contentType: this.circumstances.contentType},
      (eventType, payload) => this.tell(streamId, eventType, payload),
      nextBroadcast || undefined,
    );
    // What is left of a broadcast that has ended was seen before.
    if (nextBroadcast && !player.isDynamic() && !position) void this.stream.seek(Infinity);
    else if (position && this.stream.startsElsewhere()) void this.stream.seek(position);
    if (this.isPlaying) void this.sound.play();
  }

  private show(previous?: PlayingStream): void {
    this.stream?.open(previous);
    if (this.defect) this.onDefect(this.defect);
  }

  /** Of a plain file the library tells. */
  private onElementError({target}: Event): void {
    if (!(target instanceof HTMLTrackElement) && this.player?.getManifestType()) this.onDefect(unreadable);
  }

  /** The element has met something that it cannot read. */
  private onDefect(defect: StreamError): void {
    this.defect = defect;
    const {stream} = this;
    // Else it comes up again as soon as the stream is open.
    if (!stream?.isHeard) return;
    if (this.breaks.add(stream.place)) void this.openAgain(this.returnPlace);
    else this.giveUp(defect);
  }

  /** Live television goes on live. */
  private get returnPlace(): number | undefined {
    return this.circumstances.contentType === ContentType.LIVE ? undefined : this.stream?.place;
  }

  private onMissingFragment({stream, segment}: FragmentContext, isGone: boolean): void {
    // Nothing waits for subtitles and previews.
    if (stream?.type !== 'video' && stream?.type !== 'audio') return;
    const fragment = segment && {start: segment.getStartTime(), end: segment.getEndTime()};
    const isLasting = (fragment && this.stream?.noteMissingFragment(fragment, isGone)) || isGone;
    // In a broadcast it may only be late, and another sound may be that for the blind.
    const hasOther = stream.type === 'video' && !this.player?.isDynamic();
    this.adapt({lacksPicture: isLasting && hasOther});
  }

  /** For the viewer it is still the same stream: he finds it as he left it, in its place or live. */
  private async openAgain(position?: number): Promise<void> {
    const {player, stream} = this;
    if (!player || !stream) return;
    const reopening = this.replace(player, stream, position).finally(() => {
      if (this.reopening === reopening) this.reopening = undefined;
    });
    this.reopening = reopening;
    await reopening;
  }

  private async replace(player: shaka.Player, previous: PlayingStream, position?: number): Promise<void> {
    const {streamId, parameters} = this;
    const {contentType} = this.circumstances;
    const sounds = audioTrackList(player.getAudioTracks());
    const texts = textTrackList(player.getTextTracks());
    const sound = sounds.tracks[sounds.currentTrack];
    const text = texts.tracks[texts.currentTrack];
    previous.close();
    try {
      await this.open(player, streamId, {...parameters, contentType, position});
      if (this.streamId !== streamId) return;
      // It may lack what was chosen.
      await Promise.allSettled([sound && this.selectAudio(sound), text && this.selectSubtitles(text)]);
      if (this.streamId === streamId) this.show(previous);
    } catch (error) {
      if (this.streamId === streamId && !isReplaced(error)) this.giveUp(error);
    }
  }

  /** An order that comes while the stream is opened again waits for it. */
  async settle(): Promise<void> {
    while (this.reopening) await this.reopening;
  }

  private get hasGivenUp(): boolean {
    return !!this.stream?.isClosed && !this.reopening;
  }

  /** Who moves on, or presses "Play", has it opened once more. */
  private giveUp(error: unknown): void {
    this.stream?.close();
    this.sound.pause();
    this.tell(this.streamId, 'error', describeFailure(error));
  }

  private tell<Type extends keyof NativeEventPayloads>(
    streamId: number,
    eventType: Type,
    payload: NativeEventPayloads[Type],
  ): void {
    this.send({playerType: this.playerType, streamId, eventType, [eventType]: payload});
  }

  /** Nothing is seen or heard any more; the library clears up while the next stream is on its way. */
  stop(): number {
    this.stream?.tellStop();
    const {streamId} = this;
    this.streamId = 0;
    this.unload().catch((error: unknown) =>
      Log.warn(TAG, 'A stream was not unloaded', describeFailure(error)),
    );
    return streamId;
  }

  /** From now on nothing is seen, heard or told of the present stream. */
  private silence(): void {
    this.stream?.close();
    // A browser that has shown subtitles shows some of the next stream's by itself.
    for (const track of this.element.textTracks) track.mode = 'disabled';
    this.stream = undefined;
    this.breaks.clear();
    this.sound.pause();
  }

  private async unload(): Promise<void> {
    this.silence();
    this.debugView.show(false);
    await this.player?.unload();
  }

  async change(parameters: NativePlayerParameters): Promise<number> {
    const {position, skip, playRate, contentType, mute} = parameters;
    // A dialog that the gesture has opened over the picture silences it as well.
    if (playRate === 0 && mute === undefined && this.sound.isJustReleased)
      throw playerFailure(ErrorType.OperationCanceled, 'This gesture has started the picture');
    this.apply(parameters);
    if (contentType !== undefined) {
      this.adapt({contentType});
      if (this.stream) this.stream.contentType = contentType;
    }
    if (playRate !== undefined) this.isPlaying = playRate !== 0;
    let moving: Promise<void> | undefined;
    if (position !== undefined || skip !== undefined || (playRate && this.hasGivenUp)) {
      const {streamId} = this;
      await this.settle();
      if (this.streamId !== streamId) return this.streamId;
      this.adapt({isStarting: false});
      moving = this.move(position, skip);
    }
    if (moving || playRate !== undefined) {
      if (!this.isPlaying) this.sound.pause();
      // At the end a browser pauses by itself: a seek back plays on.
      else if (this.stream && this.element.paused) void this.sound.play();
    }
    await moving;
    return this.streamId;
  }

  private move(position: number | undefined, skip = 0): Promise<void> {
    const {playing, returnPlace} = this;
    const place = returnPlace === undefined ? undefined : Math.max(0, returnPlace + skip);
    if (this.hasGivenUp) return this.openAgain(position ?? place);
    return position === undefined ? playing.skip(skip) : playing.seek(position);
  }

  /** What the viewer sees and hears of any stream. */
  private apply(parameters: NativePlayerParameters): void {
    const {hideVideo, enableDebugView, maxVideoHeight} = parameters;
    this.sound.change(parameters);
    if (hideVideo !== undefined) this.stage.hide(hideVideo);
    if (maxVideoHeight !== undefined) this.adapt({maxVideoHeight});
    if (enableDebugView !== undefined) this.debugView.show(enableDebugView);
  }

  private adapt(change: Partial<Circumstances>): void {
    const before = JSON.stringify(this.circumstances);
    this.circumstances = {...this.circumstances, ...change};
    // Each setting makes the library think over its rendition.
    if (JSON.stringify(this.circumstances) !== before)
      this.player?.configure(settingsFor(this.circumstances));
  }

  private async requireView(viewId: number): Promise<void> {
    if (this.playerType === 'audio' || viewId === PlayerViews.None) return;
    if (await awaitPlayerView(viewId, viewPatience)) return;
    throw playerFailure(ErrorType.NativePlayerPlayerNotFound, `There is no view ${viewId}`);
  }

  async switchView(viewId: number): Promise<number> {
    await this.requireView(viewId);
    this.stage.moveTo(viewId);
    return this.streamId;
  }

  /** The running stream, for orders that make no sense without one. */
  get playing(): PlayingStream {
    if (!this.stream) throw playerFailure(ErrorType.PlayerNotStarted, 'No stream is playing');
    return this.stream;
  }

  async selectAudio(wanted: Omit<Track, 'id'>): Promise<void> {
    const {playing} = this;
    const player = await this.prepare();
    const track = findAudioTrack(player.getAudioTracks(), wanted);
    if (!track) throw playerFailure(ErrorType.InvalidParameter, `No sound in "${wanted.language}"`);
    if (!track.active) {
      this.adapt({isStarting: false});
      player.selectAudioTrack(track);
      this.audioLanguage = track.language;
      if (!player.getTextTracks().some(({active, forced}) => active && !forced)) this.hideSubtitles(player);
    }
    playing.tellTracks(true);
  }

  async selectSubtitles(wanted: Omit<Track, 'id'>): Promise<void> {
    const {playing} = this;
    const player = await this.prepare();
    const track = findTextTrack(player.getTextTracks(), wanted);
    if (!track && wanted.language !== 'off') {
      throw playerFailure(ErrorType.InvalidParameter, `No subtitles in "${wanted.language}"`);
    }
    if (track) player.selectTextTrack(track);
    else this.hideSubtitles(player);
    playing.tellTracks(true);
  }

  private hideSubtitles(player: shaka.Player): void {
    player.selectTextTrack(findForcedLines(player.getTextTracks(), player.getAudioTracks()) ?? null);
  }
}
