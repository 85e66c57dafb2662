/*
 * Plays whole evenings in front of a simulated player, network and back office, and compares what
 * was started and what plays at the end with what the viewer asked for. Written cases go through
 * live, which runs listed steps on a fake clock and returns the starts. Random evenings go through
 * spend, which draws its steps from seeded dice and returns a log if a rule was broken. Both rely
 * on Evening to collect faults along the way, and an evening with a fault fails even if the right
 * thing plays in the end.
 */
import {afterEach, beforeAll, beforeEach, describe, expect, it, vi} from 'vitest';
import {Evening} from '@/components/player/testing/Evening';
import {MediaType} from '@/foundation/domain/mediaKinds';
import {mw} from '@/mw/mw';
import {TestMedia} from '@/mw/playback/testing/setUpPlayback';
import {dice} from '@/operator/catalogue/dice';
import {PlaybackRestoreEvent, PlaybackRestoreState} from './PlaybackKeeper';

// Short histories of what a viewer, his device, the network and the servers do. When all has settled, what he has asked
// for last plays, where he was. HISTORIES says how many are played, SEED which ones.
const count = Number(process.env['HISTORIES'] ?? 200);
/**
 * Only the front part of each seed: the evenings are called "1-0", "1-1" and so on. To play a
 * failed "1-37" again, keep SEED at 1 and let HISTORIES be at least 38, as the numbers count from
 * 0.
 */
const firstSeed = process.env['SEED'] ?? '1';

// They are loaded when first needed, and no fake clock waits for that.
beforeAll(() =>
  Promise.all([
    import('@/mw/playback/players/VODPlayer'),
    import('@/mw/playback/players/DownloadPlayer'),
    import('@/mw/playback/players/LivePlayer'),
    import('@/mw/playback/players/NPVRPlayer'),
    import('@/mw/playback/players/RollingBufferTSTVPlayer'),
  ]),
);
// Must come before an Evening is made, so that its timers land on the fake clock. Only then do the
// 2400 seconds of one case pass in a moment.
beforeEach(() => void vi.useFakeTimers());
// Runs after failed tests too, so neither the fake clock nor the replaced Math.random reaches the
// next test.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Taken from the constructor, so that an option added to Evening can be used in the cases without
 * being listed here.
 */
type Household = ConstructorParameters<typeof Evening>[1];

/** Runs the steps one after another, a number being seconds that pass; answers all starts. */
async function live(household: Household, steps: (evening: Evening) => (number | (() => unknown))[]) {
  // The same seed for each case makes it run alike each time. The four switches are off unless a
  // case sets them, because its household is spread last; other options, such as retryLimit, are
  // left to Evening when a case does not give them.
  const evening = new Evening(dice(''), {
    renewsLogin: false,
    recovers: false,
    records: false,
    keepsFilm: false,
    ...household,
  });
  // Steps are not awaited, since what they begin may need the fake clock, which moves on only with
  // a number. Two functions in a row therefore happen at the same moment, as when sport is asked
  // for twice while news is still being stopped. An expect within a step throws straight out of
  // this loop and fails the case there.
  for (const step of steps(evening)) {
    if (typeof step === 'number') await evening.pass(step);
    else void step();
  }
  // Read before the evening ends, so that playing is what the last step left behind and not the
  // result of closing down.
  const {starts, playing, faults} = evening;
  evening.end();
  // Comes before the comparison of the starts, so a broken rule is reported by its own text rather
  // than as a wrong list.
  expect(faults).toEqual([]);
  // The last element is what plays at the end, or undefined when nothing does. It is always there,
  // so a list is one longer than the number of starts.
  return [...starts, playing];
}

/**
 * Expected are the starts in order, each with its place in seconds, and then what plays at the
 * end. In the case that runs on into the next programme, morning is opened 20 seconds before its
 * end and starts at 2980, so it lasts 3000. After 45 seconds the stream stands at 3025, which is
 * 25 seconds into noon, and the return starts "noon at 25". In the case of the unsteady network
 * the two waits of 0.9 seconds add up to 1.8, yet nothing starts, because the second signal begins
 * the wait of a second anew.
 */
