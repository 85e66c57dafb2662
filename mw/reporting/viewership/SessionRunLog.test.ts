/*
 * Feeds scripted player events into a `SessionRunLog` under a fake clock and compares the items it
 * has written. `run` sets the clock and the player's position for each step before it hands the
 * event over, and leaves the log in a shared variable, so a test can go on asking or changing it
 * afterwards. `story` boils the items down to one string each, which the table of cases compares
 * as a whole list. The second group looks at what those strings leave out: times, ids, buffering
 * and errors.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {ContentType, MediaType} from '@/foundation/domain';
import {EventObject} from '@/mw/model/media/EventObject';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {installMw} from '@/testing/installMw';
import type {PlayerEventContext} from '../Reporter';
import {SessionRunLog} from './SessionRunLog';
import {ViewershipError} from './ViewershipError';
import {AssetType, EventType} from './vocabulary';

/**
 * `Error` gets another name, as it would otherwise hide the global `Error` in this module.
 */
const {
  Buffering,
  EndOfContent,
  Error: PlaybackError,
  Initialize,
  MediaUpdate,
  ParametersChanged,
  PlaybackLimitationsChanged,
  PositionChanged,
  Ready,
  Rewinding,
  RewindStopped,
  StopRequested,
} = PlayerEvent;

/**
 * A fixed moment in UTC keeps the expected times the same wherever and whenever the tests run.
 */
const begin = Date.UTC(2030, 0, 1, 20);
/**
 * Fractions work too: `at(4.5)` is four and a half seconds after the beginning.
 */
const at = (second: number) => new Date(begin + second * 1000).toISOString();

/** Seconds from the beginning, position of the player, event, its payload, what differs in the context. */
type Step = [number, number | undefined, PlayerEvent, object?, Partial<PlayerEventContext>?];

const media = new TestMedia('film', MediaType.Title);
/**
 * `run` assigns it anew, so it holds the log of the latest run.
 */
let log: SessionRunLog;
/**
 * The log reads it during `run`, so a test has to set it before; `beforeEach` clears it again.
 */
let adSessionId: string | undefined;

const run = (
  steps: Step[],
  {
    assetType = AssetType.VOD,
    contentType = ContentType.VOD,
    epgEvent = undefined as EventObject | undefined,
  } = {},
) => {
  // Lives outside the loop so that the closure below sees the position of the step in hand.
  let position: number | undefined;
  // Without `items` in the options `joinPlayback` returns at once, so the log starts from nothing.
  log = new SessionRunLog({
    assetType,
    currentEpgEvent: epgEvent,
    // It tells no play rate, so `findMode` falls back on the mode that the last change of play
    // rate left behind.
    getPlaybackParameters: () => ({position, adSessionId}),
  });
  for (const [second, playerPosition, event, eventParams, context] of steps) {
    // Clock and position must be in place before the event, because the log reads both while it
    // handles it.
    vi.setSystemTime(begin + second * 1000);
    position = playerPosition;
    // The step's own context is spread last and wins: `{position: 31}` with a player at 1 stands
    // for 30 seconds of ads, so a skip to 70 is expected at 40.
    const additionalParams = {contentType, media, position: position ?? 0, isRewinding: false, ...context};
    log.handleEvent({event, eventParams, additionalParams});
  }
  return log.getItems();
};

/** Mode, first and last index, speed and why it ended: what tells the story. */
const story = (steps: Step[], options?: Parameters<typeof run>[1]) =>
  run(steps, options).map(({playbackMode, startIndex, stopIndex, speed, stopReason}) =>
    [playbackMode, startIndex, stopIndex, speed, stopReason].join(' '),
  );

/**
 * The play rate is what opens the first item; positions alone write nothing down.
 */
const play: Step = [0, 0, ParametersChanged, {playRate: 1}];
/**
 * Second and position are the same number, as in undisturbed play from the beginning. Steps of
 * less than 5 seconds count as progress, so `playedTo(4, 8)` reaches 8, while `playedTo(4, 9)`
 * stays at 4.
 */
