/*
 * Runs a `PlaybackController` against a fake host and checks what reaches the host, and what
 * listeners hear, when the running stream is changed. The first `beforeEach` starts media "a" and
 * then empties `events`, while `sent` leaves out the record of the start, so expectations see what
 * the test itself has done. The groups cover seeks and skips, parental control, ads, the choice of
 * tracks and trick play. Both tests on tracks exchange `host` for a fresh fake, whose list of
 * calls does not contain the start.
 */
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {awaitImmediate, createPromise} from '@/foundation/core/async';
import {ErrorType} from '@/foundation/core/errors';
import {ContentType, PlaybackStopReason} from '@/foundation/domain';
import type {FakePlayer} from '@/platform/player/testing/fakePlayer';
import type {NativePlayerParameters} from '@/platform/player/NativePlayerModule';
import {fake} from '@/testing/fake';
import {AdBreak} from './ads/AdBreak';
import {AdTimeline} from './ads/AdTimeline';
import type {AdSession} from './ads/AdSession';
import {PlaybackController} from './PlaybackController';
import {PlayerEvent} from './PlayerEvent';
import {PlayerType} from './PlayerType';
import {RewindDirection} from './rewinder/RewindDirection';
import {setUpPlayback, TestMedia} from './testing/setUpPlayback';

let host: FakePlayer;
let controller: PlaybackController;
let events: [PlayerEvent, unknown][];

/** What changed the stream, without what every record carries. */
const sent = (): Partial<NativePlayerParameters>[] => {
  // `convertParameters` puts these three on each change it handles; without them an expectation
  // can be as short as {skip: 10}.
  const common = ['playerType', 'contentType', 'maxVideoHeight'];
  return host.parameters
    .slice(1)
    .map(record => Object.fromEntries(Object.entries(record).filter(([name]) => !common.includes(name))));
};
const eventsOf = (...types: PlayerEvent[]) => events.filter(([type]) => types.includes(type));

beforeEach(async () => {
  const main = {maxForwardSkipOffset: () => undefined};
  ({player: host} = setUpPlayback({players: {main}}));
  controller = new PlaybackController(PlayerType.MAIN, ContentType.VOD);
  events = [];
  controller.connect((event, payload) => events.push([event, payload]));
  await controller.initialize(1, new TestMedia('a'), {});
  events = [];
});

it('accepts no change before the start has succeeded', async () => {
  const idle = new PlaybackController(PlayerType.MAIN, ContentType.VOD);
  // `initialize` was not called, so `initialized` is still false and the change is refused before
  // it gets to the skip queue.
  await expect(idle.changeParameters({position: 1})).rejects.toMatchObject({
    type: ErrorType.PlayerNotStarted,
  });
});

it('puts skips together while one is under way; nothing else waits', async () => {
  const first = createPromise<void>();
  // Holds back the answer to the first skip, so that the other two arrive while it is under way.
  host.answer = ({skip}) => (skip === 10 ? first.promise : undefined);
  const skips = [
    controller.changeParameters({skip: 10}),
    controller.changeParameters({skip: 10}),
    controller.changeParameters({skip: 10, volume: 0.5}),
  ];
  // The volume of the third change goes out at once, apart from its skip.
  await vi.waitFor(() => expect(sent()).toEqual([{skip: 10}, {volume: 0.5}]));
  first.resolve();
  await Promise.all(skips);
  // The two waiting skips of 10 leave as one of 20, after the host has answered the first.
  expect(sent().slice(2)).toEqual([{skip: 20}]);
});

// At the end the held rate becomes 0 and the former one, 1 or 0, is put by. The first move back
// carries it and uses it up, so the second goes without a rate.
it.each([1, 0])('goes on at the rate %i when the viewer moves back from the end', async playRate => {
  await controller.changeParameters({playRate});
  controller.onEndOfContent({url: ''});
  expect(controller.getPlaybackParameters().playRate).toBe(0);
  await controller.changeParameters({position: 5});
  await controller.changeParameters({position: 6});
  expect(sent().slice(1)).toEqual([{position: 5, playRate}, {position: 6}]);
  expect(controller.getPlaybackParameters().playRate).toBe(playRate);
});