const cases: [
  name: string,
  expected: (string | undefined)[],
  steps: Parameters<typeof live>[1],
  Household?,
][] = [
  [
    'after two channels that cannot be started tries the second one again',
    ['news at 0', 'sport at 0', 'sport at 0', 'sport'],
    e => [
      () => (e.trouble = 'refusing'),
      () => e.zap(e.news),
      20,
      () => e.zap(e.sport),
      20,
      () => (e.trouble = 'none'),
      11,
    ],
  ],
  [
    'leaves a film alone when only the kind of network changes, though it was interrupted before',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.open(e.film, 600),
      11,
      () => e.hide(),
      10,
      () => e.comeBack(),
      1,
      () => e.togglePause(),
      2400,
      () => e.setOnline(true),
      20,
    ],
  ],
  [
    'starts once on a return while the network is still being looked for',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.open(e.film, 600),
      11,
      () => e.hide(),
      () => e.setOnline(false),
      10,
      () => e.comeBack(),
      4,
      () => e.setOnline(true),
      60,
    ],
  ],
  [
    'does not bring back what the viewer has stopped',
    ['news at 0', undefined],
    e => [
      () => e.zap(e.news),
      9,
      () => e.stop(() => e.queue.stop()),
      9,
      () => e.hide(),
      9,
      () => e.comeBack(),
      9,
      () => e.setOnline(false),
      9,
      () => e.setOnline(true),
      60,
    ],
  ],
  [
    'plays nothing for who leaves while a channel change still waits',
    ['news at 0', 'sport at 0', undefined],
    e => [() => (e.trouble = 'slow'), () => e.zap(e.news), 1, () => e.zap(e.sport), 1, () => e.leave(), 60],
  ],
  [
    'starts a channel once that is asked for twice while the one before it is being stopped',
    ['news at 0', 'sport at 0', 'sport'],
    e => [() => e.zap(e.news), 9, () => e.zap(e.sport), () => e.zap(e.sport), 9],
  ],
  [
    'goes on playing where the film is when the login is renewed',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.open(e.film, 600),
      11,
      () => e.renewLoginAtAnyTime(),
      9,
      () => expect(mw.players.main.getParameters().playRate).toBe(1),
    ],
  ],
  [
    'keeps under an alert also what starts there: a channel silent, a film paused as well',
    ['news at 0', 'film at 600', 'film'],
    e => [
      () => e.toggleCover('alert'),
      () => e.zap(e.news),
      20,
      () => e.open(e.film, 600),
      60,
      () => e.toggleCover('alert'),
      () => e.settle(),
      100,
    ],
  ],
  [
    'is heard again in the page after one that was closed under an alert',
    ['news at 0', 'news at 0', 'news'],
    e => [
      () => e.zap(e.news),
      9,
      () => e.toggleCover('alert'),
      9,
      () => e.reload(),
      0,
      () => e.zap(e.news),
      9,
      () => e.settle(),
      100,
    ],
  ],
  [
    'returns to the programme into which the one asked for has run on',
    ['morning at 2980', 'noon at 25', 'noon'],
    e => [() => e.open(e.morning, -20), 45, () => e.hide(), 10, () => e.comeBack(), 60],
  ],
  [
    'leaves the next viewer no place in the film that was being started',
    ['film at 600', undefined],
    e => [() => e.open(e.film, 600), 0.06, () => e.changeProfile(), 20],
  ],
  [
    'starts nothing in a page that closes',
    ['news at 0', undefined],
    e => [() => e.zap(e.news), 9, () => e.queue.keeper.interrupt(), 60],
  ],
  [
    'waits a second for a network that comes and goes',
    ['news at 0', 'news at 0', 'news'],
    e => [
      () => e.zap(e.news),
      9,
      () => e.setOnline(false),
      60,
      () => e.setOnline(true),
      0.9,
      () => e.setOnline(true),
      0.9,
      () => expect(e.starts).toHaveLength(1),
      60,
    ],
  ],
  [
    'goes on where it was when the lists have been pushed over the picture and back',
    ['morning at 600', 'morning at 612', 'morning'],
    e => [() => e.open(e.morning, 600), 11, () => e.toggleLists(), 60, () => e.toggleLists(), 9],
  ],
  [
    'tries again with each return of the network, also after it has given up',
    ['news at 0', 'news at 0', 'news at 0', 'news at 0', 'news'],
    e => [
      () => (e.trouble = 'refusing'),
      () => e.zap(e.news),
      100,
      () => e.setOnline(false),
      5,
      () => e.setOnline(true),
      100,
      () => e.setOnline(false),
      5,
      () => (e.trouble = 'none'),
      () => e.setOnline(true),
      10,
    ],
    {retryLimit: 1},
  ],
  [
    'tries again what was given up when the lists have been pushed over the picture and back',
    ['news at 0', 'news at 0', 'news at 0', 'news'],
    e => [
      () => (e.trouble = 'refusing'),
      () => e.zap(e.news),
      100,
      () => e.toggleLists(),
      () => (e.trouble = 'none'),
      5,
      () => e.toggleLists(),
      10,
    ],
    {retryLimit: 1},
  ],
  [
    'plays when "Play" was pressed while the return waited for the network',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.open(e.film, 600),
      11,
      () => e.hide(),
      10,
      () => e.setOnline(false),
      () => e.comeBack(),
      5,
      () => e.players.main.changeParameters({playRate: 1}),
      () => e.setOnline(true),
      5,
      () => expect(e.players.main.getParameters().playRate).toBe(1),
    ],
  ],
  [
    'goes on at once with a film on the device, also without network',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.setOnline(false),
      () => e.open(e.film, 600),
      11,
      () => e.hide(),
      10,
      () => e.comeBack(),
      1,
      () => expect(e.playing).toBe('film'),
      () => e.togglePause(),
      1,
      () => expect(e.players.main.getParameters().playRate).toBe(1),
    ],
    {keepsFilm: true},
  ],
  [
    'starts catch-up that was interrupted before it had begun from its beginning',
    ['morning at 0', 'morning at 0', 'morning'],
    e => [
      () => e.open(e.morning, 'bookmark'),
      0.15,
      // So a back office may say that there is no place.
      () => (e.morning.bookmark = -1),
      () => e.hide(),
      9,
      () => e.comeBack(),
      9,
    ],
  ],
  [
    'starts within three seconds though the service for places hangs',
    ['film at 600', 'news at 0', 'film at 612', 'morning at 0', 'morning'],
    e => [
      () => (e.service.mood = 'silent'),
      () => e.open(e.film, 600),
      11,
      () => e.zap(e.news),
      3,
      () => expect(e.playing).toBe('news'),
      () => e.open(e.film, 'bookmark'),
      3,
      () => expect(e.playing).toBe('film'),
      () => e.open(e.morning, 'bookmark'),
      3,
    ],
  ],
  [
    'starts a stream again that broke just as it ran on into the next programme',
    ['morning at 2989', 'morning at 3001', 'morning'],
    e => [() => e.open(e.morning, 2989), 0.4, () => e.setOnline(false), 60, () => e.setOnline(true), 30],
  ],
  [
    'starts a channel again that ends, soon, and one that stands still',
    ['news at 0', 'news at 0', 'news at 0', 'news'],
    e => [
      () => e.zap(e.news),
      9,
      () => e.stopEncoder('endOfContent'),
      6,
      () => expect(e.playing).toBe('news'),
      () => e.stopEncoder('buffering'),
      31,
    ],
  ],
  [
    'does not start a live event again that is over',
    ['match at 0', undefined],
    e => [
      () => e.zap(new TestMedia('match', MediaType.LiveEvent, {url: 'http://live/match.mpd'})),
      9,
      () => e.stopEncoder('endOfContent'),
      60,
    ],
  ],
  [
    'leaves alone what comes over a slow line',
    ['news at 0', 'film at 600', 'film'],
    e => [
      () => e.zap(e.news),
      9,
      () => e.slowDown(600),
      605,
      () => expect(e.playing).toBe('news'),
      () => e.open(e.film, 600),
      9,
      () => e.slowDown(600),
      605,
    ],
  ],
  [
    'starts a film again that stands without a word, in its place, but none that is paused',
    ['film at 600', 'film at 612', 'film'],
    e => [
      () => e.open(e.film, 600),
      12,
      () => e.sendPage(),
      () => e.setPaused(true),
      600,
      () => expect(e.starts).toHaveLength(1),
      () => e.setPaused(false),
      61,
    ],
  ],
  [
    'asks no more for a film that has left the catalogue while it was watched',
    ['film at 600', undefined],
    e => [
      () => e.open(e.film, 600),
      12,
      () => (e.trouble = 'film is gone'),
      () => e.breakStream(),
      31,
      () => (e.trouble = 'none'),
      () => expect(e.queue.keeper.getState()).toBe(PlaybackRestoreState.Finished),
      600,
    ],
  ],
  [
    'does not count the starts that reach nobody while a router starts anew, and is back soon after it',
    ['film at 600', 'film at 621', 'film'],
    e => [() => e.open(e.film, 600), 12, () => e.restartRouter(600), 615],
    {retryLimit: 1},
  ],
  [
    'plays what was asked for just before the viewer left, also when his login is renewed on the return',
    ['sport at 0', 'sport'],
    e => [
      () => (e.trouble = 'slow'),
      () => e.open(e.morning, 'bookmark'),
      3,
      () => void e.stop(() => e.players.main.stop()),
      0.2,
      () => e.zap(e.sport),
      0.6,
      () => e.hide(),
      10,
      () => (e.trouble = 'none'),
      () => e.comeBack(),
      1,
      () => e.renewLoginAtAnyTime(),
      30,
    ],
    {renewsLogin: true},
  ],
  [
    'starts paused after the login has been renewed',
    ['film at 0', 'film at 12', 'film'],
    e => [() => e.open(e.film, 0), 11, () => e.hide(), 60, () => e.comeBack(), 60],
    {renewsLogin: true},
  ],
];

