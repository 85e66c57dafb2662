/*
 * Builds the surroundings in which playback code runs in a test. setUpPlayback installs the
 * middleware with a default configuration, puts a fake back office behind the proxy and installs a
 * fake host player; it must run before the code under test uses any of them. The session manager
 * it returns keeps books on the sessions that are opened and ended, and the reported list collects
 * the player events, so a test can check both afterwards.
 */
import {MediaType, PlayableType} from '@/foundation/domain';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import type {BOAdapter} from '@/mw/bo-proxy/bo/BOAdapter';
import {MediaObject} from '@/mw/model/media/MediaObject';
import type {Playable} from '@/mw/model/media/Playable';
import type {Reporter} from '@/mw/reporting/Reporter';
import {CustomerIdentity} from '@/mw/sso/SSOIdentity';
import {FakePlayer} from '@/platform/player/testing/fakePlayer';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {PlaybackSession} from '../sessions/PlaybackSession';
import {PlaybackSessionManager} from '../sessions/PlaybackSessionManager';
import type {PlaybackSessionRequest} from '../sessions/PlaybackSessionRequest';
import type {SessionTerminationReason} from '../sessions/SessionTerminationReason';

/** A media of any kind for tests; with `url` it needs no playback session of the back office. */
export class TestMedia extends MediaObject implements Playable {
  constructor(
    id: string,
    private readonly type = MediaType.Preview,
    private readonly options: {url?: string; hasFallback?: boolean; isPlayable?: boolean} = {},
  ) {
    super(id, id);
  }

  /**
   * These are instance fields, so they are not there yet while the MediaObject constructor runs.
   */
  getType = (): MediaType => this.type;
  /**
   * The media is its own playable; only an explicit false takes it away, a missing option does
   * not.
   */
  getPlayable = (): Playable | undefined => (this.options.isPlayable === false ? undefined : this);
  getAllowingProduct = (): undefined => undefined;
  getUrl = (): string => this.options.url ?? '';
  getId = (): string => this.id;
  getPlayableType = (): PlayableType => PlayableType.Content;
  isAllowed = (): boolean => true;
  hasFallbackPlayback = (): boolean => this.options.hasFallback ?? false;
  getContentManager = (): undefined => undefined;
}

/** Knows which of its sessions are open, as a back office with a limit on streams does. */
export class FakeSessionManager extends PlaybackSessionManager {
  /**
   * A Set keeps the order of insertion, so tests can compare the ids in the order of opening.
   */
  readonly open = new Set<string>();
  readonly ended: [id: string, reason: SessionTerminationReason][] = [];
  created = 0;
  /**
   * The peak of sessions open at one time; above 1, a session was opened before another had ended.
   */
  mostOpen = 0;
  /** Delays or refuses the answers. */
  answer: (media: MediaObject) => unknown = () => undefined;

  async createPlaybackSession({media}: PlaybackSessionRequest): Promise<PlaybackSession> {
    // The counter makes ids unique when the same media is opened again: 'a#1', then 'a#2'.
    const id = `${media.id}#${++this.created}`;
    // Counted before the answer is awaited, so a session that is slow to arrive already takes its
    // place.
    this.open.add(id);
    this.mostOpen = Math.max(this.mostOpen, this.open.size);
    await this.answer(media);
    return new PlaybackSession(id, [{url: `http://cdn/${media.id}.mpd`}]);
  }

  async destroySession(session: PlaybackSession, reason: SessionTerminationReason): Promise<void> {
    // Both records are made before the first await, so a test sees them as soon as the call is
    // made.
    this.open.delete(session.id);
    this.ended.push([session.id, reason]);
    await session.terminate(reason);
  }
}

type MwMembers = Parameters<typeof installMw>[0];

/** The surroundings of a player in a test: the middleware, the back office and the host's player. */
export const setUpPlayback = (
  members: MwMembers = {},
  bo: Parameters<typeof fake<BOAdapter>>[0] = {},
): {player: FakePlayer; sessions: FakeSessionManager; reported: unknown[][]} => {
  // The configuration is merged on its own after the other members; otherwise a test that passes
  // one setting would lose all the defaults. The merge is shallow: a test's youbora replaces the
  // whole object.
  installMw({
    ...members,
    configuration: {
      playbackMaxResolution: 0,
      playback5jInformativeSessionsEnabled: false,
      isOverwriteUserAgentEnabled: false,
      isDownloadEnabled: false,
      GRREnabled: false,
      BPKEnabled: false,
      playbackRewindSkips: [10, 30, 60, 300],
      playbackAdServerURLs: [],
      youbora: {EnabledYoubora: false, CustomDimensions: []},
      ...members.configuration,
    },
  });
  const sessions = new FakeSessionManager();
  const reported: unknown[][] = [];
  const reporters = new Set<Reporter>();
  const reportingManager = {
    handlePlayerEvent: (...event: Parameters<Reporter['handlePlayerEvent']>) => {
      // Recorded before the reporters run, so an event is listed even if one of them throws.
      reported.push(event);
      for (const reporter of reporters) reporter.handlePlayerEvent(...event);
    },
    registerReporter: (reporter: Reporter) => void reporters.add(reporter),
    unregisterReporter: (reporter: Reporter) => void reporters.delete(reporter),
    getReporterCurrentEventIdData: () => ({eventId: 'viewing', eventTimestamp: 1}),
  };
  const sso = {getIdentity: () => new CustomerIdentity('customer')};
  setBoProxy(fake<BOProxy>({playbackSessionManager: sessions, reportingManager, sso, bo}));
  return {player: new FakePlayer().install(), sessions, reported};
};
