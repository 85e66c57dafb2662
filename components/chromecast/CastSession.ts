/*
 * Keeps the state of casting as an immutable snapshot that React can subscribe to. Events of the
 * device arrive through the handlers that listen() registers, and calls of the screens through the
 * public methods; both end in update(), which replaces the snapshot and tells the subscribers.
 * Once a session starts, the connection details are fetched first, and then the media set before
 * is cast from the remembered position or, for a channel, from that of the main player. Failures
 * of the module are logged or turned into a state rather than thrown.
 */
import type {ChromecastContextValue} from '@/components/kit/contexts';
import {Log} from '@/foundation/core/log';
import {ChromecastConnectionState, ContentType, isChannel} from '@/foundation/domain';
import {
  ChromecastError,
  ChromecastEvent,
  PlaybackFinishedReason,
  type ChromecastEventPayloads as Payloads,
} from '@/mw/chromecast/ChromecastEvent';
import {ChromecastModule} from '@/mw/chromecast/ChromecastModule';
import {getMediaByChromecastMedia} from '@/mw/chromecast/getMediaByChromecastMedia';
import {mediaToCustomData} from '@/mw/chromecast/mediaToCustomData';
import {developerMode} from '@/mw/developer/DeveloperMode';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import type {CastDevice} from '@/platform/chromecast';
import {deviceEvents} from '@/platform/deviceEvents';

const TAG = 'ChromecastContextProvider';
const {Connected, Connecting, Disconnected, MediaConnected, MediaConnecting} = ChromecastConnectionState;
/**
 * The error of a suspension that does not end the session; any other one resets to Disconnected.
 */
const suspendedInBackground = 1;

/**
 * The part of the context value which the session owns; the provider spreads it into the rest.
 */
type CastState = Pick<
  ChromecastContextValue,
  | 'media'
  | 'event'
  | 'playbackLimitations'
  | 'availableDevices'
  | 'connectionState'
  | 'currentDevice'
  | 'isPaused'
>;
/**
 * Gives each handler the payload type of its own event, and unknown where the event has none
 * listed.
 */
type Handlers = {
  [Event in ChromecastEvent]?: (payload: Event extends keyof Payloads ? Payloads[Event] : unknown) => unknown;
};

/**
 * The keys are spelled out as undefined because update() merges: a key left out would keep its old
 * value.
 */
const nothingCast = {media: undefined, event: undefined, playbackLimitations: undefined};

/** Follows the connection between this sender and a receiver. */
export class CastSession {
  private state: CastState = {
    availableDevices: [],
    connectionState: {current: Disconnected, previous: Disconnected},
    currentDevice: null,
    isPaused: false,
  };
  private readonly subscribers = new Set<() => void>();
  /**
   * Outlives the clearing of `media`, until a connection is made with no media set.
   */
  private recentMedia: MediaObject | undefined;
  /**
   * Where media other than a channel is to start; goes back to 0 after an attempt to cast.
   */
  private positionAfterConnecting = 0;
  private isSuspendedInBackground = false;
  private isListening = false;

  /** `onError` is given the key of a text. */
  constructor(private readonly onError: (key: string) => void) {}

  /**
   * Answers the same object until the next update, as useSyncExternalStore requires; a copy made
   * here would render without end.
   */
  readonly getState = (): CastState => this.state;

  readonly subscribe = (subscriber: () => void) => {
    this.subscribers.add(subscriber);
    return () => void this.subscribers.delete(subscriber);
  };

  /** Answers the way to stop. */
  listen(): () => void {
    this.isListening = true;
    const subscriptions = Object.entries(this.handlers).map(([event, handler]) =>
      deviceEvents.addListener<never>(event, handler),
    );
    void this.refreshDevices();
    return () => {
      // An updateOnConnected() still waiting for the connection details sees this and gives up
      // before it stops the player or casts.
      this.isListening = false;
      for (const subscription of subscriptions) subscription.remove();
    };
  }

  readonly getRecentMedia = () => this.recentMedia;

  readonly setMediaContext = (media: MediaObject | undefined): void => {
    // Setting undefined clears the current media below but leaves the recent one in place.
    this.recentMedia = media ?? this.recentMedia;
    this.update({media});
  };