// Only the name goes into the title. Most rows have no household and get an empty one, which
// leaves the defaults of live in force.
it.each(cases)('%s', async (_name, expected, steps, household = {}) => {
  expect(await live(household, steps)).toEqual(expected);
});

describe('a channel that does not start', () => {
  // A limit of 2 counts the retries and not the first start, so news is started three times. The
  // 200 seconds leave room for a fourth start, which must not come.
  it('is tried again as often as the operator allows, and until the viewer asks for something else', async () => {
    const states: string[] = [];
    // The listener is added in the first step because the keeper belongs to the evening that live
    // creates. It hears changes only, so the state before the first failure is not in the list.
    const starts = await live({retryLimit: 2}, e => [
      () => e.queue.keeper.on(PlaybackRestoreEvent.StateChange, state => states.push(state)),
      () => (e.trouble = 'refusing'),
      () => e.zap(e.news),
      200,
      () => (e.trouble = 'none'),
      () => e.zap(e.sport),
      1,
    ]);
    expect(starts).toEqual(['news at 0', 'news at 0', 'news at 0', 'sport at 0', 'sport']);
    // Each retry is a pair of Waiting and Restoring, here two of them. Finished follows when the
    // third start has failed as well, and asking for sport brings the keeper back to Idle.
    expect(states).toEqual(['Waiting', 'Restoring', 'Waiting', 'Restoring', 'Finished', 'Idle']);
  });
});