it('tells a seek with the position before it', async () => {
  controller.positionChanged({position: 7, beginPosition: 0, endPosition: 100});
  await controller.changeParameters({position: 40});
  // 7 is the position the host last reported; `beforeSetParameters` copies it before the seek is
  // sent.
  expect(eventsOf(PlayerEvent.Seek)).toEqual([[PlayerEvent.Seek, {positionBeforeSeek: 7, position: 40}]]);
});

describe('parental control', () => {
  it('hides picture and sound; what the viewer does to the sound counts afterwards', async () => {
    await controller.setPCBlocked(true);
    // While blocked, muting and unmuting change the held wish and are told, but nothing is sent.
    await controller.setAudioMuted(true);
    await controller.setAudioMuted(false);
    await controller.setPCBlocked(false);
    await controller.setAudioMuted(true);
    // The viewer has muted by now, so blocking sends no `mute`, and the unblocking after it brings
    // no sound back.
    await controller.setPCBlocked(true);
    await controller.setPCBlocked(false);
    expect(sent()).toEqual([
      {hideVideo: true, mute: true},
      {hideVideo: false, mute: false},
      {mute: true},
      {hideVideo: true},
      {hideVideo: false},
    ]);
    expect(eventsOf(PlayerEvent.VideoHidden).map(([, hidden]) => hidden)).toEqual([true, false, true, false]);
    // One for each call of `setAudioMuted`, including the two made while blocked; blocking itself
    // tells none.
    expect(eventsOf(PlayerEvent.AudioMuteChange)).toHaveLength(3);
  });
});