  readonly castAfterConnecting = (position: number): void => {
    this.positionAfterConnecting = position;
  };

  readonly refreshDevices = async (): Promise<readonly CastDevice[]> => {
    // A failed lookup leaves this empty, so the devices found earlier are dropped too.
    let availableDevices: readonly CastDevice[] = [];
    try {
      availableDevices = await ChromecastModule.getDevices();
    } catch (error) {
      Log.error(TAG, 'Failed getting chromecast devices:', error);
    }
    this.update({availableDevices});
    return availableDevices;
  };

  /**
   * Takes over what the module reports. A failure counts as disconnected and is not passed on; it
   * also clears `media`, so updateOnConnected() then finds nothing to cast.
   */
  async synchronize(failure = 'Failed getting current connection status:'): Promise<void> {
    try {
      const {connectionState, device} = await ChromecastModule.getConnectionDetails();
      Log.info(TAG, `Synchronizing connection state to ${connectionState}`);
      this.enter(connectionState, {currentDevice: device});
    } catch (error) {
      Log.error(TAG, failure, error);
      this.resetOnDisconnected();
    }
  }

  readonly castMedia = async (
    media: MediaObject,
    position: number,
    contentType?: ContentType,
  ): Promise<void> => {
    try {
      await ChromecastModule.castMedia(
        await mediaToCustomData(media, position, contentType, developerMode.isModeOn),
      );
      // The module has taken the request; MediaConnected follows when the receiver reports
      // playback.
      this.enter(MediaConnecting);
    } catch {
      this.resetOnMediaStopped();
    }
  };

  readonly stopCastingMedia = async (): Promise<void> => {
    try {
      await ChromecastModule.stop();
    } catch {
      // There may have been nothing to stop.
    }
    // Runs whether or not stopping succeeded, so the screens are never left showing media as cast.
    this.resetOnMediaStopped();
  };

  private update(change: Partial<CastState>): void {
    this.state = {...this.state, ...change};
    for (const subscriber of this.subscribers) subscriber();
  }

  /**
   * `previous` is read before the update, from the state being left. Entering the same state twice
   * makes both equal: Started followed by Playing gives MediaConnected as current and as previous.
   */
  private enter(current: ChromecastConnectionState, change?: Partial<CastState>): void {
    this.update({...change, connectionState: {current, previous: this.state.connectionState.current}});
  }

  private resetOnMediaStopped(): void {
    Log.info(TAG, 'Clearing state on media playback stopped');
    // The end of the media may be told after that of the session.
    this.enter(this.state.connectionState.current === Disconnected ? Disconnected : Connected, nothingCast);
  }

  private resetOnDisconnected(): void {
    Log.info(TAG, 'Clearing state on disconnected');
    this.enter(Disconnected, {...nothingCast, currentDevice: null});
    void this.refreshDevices();
  }

  private async updateOnConnected(): Promise<void> {
    await this.synchronize('Failed getting current connection status after connecting:');
    // Listening may have ended during the wait.
    if (!this.isListening) return;
    // Read after the wait, since the media may have been changed or cleared meanwhile.
    const {media} = this.state;
    if (!media) {
      this.recentMedia = undefined;
      return;
    }
    try {
      const {main} = mw.players;
      // Read before takeOverChannel() asks the player to stop, as the receiver must be told what
      // was playing.
      const {contentType} = main;
      const position = isChannel(media) ? this.takeOverChannel() : this.positionAfterConnecting;
      await this.castMedia(media, position, contentType ?? undefined);
    } catch (error) {
      Log.error(TAG, 'Failed to cast media despite existing chromecast connection.', error);
    }
    // Reached after a failure as well, so an old position cannot leak into the next connection.
    this.positionAfterConnecting = 0;
  }

  /** Stops the channel here, and answers where the receiver is to go on. */
  private takeOverChannel(): number {
    const {main} = mw.players;
    const {position, beginPosition = 0} = main.getParameters();
    // Counts from the start of the buffer: 130 with a beginning of 100 gives 30, and without a
    // beginning 130. Live content, or a missing or zero position, gives 0.
    const offset = main.contentType !== ContentType.LIVE && position ? position - beginPosition : 0;
    Log.info(TAG, 'updateOnConnected: stop main playback');
    // Not awaited: casting goes on even if the player fails to stop. The offset was taken before.
    main.stop().catch((error: unknown) => Log.error(TAG, 'Failed to stop main playback', error));
    return offset;
  }