const playedTo = (...positions: number[]): Step[] =>
  positions.map(position => [position, position, PositionChanged, {position, beginPosition: 0}]);

beforeEach(() => {
  // Stall and loading times are differences between clock readings, so the clock must stand still
  // between steps.
  vi.useFakeTimers({now: begin});
  // The catalog knows no channel and no programme; tests that need a programme hand it in as
  // `epgEvent`.
  installMw({catalog: {getChannelById: () => undefined, getEpgCacheEventById: () => null}});
  adSessionId = undefined;
});

describe('the run log tells of', () => {
  // Buffering begins at 4, where play has got to, and nothing ends it yet. Each case adds its own
  // ending: `Ready` writes the freeze and a new play, an error writes the freeze alone, and a
  // position of 7 is 3 seconds further, which is too far for a stall.
  const stall: Step[] = [play, ...playedTo(1, 2, 3, 4), [5, 4, Buffering, {url: 'a'}]];
  // Ends in the middle of fast forward. The position of 32 does not move the item's `stopIndex`;
  // that waits for the next change of speed, the end of winding or a stop.
  const fastForward: Step[] = [
    play,
    ...playedTo(1, 2),
    [3, 2, Rewinding, {delta: 30}],
    [4, 32, PositionChanged, {position: 32, beginPosition: 0}, {isRewinding: true}],
  ];
  // The limitations only announce the break. The first position with an ad ends the film's item at
  // 2 and opens one for the ad, which then counts from 0.
  const adBreak: Step[] = [
    play,
    ...playedTo(1, 2),
    [3, 0, PlaybackLimitationsChanged, {adBreak: {currentAdIndex: 0}}],
    [3, 0, PositionChanged, {position: 0, ad: {id: 'ad1', sequence: '1'}}],
    [4, 1, PositionChanged, {position: 1, ad: {id: 'ad1', sequence: '1'}}],
  ];

  // Each case is a full run with a fresh log. An item starts out with `end_of_session` as its
  // reason and keeps it until something else ends it, which is why open items show it too. The
  // same goes for an ad that another ad follows: leaving an ad for the next does not rewrite the
  // first one's reason, so only the return to the film gives `asset_change`.
  it.each<{name: string; steps: Step[]; items: string[]}>([
    {
      name: 'play, pause and play',
      steps: [
        play,
        ...playedTo(1, 2),
        [3, 3, ParametersChanged, {playRate: 0}],
        [9, 3, ParametersChanged, {playRate: 1}],
        [9, 3, ParametersChanged, {playRate: 2}],
        [10, 4, PositionChanged, {position: 4, beginPosition: 0}],
        [11, 4, StopRequested, {}],
      ],
      items: ['play 0 3 1 pause', 'pause 3 3 0 play', 'play 3 4 1 end_of_session'],
    },
    {
      name: 'a start before the player knows its position',
      steps: [
        [0, undefined, Initialize, {position: 95.4}],
        [1, undefined, ParametersChanged, {playRate: 1}],
      ],
      items: ['play 95 95 1 end_of_session'],
    },
    {
      name: 'a skip forwards in play, behind 30 seconds of ads',
      steps: [play, ...playedTo(1), [2, 1, ParametersChanged, {position: 70}, {position: 31}]],
      items: ['play 0 1 1 skip_fwd', 'skip_fwd 1 40 0 play', 'play 40 40 1 end_of_session'],
    },
    {
      name: 'a skip back while paused',
      steps: [
        play,
        ...playedTo(4, 8),
        [9, 8, ParametersChanged, {playRate: 0}],
        [9, 8, ParametersChanged, {position: 3}, {position: 8}],
      ],
      items: [
        'play 0 8 1 pause',
        'pause 8 8 0 skip_back',
        'skip_back 8 3 0 pause',
        'pause 3 3 0 end_of_session',
      ],
    },
    {
      name: 'no skip to the very beginning',
      steps: [play, ...playedTo(4), [5, 4, ParametersChanged, {position: 0}]],
      items: ['play 0 4 1 end_of_session'],
    },
    {
      name: 'progress, but no jumps',
      steps: [play, ...playedTo(4, 9, 3)],
      items: ['play 0 4 1 end_of_session'],
    },
    {
      name: 'a stall that ends in play',
      steps: [...stall, [8, 4, Ready, {url: 'a'}]],
      items: ['play 0 4 1 freeze', 'freeze 4 4 0 play', 'play 4 4 1 end_of_session'],
    },
    {
      name: 'a stall right after the first picture',
      steps: [play, [0, 0, Buffering], [1, 0, Ready], ...playedTo(1), [2, 1, Buffering], [6, 1, Ready]],
      items: ['play 0 1 1 freeze', 'freeze 1 1 0 play', 'play 1 1 1 end_of_session'],
    },
    {
      name: 'a stall that ends in a stop',
      steps: [...stall, [8, 4, PlaybackError, {}]],
      items: ['play 0 4 1 freeze', 'freeze 4 4 0 end_of_session'],
    },
    {
      name: 'no stall when play went on for 3 seconds',
      steps: [...stall, ...playedTo(7), [8, 7, Ready, {url: 'a'}]],
      items: ['play 0 7 1 end_of_session'],
    },
    {
      name: 'no stall when the first picture had to be awaited',
      steps: [play, [0, 0, Buffering], [1, 0, Ready], ...playedTo(1, 2), [3, 2, StopRequested, {}]],
      items: ['play 0 2 1 end_of_session'],
    },
    {
      name: 'no stall when a skip had to be awaited',
      steps: [...stall, [5, 4, ParametersChanged, {skip: 10}], [8, 4, Ready], [9, 4, StopRequested, {}]],
      items: ['play 0 4 1 end_of_session'],
    },
    {
      name: 'no stall when the picture came in a pause',
      steps: [
        ...stall,
        [6, 4, ParametersChanged, {playRate: 0}],
        [7, 4, Ready],
        [9, 4, ParametersChanged, {playRate: 1}],
        [10, 5, PositionChanged, {position: 5, beginPosition: 0}],
        [11, 5, StopRequested, {}],
      ],
      items: ['play 0 4 1 pause', 'pause 4 4 0 play', 'play 4 5 1 end_of_session'],
    },
    {
      name: 'fast forward, with the play that follows',
      steps: [
        ...fastForward,
        [5, 62, Rewinding, {delta: 60}, {isRewinding: true}],
        [6, 122, RewindStopped],
        [6, 122, ParametersChanged, {playRate: 1}],
      ],
      items: [
        'play 0 2 1 fast_forward',
        'fast_forward 2 62 30 fast_forward',
        'fast_forward 62 122 60 play',
        'play 122 122 1 end_of_session',
      ],
    },
    {
      name: 'a rewind to the very beginning, whose change of parameters says nothing new',
      steps: [
        play,
        ...playedTo(4),
        [5, 4, Rewinding, {delta: -30}],
        [6, 0, RewindStopped],
        [6, 0, ParametersChanged, {playRate: 1}],
        [7, 1, PositionChanged, {position: 1, beginPosition: 0}],
      ],
      items: ['play 0 4 1 rewind', 'rewind 4 0 -30 play', 'play 0 1 1 end_of_session'],
    },
    {
      name: 'a stop during fast forward',
      steps: [...fastForward, [5, 62, EndOfContent, {}]],
      items: ['play 0 2 1 fast_forward', 'fast_forward 2 62 30 end_of_session'],
    },
    {
      name: 'an ad and the return to the film',
      steps: [
        ...adBreak,
        [5, 0, PositionChanged, {position: 0, ad: {id: 'ad2'}}],
        [9, 2, PlaybackLimitationsChanged, {}],
        [10, 3, PositionChanged, {position: 3, beginPosition: 0}],
      ],
      items: [
        'play 0 2 1 asset_change',
        'play 0 1 1 end_of_session',
        'play 0 0 1 asset_change',
        'play 2 3 1 end_of_session',
      ],
    },
    {
      name: 'nothing that the viewer tries during an ad',
      steps: [...adBreak, [5, 1, Rewinding, {delta: 30}], [5, 1, ParametersChanged, {playRate: 0}]],
      items: ['play 0 2 1 asset_change', 'play 0 1 1 end_of_session'],
    },
    {
      name: 'the first item after a change of programme',
      steps: [[0, 7, MediaUpdate, {}], ...playedTo(8, 9)],
      items: ['play 8 9 1 end_of_session'],
    },
    {name: 'nothing before anything plays', steps: playedTo(1, 2), items: []},
  ])('$name', ({steps, items}) => expect(story(steps)).toEqual(items));

  // The programme began 600 seconds before the clock's beginning, so the start is expected at 600
  // although the player still says 0. Once it tells positions since the epoch, `now + 2` becomes
  // 602 and `now - 58` becomes 542.
  it('live television by the seconds since the programme began', () => {
    const epgEvent = new EventObject(
      'e',
      '',
      undefined,
      new Date(begin - 600_000),
      new Date(begin + 1_000_000),
    );
    // The event has to go with the live types, as it supplies the start from which the seconds are
    // counted.
    const live = {assetType: AssetType.LIVE, contentType: ContentType.LIVE, epgEvent};
    // Live positions are seconds since the epoch, hence the division.
    const now = begin / 1000;
    const steps: Step[] = [
      [0, 0, ParametersChanged, {playRate: 1}],
      [2, now + 2, PositionChanged, {position: now + 2, beginPosition: now - 400}],
      [3, now + 2, Rewinding, {delta: -10}],
      [9, now - 58, RewindStopped],
    ];
    // No change of play rate follows the rewind: for live content `RewindStopped` itself opens the
    // play at 542.
    expect(story(steps, live)).toEqual([
      'play 600 602 1 rewind',
      'rewind 602 542 -10 play',
      'play 542 542 1 end_of_session',
    ]);
  });

  // The announced end is 2 seconds after the start, yet play goes on to 4. The log keeps the 4 and
  // cuts it to 2 only in what `getItems` returns.
  it('a live programme as far as it goes, which may be longer than announced', () => {
    const epgEvent = new EventObject('e', '', undefined, new Date(begin), new Date(begin + 2000));
    const live = {assetType: AssetType.LIVE, contentType: ContentType.LIVE, epgEvent};
    const now = begin / 1000;
    const positions = [1, 2, 3, 4].map((second): Step => [second, now + second, PositionChanged, {}]);
    const steps: Step[] = [[0, now, ParametersChanged, {playRate: 1}], ...positions];
    expect(story(steps, live)).toEqual(['play 0 2 1 end_of_session']);
    // The log shares this event object, so the later end shows at once and the 4 seconds that were
    // kept come to light.
    epgEvent.end = new Date(begin + 60_000);
    expect(log.getItems()).toMatchObject([{startIndex: 0, stopIndex: 4}]);
  });

  // During the pause the buffer moves on past the paused position. The change of play rate at 91
  // therefore ends the pause but opens nothing; the position of 53 then closes the pause there and
  // starts the play.
  it('play at the end of the time-shift buffer from the next position on', () => {
    // Equal position and beginning of the buffer are the sign that playback has reached its oldest
    // moment.
    const edge = {position: 50, beginPosition: 50};
    const steps: Step[] = [
      play,
      ...playedTo(4),
      [5, 4, ParametersChanged, {playRate: 0}],
      [90, 50, PositionChanged, edge],
      [91, 50, ParametersChanged, {playRate: 1}],
      [92, 53, PositionChanged, {position: 53, beginPosition: 52, playRate: 1}],
    ];
    expect(story(steps, {contentType: ContentType.NPLTV})).toEqual([
      'play 0 4 1 pause',
      'pause 4 53 0 play',
      'play 53 53 1 end_of_session',
    ]);
  });
});