describe('around ads', () => {
  // A `skipDelay` of -1 stands for an ad that must be watched, in which a pause is lifted.
  const creative = {type: 'linear', duration: 20, skipDelay: -1};
  // One ad of 20 seconds at 30: the stream lasts 120 seconds, of which 100 are content for the
  // viewer.
  const adBreak = new AdBreak(30, [{creatives: [creative], impressionURLTemplates: []}]);
  const [ad] = adBreak.ads;
  const isInside = (position: number) => position >= 30 && position <= 50;

  beforeEach(() => {
    controller.adReportingRequired = true;
    vi.spyOn(controller, 'adSession', 'get').mockReturnValue(
      fake<AdSession>({
        sessionId: 's',
        info: {
          initialized: true,
          adBreaks: [adBreak],
          adBreaksRanges: [[30, 50]],
          findAdBreakInPosition: position => (isInside(position) ? adBreak : undefined),
          findAdInPosition: (position, inBreak) => (inBreak && isInside(position) ? ad : undefined),
          findForwardSkippedAd: (from, to) => (from <= 30 && to > 30 ? ad : undefined),
          // Behind the break 20 seconds are taken off, so 60 becomes 40; positions inside it
          // become 30.
          mapToUserPosition: position => (position > 50 ? position - 20 : Math.min(position, 30)),
          // The way back: 70 for the viewer is 90 in the stream, while 30 stays at the start of
          // the ad.
          mapToAbsolutePosition: position => (position > 30 ? position + 20 : position),
        },
      }),
    );
  });

  // From 10, position 60 is 80 in the stream; the ad at 30 lies between, so the seek ends at 30,
  // and a skip of 60 is cut to 30 - 10 = 20. From 80 the ad lies behind, so 70 becomes 90 and is
  // not held up, and moves backwards pass as well.
  it.each([
    [10, {position: 60}, {position: 30}],
    [10, {skip: 60}, {skip: 20}],
    [80, {position: 5}, {position: 5}],
    [80, {position: 70}, {position: 90}],
    [80, {skip: -70}, {skip: -70}],
  ])('at %i the change %o is sent as %o', async (position, change, expected) => {
    controller.positionChanged({position, beginPosition: 0, endPosition: 120});
    await controller.changeParameters(change);
    expect(sent()).toEqual([expected]);
  });

  it('positions and permissions follow the ad; a pause does not hold in it', async () => {
    await controller.changeParameters({playRate: 0});
    // Something covers the picture for a while: the pause is still the viewer's.
    await controller.changeParameters({playRate: 0, ignoreBookmark: true});
    const report = (position: number) =>
      controller.positionChanged({position, beginPosition: 0, endPosition: 120});
    // Nothing is awaited between the reports, so the host's answer to the resume cannot come in
    // between and 32 asks for it again.
    for (const position of [10, 11, 31, 32, 60]) report(position);
    expect(
      events.flatMap(([type, payload]) => (type === PlayerEvent.PositionChanged ? [payload] : [])),
    ).toEqual([
      {position: 10, beginPosition: 0, endPosition: 100, ad: undefined},
      {position: 11, beginPosition: 0, endPosition: 100, ad: undefined},
      {position: 1, beginPosition: 0, endPosition: 20, ad},
      {position: 2, beginPosition: 0, endPosition: 20, ad},
      {position: 40, beginPosition: 0, endPosition: 100, ad: undefined},
    ]);
    const limitations = eventsOf(PlayerEvent.PlaybackLimitationsChanged).map(([, value]) => value);
    // Told at 10 for the first time, at 31 on entering the ad and at 60 on leaving it; 11 and 32
    // change nothing.
    expect(limitations).toHaveLength(3);
    expect(limitations[1]).toEqual({
      allowRestart: false,
      adBreak: {currentAdIndex: 0, numberOfAds: 1},
      adBreaksRanges: [[30, 50]],
    });
    await vi.waitFor(() => expect(sent()).toContainEqual({playRate: 1}));
  });

  it('permissions follow an ad that the host reaches first while the viewer winds', () => {
    const report = (position: number) =>
      controller.positionChanged({position, beginPosition: 0, endPosition: 120});
    report(29);
    vi.spyOn(controller, 'isRewinding').mockReturnValue(true);
    // Trick play keeps this report from being told, but the held position is already 31.
    report(31);
    // The last told position is still 29. Comparing with the held 31 would find the same ad on
    // both sides and the change would go unnoticed.
    controller.onRewindingPositionChanged({position: 31});
    expect(eventsOf(PlayerEvent.PlaybackLimitationsChanged).at(-1)?.[1]).toMatchObject({
      adBreak: {currentAdIndex: 0},
    });
  });

  // In each case the rate is 0 without a viewer's pause: the end clears it, and a change with
  // `ignoreBookmark` does not set it.
  it.each([
    ['at the end', async () => controller.onEndOfContent({url: ''})],
    [
      'at the end, which he has sought while paused',
      async () => {
        await controller.changeParameters({playRate: 0});
        controller.onEndOfContent({url: ''});
      },
    ],
    ['by what covers the picture', () => controller.changeParameters({playRate: 0, ignoreBookmark: true})],
  ])('an ad that stands still %s is not played on', async (_, stand) => {
    await stand();
    const before = sent().length;
    // 50 still counts as inside the ad, so it is the lack of a viewer's pause that keeps a resume
    // from being sent.
    controller.positionChanged({position: 50, beginPosition: 0, endPosition: 50});
    // Gives a resume, were there one, the time to get to the host.
    await awaitImmediate();
    expect(sent()).toHaveLength(before);
  });

  it('the way to the ads after the film leads to their begin, whatever came before', async () => {
    const timeline = new AdTimeline(ContentType.VOD);
    const ads = (duration: number) => [
      {creatives: [{...creative, duration, skipDelay: 5}], impressionURLTemplates: []},
    ];
    timeline.adBreaks = [
      new AdBreak(0, ads(30.3), '-1'),
      new AdBreak(60.1, ads(10.7)),
      new AdBreak(130.2, ads(20), '-2'),
    ];
    vi.spyOn(controller, 'adSession', 'get').mockReturnValue(
      fake<AdSession>({info: Object.assign(timeline, {initialized: true})}),
    );
    // The earlier breaks take 30.3 + 10.7 = 41 seconds, so 130.2 in the stream is about 89.2 for
    // the viewer; `changeParameters` has to turn that back into 130.2.
    await controller.changeParameters({position: controller.getPostrollAdPosition()});
    // Compared loosely, since fractions are taken off and added again with rounding.
    expect(sent().at(-1)?.position).toBeCloseTo(130.2);
  });
});