/**
 * Plays one random evening and returns its seed and events if it went wrong, otherwise undefined.
 * The same seed gives the same evening, so a reported one can be played again.
 */
async function spend(seed: string): Promise<string | undefined> {
  // What the application leaves to chance is the same each time, too.
  vi.spyOn(Math, 'random').mockImplementation(dice(`${seed} random`).next);
  // The evening has dice of its own, apart from those behind Math.random. If the application draws
  // one random number more, the viewer's steps still stay the same.
  const evening = new Evening(dice(seed));
  // Up to 30 steps, ending at the first fault. The later stages are skipped after a fault too, so
  // the log stops close to what caused it.
  for (let step = 0; step < 30 && evening.faults.length === 0; step++) await evening.step();
  if (evening.faults.length === 0) await evening.settle();
  if (evening.faults.length === 0) await evening.sufferOnce();
  if (evening.faults.length === 0) await evening.checkPlaces();
  evening.end();
  // All random evenings share the fake clock of a single test. A timer left over from one would
  // otherwise go off in the middle of the next.
  vi.clearAllTimers();
  return evening.faults.length > 0 ? `${seed}:\n${evening.events.join('\n')}` : undefined;
}

// The limit is an hour in milliseconds, which leaves room for a large HISTORIES.
it(`plays what was asked for last, on ${count} evenings`, {timeout: 3_600_000}, async () => {
  const failed: string[] = [];
  // One evening after another, as they share the clock and the main player. Three failures are
  // enough to stop, so a general breakage does not print hundreds of logs.
  for (let index = 0; index < count && failed.length < 3; index++) {
    const failure = await spend(`${firstSeed}-${index}`);
    if (failure) failed.push(failure);
  }
  // Comparing the text instead of a count puts the seed and events of each failed evening into the
  // test's message.
  expect(failed.join('\n\n')).toBe('');
});