describe('the items of the run log', () => {
  // Buffering starts at 0, before there is an item, and the picture comes at 1.237, which rounds
  // to 1.24. The second `Ready` has nothing to measure and must not replace that value.
  it('carry the time that the first picture took', () => {
    const items = run([
      [0, 0, Buffering],
      [1, 0, ParametersChanged, {playRate: 1}],
      [1.237, 0, Ready],
      [3, 0, Ready],
    ]);
    // Compared in full with `toEqual`, so this also pins down what a new item holds when nothing
    // else has happened to it.
    expect(items).toEqual([
      {
        assetId: 'film',
        assetPlayed: 'main',
        playbackMode: 'play',
        startIndex: 0,
        stopIndex: 0,
        speed: 1,
        stopReason: 'end_of_session',
        startTime: at(1),
        endTime: at(1),
        bufferingTime: 1.24,
      },
    ]);
  });

  // The film begins to load at 4 while the ad is still current, and is ready at 6.5. The return is
  // told at 7; less the 2.5 seconds of loading this gives 4.5 for the end of the ad and the start
  // of the film.
  it('date the return from an ad back by the time that the film took to load', () => {
    adSessionId = 'session';
    const ad = {ad: {id: 'ad1', sequence: '1'}};
    const items = run([
      play,
      ...playedTo(1),
      [2, 0, PlaybackLimitationsChanged, {adBreak: {}}],
      [2, 0, PositionChanged, {position: 0, ...ad}],
      [4, 2, PositionChanged, {position: 2, ...ad}],
      [4, 2, Buffering],
      [6.5, 2, Ready],
      [7, 1, PlaybackLimitationsChanged, {}],
    ]);
    // The first item is the film before the ad, which is of no interest here.
    expect(items.slice(1)).toMatchObject([
      {
        assetId: 'ad1',
        assetPlayed: 'ad',
        adSessionId: 'session',
        vastAdIndex: '1',
        stopReason: 'asset_change',
        endTime: at(4.5),
      },
      {assetId: 'film', assetPlayed: 'main', startIndex: 1, bufferingTime: 2.5, startTime: at(4.5)},
    ]);
  });

  // The play ends when buffering began, at 5, not when the stall is written down at 8.
  it('tell when a stall began and ended', () => {
    const [played, freeze] = run([play, ...playedTo(4), [5, 4, Buffering], [8, 4, Ready]]);
    expect(played?.endTime).toBe(at(5));
    expect(freeze).toMatchObject({startTime: at(5), endTime: at(8)});
  });

  it('end with the reason and the error of the whole viewing', () => {
    // Both rounds pass the same error code, but it may be kept only for an error during playback.
    for (const [eventType, errorCode] of [
      [EventType.BackFromBackground, undefined],
      [EventType.ErrorDuringPlayback, ViewershipError.HttpTimeout],
    ] as const) {
      run([play]);
      // Later than any event of the run, so `endTime` shows that the call itself sets it.
      vi.setSystemTime(begin + 9000);
      log.updateLastSessionRunLogItemStopReason(eventType, ViewershipError.HttpTimeout);
      expect(log.currentItem).toMatchObject({stopReason: eventType, endTime: at(9)});
      expect(log.currentItem?.errorCode).toBe(errorCode);
    }
  });

  // The item was 0 to 3. As 100 lies outside it, the whole item moves and keeps its length of 3
  // seconds.
  it('move with the true beginning', () => {
    run([play, ...playedTo(3)]);
    log.updateFirstSessionRunLogItemStartIndex(100);
    expect(log.getItems()).toMatchObject([{startIndex: 100, stopIndex: 103}]);
  });

  it('need a media', () => {
    // Replaces the real output as well as recording the call.
    const error = vi.spyOn(Log, 'error').mockReturnValue();
    // This would open a play if the media had an id; the event is dropped and named in the message
    // instead.
    expect(run([[0, 0, ParametersChanged, {playRate: 1}, {media: new TestMedia('')}]])).toEqual([]);
    expect(error).toHaveBeenCalledWith('SessionRunLog', expect.stringContaining(ParametersChanged));
  });
});