it('selects tracks once by the profile, and subtitles again by the last choice', async () => {
  const profile = {id: 'p', audioLanguage: 'de', subtitleLanguage: '', ccEnabled: false};
  ({player: host} = setUpPlayback({customer: {currentProfile: profile}}));
  const track = (id: string, language: string, type = 'sub') => ({id, language, type, codec: 'c'});
  const audio = {audioLanguageList: {tracks: [track('1', 'eng'), track('2', 'ger')], currentTrack: 0}};
  // `de` of the profile finds the track marked `ger`. The second, equal report brings no further
  // choice.
  controller.onAudioLanguagesChanged(audio);
  controller.onAudioLanguagesChanged(audio);
  const subtitles = (...tracks: ReturnType<typeof track>[]) =>
    controller.onSubtitlesChanged({subtitleLanguageList: {tracks, currentTrack: 0}});
  subtitles(track('1', 'off'), track('2', 'en', 'cc'));
  subtitles(track('1', 'off'), track('2', 'en', 'cc'));
  await controller.setCurrentSubtitleTrack(PlayerType.MAIN, track('2', 'en', 'cc'));
  // The list has new ids and writes the language as `eng`; language and type of the last choice
  // still lead to track 6, not to 5, whose type is `sub`.
  subtitles(track('1', 'off'), track('5', 'eng'), track('6', 'eng', 'cc'));
  // One call for the sound and three for subtitles: off, the viewer's choice, and that choice
  // found again.
  await vi.waitFor(() => expect(host.calls).toHaveLength(4));
  expect(host.calls.map(({args}) => args)).toEqual([
    ['main', 'ger', 'sub', 'c'],
    ['main', 'off', 'sub'],
    ['main', 'en', 'cc'],
    ['main', 'eng', 'cc'],
  ]);
});

// Each row opens a media after the profile was read again with `change`. The choice holds for its
// media and its profile id. A language altered in the profile since then outranks it, for sound
// and subtitles separately.
it.each([
  {media: 'a', change: {}, sound: 'de', subtitles: 'de'},
  {media: 'b', change: {}, sound: 'en', subtitles: 'off'},
  {media: 'a', change: {id: 'child'}, sound: 'en', subtitles: 'off'},
  {media: 'a', change: {subtitleLanguage: 'en'}, sound: 'de', subtitles: 'en'},
  {media: 'a', change: {audioLanguage: 'off'}, sound: 'off', subtitles: 'de'},
  // The choice itself has switched captions off.
  {media: 'a', hadCaptions: true, change: {}, sound: 'de', subtitles: 'de'},
])('after German was chosen for "a", $media begins in $sound with $subtitles, $change', async example => {
  const profile = {id: 'q', audioLanguage: 'en', subtitleLanguage: '', ccEnabled: false};
  const customer = {currentProfile: {...profile, ccEnabled: example.hadCaptions ?? false}};
  ({player: host} = setUpPlayback({customer}));
  const track = (language: string) => ({id: language, language, type: 'sub', codec: ''});
  // Made on the controller that plays "a" since the `beforeEach`, so the choice is kept for that
  // media.
  await controller.setCurrentSubtitleTrack(PlayerType.MAIN, track('de'));
  await controller.setCurrentAudioLanguageTrack(PlayerType.MAIN, track('de'));
  // The profiles have been read again.
  customer.currentProfile = {...profile, ...example.change};
  // A second controller, because the choice has to outlive the one on which it was made.
  const next = new PlaybackController(PlayerType.MAIN, ContentType.VOD);
  next.setCurrentMedia(new TestMedia(example.media));
  const list = {tracks: ['off', 'en', 'de'].map(track), currentTrack: 0};
  next.onAudioLanguagesChanged({audioLanguageList: list});
  next.onSubtitlesChanged({subtitleLanguageList: list});
  await vi.waitFor(() => expect(host.calls).toHaveLength(4));
  // The first two calls are the viewer's own choices; in the others the second argument is the
  // language.
  const chosen = host.calls.slice(2).map(({operation, args}) => [operation, args[1]]);
  expect(chosen).toEqual([
    ['setCurrentAudioTrack', example.sound],
    ['setCurrentSubtitleTrack', example.subtitles],
  ]);
});

