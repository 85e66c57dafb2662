/*
 * Receives the callbacks of the host's player, turns them into `PlayerEvent`s and sends them
 * through `notify` to those who follow playback. `connect` sets the one outside notifier and
 * starts the network listener; `disconnect` undoes both. `onError` asks that listener whether the
 * device is online before it decides what kind of error to send. The fields about the stream are
 * read at the moment an event is sent, so they have to be set before it.
 */
import {mapNativeError} from '@/foundation/core/errors';
import {Error, ErrorType} from '@/foundation/core/errors';
import type {PlaybackStopReason} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {Playable} from '@/mw/model/media/Playable';
import type {Product} from '@/mw/model/media/Product';
import type {NativeEventPayloads} from '@/platform/player/NativePlayerModule';
import type {CDNSession} from './cdn/CDNSession';
import {NetworkConnectionStateListener} from './NetworkConnectionStateListener';
import {ParameterControls} from './ParameterControls';
import {PlayerError} from './PlayerError';
import {PlayerEvent} from './PlayerEvent';

type Notifier = (event: PlayerEvent, payload?: unknown) => void;

/**
 * Takes the place of a missing notifier, so that `notify` needs no check.
 */
const noNotifier: Notifier = () => {};

/** The part of a controller that turns the host's events into player events and hands them on. */
export abstract class EventControls extends ParameterControls {
  playable: Playable | undefined;
  /** The product that entitles the playable. */
  allowingProduct: Product | undefined;
  cdnSession: CDNSession | undefined;
  /** What the host's player plays: its `ready` and `stopped` count for this stream only. */
  url = '';
  /** Of the stop under way. */
  stopReason: PlaybackStopReason | undefined;
  protected readonly networkConnectionStateListener = new NetworkConnectionStateListener();
  private notifier = noNotifier;

  /**
   * A second call replaces the notifier, while the network listener ignores the repetition.
   */
  connect(notifier: Notifier): void {
    this.notifier = notifier;
    this.networkConnectionStateListener.initialize();
  }

  /**
   * Silences the outside notifier only; own listeners, the reporting manager and the CDN session
   * still get what is notified afterwards.
   */
  disconnect(): void {
    this.notifier = noNotifier;
    this.networkConnectionStateListener.uninitialize();
  }

  /** Own listeners first, then the player's, the reporters and the delivery network. */
  override notify(event: PlayerEvent, payload?: unknown): void {
    super.notify(event, payload);
    this.notifier(event, payload);
    // Without a current media nothing is reported, though the CDN session below still gets the
    // event.
    if (this.currentMedia) {
      // This context is gathered after the listeners have run, so it shows the state that they
      // left behind.
      boProxy.reportingManager?.handlePlayerEvent(event, payload, {
        allowingProduct: this.allowingProduct,
        playable: this.playable,
        contentType: this.contentType,
        media: this.currentMedia,
        position: this.getPosition(),
        isRewinding: this.isRewinding(),
        playbackSessionId: this.session?.id,
      });
    }
    this.cdnSession?.handlePlayerEvent(event, payload);
  }

  /**
   * Compares exactly; undefined never matches, since `url` is always a string.
   */
  validateUrl(url: string | undefined): boolean {
    return url === this.url;
  }

  onAudioEnabled(value: NativeEventPayloads['audioEnabled']): void {
    this.notify(PlayerEvent.AudioEnabled, value);
  }

  onBeginOfContent({url}: NativeEventPayloads['beginOfContent']): void {
    this.notify(PlayerEvent.BeginOfContent, {media: this.currentMedia, url});
  }

  onEndOfContent({url}: NativeEventPayloads['endOfContent']): void {
    this.notify(PlayerEvent.EndOfContent, {media: this.currentMedia, url});
  }

  onBuffering(value: NativeEventPayloads['buffering']): void {
    this.notify(PlayerEvent.Buffering, value);
  }

  onBuffered(value: NativeEventPayloads['buffered']): void {
    this.notify(PlayerEvent.Buffered, value);
  }

  onBitrateChanged(value: NativeEventPayloads['bitrateChanged']): void {
    this.notify(PlayerEvent.BitrateChanged, value);
  }

  onReady(record: NativeEventPayloads['ready']): void {
    this.notify(PlayerEvent.Ready, record);
  }

  onStopped(_record: NativeEventPayloads['stopped']): void {
    // The reason is sent first and cleared afterwards, so that a later stop for which none was set
    // does not inherit it.
    this.notify(PlayerEvent.Stopped, {reason: this.stopReason, media: this.currentMedia});
    this.stopReason = undefined;
  }

  onVisualSeekSupported(supported: boolean): void {
    this.notify(PlayerEvent.VisualSeekSupported, supported);
  }

  /** Playback goes on or not as the screens decide. */
  async onError(error: number, message?: string, extra?: unknown): Promise<void> {
    // Taken before the wait below, during which another media may become current; the error
    // belongs to this one.
    const media = this.currentMedia;
    // May wait for the first network reading, so the error event can come later than the callback.
    // When offline, the host's own code gives way to a connection error. A listener that is not
    // initialized answers true, and the code is then mapped as usual.
    const cause = (await this.networkConnectionStateListener.isConnected())
      ? mapNativeError(error, message, extra)
      : offlineError(error, message);
    this.notify(PlayerEvent.Error, PlayerError.from(cause, media));
  }
}

/**
 * The original code survives only as text: type 5 with message 'x' gives "Base error: message=x,
 * type=5".
 */
export const offlineError = (type: unknown, message: string | undefined): Error =>
  new Error(ErrorType.NetworkNoConnection, `Base error: message=${message}, type=${String(type)}`);