  private async followReceiver({chromecastMedia}: Payloads[ChromecastEvent.CurrentMedia]): Promise<void> {
    if (!chromecastMedia) {
      Log.info(TAG, 'On ChromecastEvent: no chromecast media');
      return;
    }
    const {id, type, eventId} = chromecastMedia;
    try {
      // Media already known by its id is not looked up again. If the lookup fails, the state stays
      // as it was.
      if (this.state.media?.id !== id) this.setMediaContext(await getMediaByChromecastMedia(id, type));
      this.enter(MediaConnected);
      if (!eventId || eventId === this.state.event?.id) return;
      const event = await mw.catalog.getEventById(eventId);
      // The receiver may have moved on to other media during the lookup; a late event must not be
      // attached to that.
      if (this.state.media?.id === id) this.update({event});
    } catch (error) {
      Log.error(TAG, `Failed to look up what the receiver plays: ${id}`, error);
    }
  }

  /**
   * Has to stand above `handlers`, whose initializer reads it: fields are set in the order they
   * are written.
   */
  private readonly onConnecting = (): void => {
    Log.info(TAG, 'Connecting to chromecast device');
    this.enter(Connecting, {currentDevice: null});
  };

  private readonly handlers: Handlers = {
    [ChromecastEvent.SessionStarting]: this.onConnecting,
    [ChromecastEvent.SessionResuming]: this.onConnecting,
    [ChromecastEvent.SessionStarted]: details => {
      Log.info(TAG, 'Connected to chromecast device:', details);
      void this.updateOnConnected();
    },
    [ChromecastEvent.SessionResumed]: () => {
      Log.info(TAG, 'onChromecastResumed: connection was suspended:', this.isSuspendedInBackground);
      // After a suspension in the background the media is not cast again, which would restart it.
      // The flag serves one resume; the next one without such a suspension connects in full.
      if (this.isSuspendedInBackground) this.isSuspendedInBackground = false;
      else void this.updateOnConnected();
    },
    [ChromecastEvent.SessionSuspended]: ({error}) => {
      if (error !== suspendedInBackground) return this.resetOnDisconnected();
      Log.info(TAG, 'onChromecastSuspended: app went into the background');
      this.isSuspendedInBackground = true;
    },
    [ChromecastEvent.SessionEnded]: details => {
      Log.info(TAG, 'Disconnected from chromecast device:', details);
      this.resetOnDisconnected();
    },
    [ChromecastEvent.SessionStartFailed]: details => {
      Log.error(TAG, 'Failed connecting to device:', details);
      this.resetOnDisconnected();
    },
    [ChromecastEvent.MediaPlaybackStarted]: () => this.enter(MediaConnected),
    [ChromecastEvent.MediaPlaybackPlaying]: () => this.enter(MediaConnected, {isPaused: false}),
    [ChromecastEvent.MediaPlaybackPaused]: () => this.enter(MediaConnected, {isPaused: true}),
    [ChromecastEvent.MediaPlaybackEnded]: ({endedReason}) => {
      // An interruption means that other media follows, so the connection and media stay and just
      // the event is dropped.
      if (endedReason !== PlaybackFinishedReason.Interrupted) return this.resetOnMediaStopped();
      Log.info(TAG, 'Clearing event on new media playback requested');
      this.update({event: undefined});
    },
    [ChromecastEvent.Error]: ({error}) => {
      Log.error(TAG, 'Chromecast reported error:', error);
      // An error without these nested details falls through to the general text. Either way the
      // connection itself is kept.
      const isTooOld = error?.error?.customData === ChromecastError.ChromecastInterfaceVersionMismatch;
      this.onError(isTooOld ? 'chromecast.errors.senderVersionTooLow' : 'chromecast.errors.unexpectedError');
      this.resetOnMediaStopped();
    },
    [ChromecastEvent.CurrentMedia]: payload => this.followReceiver(payload),
    [ChromecastEvent.PlaybackLimitationsChanged]: ({playbackLimitations}) =>
      this.update({playbackLimitations}),
  };
}