describe('trick play', () => {
  const seeks = () => sent().flatMap(({position}) => (position === undefined ? [] : [position]));

  beforeEach(() => {
    vi.useFakeTimers();
    controller.positionChanged({position: 1000, beginPosition: 0, endPosition: 5000});
    // Vitest runs the returned function after each test, which brings the real clock back.
    return () => vi.useRealTimers();
  });

  it('seeks every second, on a moving timeline, and ends where it has come', async () => {
    await controller.startRewind(RewindDirection.FastForward);
    await vi.advanceTimersByTimeAsync(3000);
    // One seek at the start and one after each second. The gap grows from 10 to 11 as the timeline
    // moves on meanwhile.
    expect(seeks()).toEqual([1010, 1020, 1031, 1042]);
    await controller.changeParameters({playRate: 0});
    // `setParameters` lets the rewinder know before it sends: trick play closes with a seek to
    // 1043, then the pause goes out.
    expect(sent().slice(-2)).toEqual([{position: 1043}, {playRate: 0}]);
    expect(controller.isRewinding()).toBe(false);
    expect(eventsOf(PlayerEvent.RewindStopped)).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(5000);
    expect(seeks()).toHaveLength(5);
  });

  it('steps through its speeds', async () => {
    const {FastForward, FastBackwards} = RewindDirection;
    for (const direction of [
      FastForward,
      FastForward,
      FastForward,
      FastForward,
      FastForward,
      FastBackwards,
    ]) {
      await controller.startRewind(direction);
    }
    const steps = eventsOf(PlayerEvent.Rewinding).map(([, change]) => (change as {delta: number}).delta);
    // The fifth press goes from 300 back to 10, and a change of direction begins at the lowest
    // speed.
    expect(steps).toEqual([10, 30, 60, 300, 10, -10]);
    expect(controller.getRewindDirection()).toBe(FastBackwards);
  });

  it('stops at the edge of the content', async () => {
    controller.positionChanged({position: 15, beginPosition: 0, endPosition: 5000});
    await controller.startRewind(RewindDirection.FastBackwards);
    await vi.advanceTimersByTimeAsync(5000);
    // From 15 the first step leads to 5; the next would be -5 and is held at 0, where winding
    // ends.
    expect(seeks()).toEqual([5, 0]);
    expect(controller.isRewinding()).toBe(false);
  });

  // A seek takes the place of the closing one, so 0 follows 1010 directly. In the last row a
  // listener stops the winding from inside the notification.
  it.each([
    ['a seek, which replaces the last one', () => controller.changeParameters({position: 0}), [1010, 0]],
    ['the end of the stream', async () => controller.onEndOfContent({url: ''}), [1010]],
    [
      'the word of who follows its positions',
      async () => controller.once(PlayerEvent.PositionChanged, () => void controller.stopRewind()),
      [1010, 1020],
    ],
  ])('ends at %s', async (_, interrupt, expected) => {
    await controller.startRewind(RewindDirection.FastForward);
    // Lets the first seek, to 1010, get out before the interruption.
    await vi.advanceTimersByTimeAsync(0);
    await interrupt();
    await vi.advanceTimersByTimeAsync(3000);
    expect(seeks()).toEqual(expected);
    expect(controller.isRewinding()).toBe(false);
  });

  it('starts again after a stop under way', async () => {
    await controller.startRewind(RewindDirection.FastForward);
    // Not awaited, so the new start comes while the stop is still running and must survive it.
    const stop = controller.stopRewind();
    await controller.startRewind(RewindDirection.FastBackwards);
    await stop;
    await vi.advanceTimersByTimeAsync(0);
    expect(controller.getRewindDirection()).toBe(RewindDirection.FastBackwards);
  });

  it('does not start again once playback is being stopped: its seeks would reach the next stream', async () => {
    await controller.startRewind(RewindDirection.FastForward);
    const stop = controller.stop({reason: PlaybackStopReason.UserAction});
    await controller.startRewind(RewindDirection.FastForward);
    await stop;
    await controller.startRewind(RewindDirection.FastForward);
    // Taken after both tries, during the stop and after it, so that three more seconds show
    // whether either has left a timer behind.
    const before = seeks();
    await vi.advanceTimersByTimeAsync(3000);
    expect(seeks()).toEqual(before);
    expect(controller.isRewinding()).toBe(false);
  });
});
