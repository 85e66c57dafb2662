/*
 * Drives the browser player through a PlayerTestBench in a real browser, and compares the events
 * it sends with the state of the video element itself. One bench and one element serve nearly the
 * whole run: beforeAll starts a clip to obtain the element, and afterEach stops the player,
 * restores the mocks and empties the events. Tests that look at a whole start empty the events
 * once more just before it. Where the order of answer and event matters, bench.control slows the
 * server's answers to hold the gap open.
 */
import {afterEach, beforeAll, describe, expect, it, vi} from 'vitest';
import {cdp, userEvent} from 'vitest/browser';
import {ContentType} from '@/foundation/domain';
import {ErrorType} from '@/foundation/core/errors';
import type {NativePlayerParameters} from './NativePlayerModule';
import {addTestView, untilMoving, PlayerTestBench} from './testing/playerTestBench';

const film = '/streams/title/movie-001/manifest.mpd';
const live = '/streams/live/station-0001/index.m3u8';
const clip = '/streams/clips/clip-landscape.mp4';
const vod = {contentType: ContentType.VOD};

const bench = new PlayerTestBench('browser-player');
/**
 * Taken once by reference, so tests empty this array by its length and do not replace it.
 */
const {events} = bench;
let video: HTMLVideoElement;

const wait = (time: number) => new Promise(resolve => setTimeout(resolve, time));

beforeAll(async () => {
  addTestView();
  await bench.start(clip, vod);
  const element = document.querySelector('video');
  if (!element) throw new Error('No picture');
  // Kept for all tests, which therefore rely on the player using the same element for each later
  // stream.
  video = element;
});

afterEach(async () => {
  await bench.stop();
  vi.restoreAllMocks();
  // Comes after the stop, so that what the stop itself tells does not reach the next test.
  events.length = 0;
});

/**
 * The order that a start must keep: first these four, then the three of playing.
 */
const opening = ['buffering', 'audioLanguagesChanged', 'subtitlesChanged', 'visualSeekSupported'];
const playing = ['buffered', 'ready', 'positionChanged'];

it('gives the browser no picture for a window of its own, which would show what is locked here', async () => {
  await expect(video.requestPictureInPicture()).rejects.toMatchObject({name: 'InvalidStateError'});
});

describe('a start', () => {
  it.each<[string, string, NativePlayerParameters, string[]]>([
    ['a DASH film', film, vod, ['en', 'de']],
    ['an HLS film', film.replace('manifest.mpd', 'index.m3u8'), vod, ['en', 'de']],
    ['live television', live, {contentType: ContentType.LIVE, position: 0}, ['en', 'de']],
    ['a plain file', clip, vod, []],
  ])('of %s answers first, tells all in order and draws', async (_, path, parameters, languages) => {
    events.length = 0;
    const {streamId} = await bench.start(path, parameters);
    await Promise.resolve();
    // Events carry the streamId, which the caller learns from the answer to start. So even one
    // microtask after that answer none may have come.
    expect(events).toEqual([]);
    await bench.until('positionChanged');
    await bench.until('positionChanged');

    // The quality may rise at any moment, and on a busy machine the picture may stop once it has begun.
    const order = bench.types.filter(type => type !== 'bitrateChanged');
    // Seven types are compared, four and three; what follows them is left open.
    expect(order.slice(0, opening.length + playing.length)).toEqual([...opening, ...playing]);
    // Also shows that no event of the stream before slipped in.
    expect(new Set(events.map(event => event.streamId))).toEqual(new Set([streamId]));
    const url = bench.operator + path;
    expect([bench.last('buffering'), bench.last('buffered'), bench.last('ready')]).toEqual([
      {url},
      {url},
      {url},
    ]);
    const {audioLanguageList} = bench.last('audioLanguagesChanged');
    expect(audioLanguageList.tracks.map(track => track.language)).toEqual(languages);
    await untilMoving(video);
  });

  it('begins a film small and lets it grow with the first picture', async () => {
    events.length = 0;
    await bench.start(film, vod);
    await bench.until('bitrateChanged');
    // The bitrate of the beginning, kept to see it rise and later return.
    const {bitrate} = bench.last('bitrateChanged');
    await vi.waitUntil(() => bench.last('bitrateChanged').bitrate > bitrate);
    await vi.waitUntil(() => video.videoHeight === 720, 10_000);
    // A limit of 360 has to lead back to exactly the bitrate that the film began with.
    await bench.change({maxVideoHeight: 360});
    await vi.waitUntil(() => bench.last('bitrateChanged').bitrate === bitrate);
  });

  it('gets ready paused and hidden, and plays on from where it is told', async () => {
    events.length = 0;
    await bench.start(film, {...vod, playRate: 0, hideVideo: true});
    await bench.until('ready');
    await bench.until('positionChanged', 1500);
    // The boundaries are known although nothing has played yet.
    expect(bench.last('positionChanged')).toEqual({position: 0, beginPosition: 0, endPosition: 5100});
    expect(getComputedStyle(video).visibility).toBe('hidden');
    await bench.change({position: 150});
    await bench.change({playRate: 1, hideVideo: false});
    expect(getComputedStyle(video).visibility).toBe('visible');
    // The seek alone would leave the position at 150; only playing gets it past 150.5.
    await vi.waitUntil(() => (bench.last('positionChanged').position ?? 0) > 150.5);
  });

  it('finds a picture while paused also where one fragment ends a little before the next', async () => {
    events.length = 0;
    await bench.start(film, {...vod, playRate: 0});
    await bench.until('ready');
    await bench.change({position: 600});
    // The change must not answer before the seek is over, hence no waiting here. Rounding allows
    // for the small gap between fragments.
    expect([video.seeking, Math.round(video.currentTime)]).toEqual([false, 600]);
  });

  it('takes another language and place even before its first picture', async () => {
    events.length = 0;
    await bench.start(film, vod);
    await bench.until('audioLanguagesChanged');
    await bench.player.setCurrentAudioTrack('main', 'de', 'main', 'mp4a.40.2');
    await bench.change({position: 1200});
    // Being past 1200.3 shows both that the early seek was kept and that the film moves on from
    // there.
    await vi.waitUntil(() => bench.types.includes('ready') && video.currentTime > 1200.3);
    // The next stream has the language from the start.
    await bench.start(film.replace('manifest.mpd', 'index.m3u8'), vod);
    await bench.until('audioLanguagesChanged');
    // Index 1 is "de" in the list of "en" and "de": the choice has passed from the DASH stream to
    // the HLS one.
    expect(bench.last('audioLanguagesChanged').audioLanguageList.currentTrack).toBe(1);
    // The choice outlives its stream, so it is put back for the tests that follow.
    await bench.player.setCurrentAudioTrack('main', 'en', '', undefined);
  });

  // The expected place is a function because live television moves with the clock. For the film it
  // is 700 - 30 = 670; for live it is 30 seconds of skip and about 5 behind the present. The check
  // allows less than 8 seconds either way.
  it.each<[string, string, NativePlayerParameters, () => number]>([
    ['a film', film, {...vod, position: 700}, () => 670],
    ['live television', live, {contentType: ContentType.LIVE}, () => Date.now() / 1000 - 35],
  ])(
    'skips back in %s from its place before the first picture, too',
    async (_, path, parameters, expected) => {
      events.length = 0;
      // Slows the first media answers, so that the skip arrives before there is a picture.
      await bench.control('answers', {path: '/streams/media/*', times: 2, delay: 1000});
      await bench.start(path, parameters);
      await bench.change({skip: -30});
      await vi.waitUntil(() => bench.types.includes('positionChanged'));
      expect(Math.abs((bench.last('positionChanged').position ?? 0) - expected())).toBeLessThan(8);
    },
  );

  it('takes the place of another: of ten at once only the last one speaks', async () => {
    events.length = 0;
    // Indexes 0 and 9 both give station-0000, which becomes station-0009; 1 to 8 keep their own
    // number. The last start thus has the same address as the first, and only the streamId tells
    // them apart.
    const answers = await Promise.all(
      Array.from({length: 10}, (_, index) =>
        bench.start(`/streams/live/station-000${index % 9}/index.m3u8`.replace('0000', '0009'), {
          contentType: ContentType.LIVE,
        }),
      ),
    );
    await bench.until('ready');
    const ids = answers.map(({streamId}) => streamId);
    // Starts that were overtaken still answer, each with an id of its own.
    expect(new Set(ids).size).toBe(10);
    expect(new Set(events.map(({streamId}) => streamId))).toEqual(new Set([ids.at(-1)]));
  });

  /** A browser that waits for its viewer. */
  const refuse = (isRefused: (element: HTMLMediaElement) => boolean) => {
    // Kept before the spy takes its place on the prototype; permitted calls go on to it with their
    // own element.
    const {play} = HTMLMediaElement.prototype;
    vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(function (this: HTMLMediaElement) {
      return isRefused(this)
        ? Promise.reject(new DOMException('Not yet', 'NotAllowedError'))
        : play.call(this);
    });
  };

  it('plays without sound where the browser refuses it, until a key is pressed that counts as a gesture', async () => {
    // Refuses sound only: the silent attempt is let through.
    refuse(({muted}) => !muted);
    await bench.start(clip, vod);
    await bench.until('ready');
    expect([video.muted, video.paused]).toEqual([true, false]);
    // Asking for sound is not enough while there has been no gesture.
    await bench.change({mute: false});
    // The test's own driver makes a gesture of each key.
    const activation = vi.spyOn(navigator, 'userActivation', 'get');
    // Makes the Shift key look like one that the browser does not count, so the player has to stay
    // muted after it.
    activation.mockReturnValue({isActive: false, hasBeenActive: false});
    await userEvent.keyboard('{Shift}');
    expect(video.muted).toBe(true);
    // With the real value back, the next key counts as a gesture.
    activation.mockRestore();
    await userEvent.keyboard('a');
    expect([video.muted, video.paused]).toEqual([false, false]);
  });

  it.each([
    ['plays at the first touch', {playRate: 1}, false],
    ['stays paused if the viewer has paused it', {playRate: 0}, true],
  ])('%s where the browser refuses even a silent picture', async (_, change, isPaused) => {
    // Read anew at each call of play, so the browser can change its mind in the middle of the
    // test.
    let isRefused = true;
    refuse(() => isRefused);
    await bench.start(clip, vod);
    await bench.until('ready');
    expect(video.paused).toBe(true);
    // The viewer's wish is recorded while nothing can play; the touch below must follow it.
    await bench.change(change);
    isRefused = false;
    // A touch on the picture, which gives no click.
    window.addEventListener('touchend', event => event.preventDefault(), {once: true, passive: false});
    const touchPoints = [{x: 300, y: 300}];
    // Touches sent through the browser's debugging protocol count as the user's own. Events
    // dispatched by a script would not.
    await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
    await cdp().send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints});
    await cdp().send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
    await vi.waitUntil(() => !video.muted);
    // Leaves time for a mistaken play to show itself in the paused case.
    await wait(100);
    expect(video.paused).toBe(isPaused);
    if (isPaused) return;
    // The same touch may press the button, which showed "pause".
    await expect(bench.change({playRate: 0})).rejects.toBeDefined();
    // Or open a dialog over the picture.
    await bench.change({playRate: 0, mute: true});
    // Unlike a pause alone, a pause together with muting is obeyed right after the touch.
    expect(video.paused).toBe(true);
    await bench.change({playRate: 1, mute: false});
    // Half a second later the touch is over: the pause that was refused above is now taken as a
    // wish of its own.
    await wait(500);
    await bench.change({playRate: 0});
    expect(video.paused).toBe(true);
  });

  it('has sound long after a gesture, also where only an element that played in answer to one may play', async () => {
    // Remembers the elements that were played while a keydown was being handled; these alone may
    // have sound later.
    const permitted = new WeakSet<HTMLMediaElement>();
    refuse(element => {
      if (window.event?.type === 'keydown') permitted.add(element);
      return !element.muted && !permitted.has(element);
    });
    // A bench of its own, since the shared element has already been played in earlier tests.
    const other = new PlayerTestBench('browser-player');
    const view = addTestView(2);
    // Has to come before the key: only an element that exists by then can be played within the
    // keydown, and the start follows later.
    await other.player.prepare();
    await userEvent.keyboard('a');
    await other.start(clip, vod, 2);
    await other.until('ready');
    const element = view.box.querySelector('video');
    expect([element?.muted, element?.paused]).toEqual([false, false]);
    // afterEach stops only the shared bench, so this one is stopped here.
    await other.stop();
    view.remove();
  });
});

it('is silent after a stop, which needs neither view nor stream', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  // No view 99 was added and no address is given, yet this must stop the stream.
  await bench.player.setParameters(99, {playerType: 'main'});
  expect(bench.types.at(-1)).toBe('stopped');
  const told = events.length;
  // Gives a timer that was left running the time to tell something.
  await wait(1300);
  expect(events).toHaveLength(told);
  // A readyState of 0 means that the element has let go of its media, not merely paused.
  expect([video.paused, video.readyState]).toEqual([true, 0]);
  // Stopping once more, with nothing playing, must not fail.
  await expect(bench.stop()).resolves.toBeDefined();
});

it('listens to no more after many streams than after a few', async () => {
  // The listeners now on the shared element. The spies keep this list and still pass each call on,
  // so the player works as usual.
  let listeners: {type: string; listener: unknown; signal?: AbortSignal | undefined}[] = [];
  const {addEventListener, removeEventListener} = EventTarget.prototype;
  vi.spyOn(EventTarget.prototype, 'addEventListener').mockImplementation(function (
    this: EventTarget,
    ...parameters
  ) {
    const [type, listener, options] = parameters;
    // The signal is kept because aborting it removes a listener without any call to
    // removeEventListener.
    if (this === video)
      listeners.push({type, listener, signal: typeof options === 'object' ? options.signal : undefined});
    addEventListener.apply(this, parameters);
  });
  vi.spyOn(EventTarget.prototype, 'removeEventListener').mockImplementation(function (
    this: EventTarget,
    ...parameters
  ) {
    const [type, listener] = parameters;
    if (this === video)
      listeners = listeners.filter(known => known.type !== type || known.listener !== listener);
    removeEventListener.apply(this, parameters);
  });
  const playAll = async () => {
    // A DASH film, an HLS stream and a plain file, so that each way of playing attaches and
    // detaches its listeners.
    for (const path of [film, live, clip]) {
      await bench.start(path, vod);
      await bench.until('ready');
      await bench.stop();
    }
    // Listeners whose signal has been aborted are gone and do not count.
    return listeners.filter(({signal}) => !signal?.aborted).map(({type}) => type);
  };
  // Some listeners may stay for good after the first round. The second must add none, so the two
  // lists are compared rather than expected to be empty.
  const once = await playAll();
  expect(await playAll()).toEqual(once);
});

it('answers a seek before it tells that the picture is back', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  // Holds back the media at the new place, so that the answer to the seek and the return of the
  // picture lie apart.
  await bench.control('answers', {path: '/streams/media/*', delay: 600, times: 4});
  events.length = 0;
  await bench.change({position: 3000});
  // Checked as soon as the change answers: the waiting has been told, the picture not yet.
  expect(bench.types).toContain('buffering');
  expect(bench.types).not.toContain('ready');
  await bench.until('positionChanged');
  // Position and bitrate may be told at any time and are left out of the order.
  expect(bench.types.filter(type => type !== 'positionChanged' && type !== 'bitrateChanged')).toEqual([
    'buffering',
    'buffered',
    'ready',
  ]);
  expect(bench.last('positionChanged').position).toBeCloseTo(3000, 0);
});

it('arrives where it was sent, also when the library jumps elsewhere on the way', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  await bench.change({position: 3000});
  // Plays the library's part: when the skip begins its seek to 2970, this sends the element back
  // to 3000, once. The player has to notice and seek again.
  video.addEventListener('seeking', () => (video.currentTime = 3000), {once: true});
  await bench.change({skip: -30});
  expect(video.currentTime).toBeCloseTo(2970, 0);
});

it('keeps seeks inside the boundaries', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  await bench.player.setPlaybackBoundaries('main', 100, 200);
  // Pairs of the place asked for and the place reached: 10 lies before the range and gives 100,
  // 900 lies behind it and gives 200.
  for (const [asked, reached] of [
    [10, 100],
    [900, 200],
  ] as const) {
    await bench.change({position: asked});
    await bench.until('positionChanged');
    expect(bench.last('positionChanged').position).toBeCloseTo(reached, 0);
    // The boundary set by hand also replaces the beginning that the events tell.
    expect(bench.last('positionChanged').beginPosition).toBe(100);
  }
});

it('ends at the end position, and plays on after a seek back', async () => {
  // Starts close to the end of the clip, so that the test need not play it all.
  await bench.start(clip, {...vod, position: 14.2});
  await bench.until('endOfContent');
  expect(bench.types.slice(-2)).toEqual(['positionChanged', 'endOfContent']);
  const {position, endPosition} = bench.last('positionChanged');
  // The last position told is the end exactly, with no remainder of a fraction of a second.
  expect(position).toBe(endPosition);
  await bench.change({position: 2});
  // An ended element is paused; the seek back has to start it again without a new playRate.
  await vi.waitUntil(() => !video.paused && video.currentTime > 2.2);
});

it('changes sound and subtitles, and says so', async () => {
  await bench.start(film, vod);
  await bench.until('ready');
  await bench.player.setCurrentAudioTrack('main', 'de', 'main', 'mp4a.40.2');
  const {audioLanguageList} = bench.last('audioLanguagesChanged');
  // currentTrack is an index into the tracks sent with the same event.
  expect(audioLanguageList.tracks[audioLanguageList.currentTrack]?.language).toBe('de');

  await bench.player.setCurrentSubtitleTrack('main', 'de', 'subtitles');
  // Index 0 stands for no subtitles, as the check after "off" shows, so "de" is at 2 here.
  expect(bench.last('subtitlesChanged').subtitleLanguageList.currentTrack).toBe(2);
  await bench.change({position: 12});
  // Reads the browser's own text tracks, since the event alone would not prove that anything is
  // drawn.
  const shownTexts = () =>
    [...video.textTracks]
      .filter(({mode}) => mode === 'showing')
      .flatMap(({activeCues}) => [...(activeCues ?? [])].map(cue => (cue instanceof VTTCue ? cue.text : '')));
  await vi.waitUntil(() => shownTexts().some(text => text.includes('Das Wasser steigt wieder')));

  await bench.player.setCurrentSubtitleTrack('main', 'off', '');
  expect(bench.last('subtitlesChanged').subtitleLanguageList.currentTrack).toBe(0);
  // Cues already on the screen have to go as well, not just those to come.
  await vi.waitUntil(() => shownTexts().length === 0, 2000);
  // The film has no French sound: the choice is rejected with an error code instead of being
  // passed over in silence.
  await expect(bench.player.setCurrentAudioTrack('main', 'fr', '', undefined)).rejects.toMatchObject({
    userInfo: {errorCode: ErrorType.InvalidParameter},
  });
});

it('finds the preview picture of a position', async () => {
  await bench.start(film, vod);
  // The picture is a tile of 320 by 180 within a larger sheet. Its corner at 640 and 360 is two
  // tiles across and two down: third column, third row.
  expect(await bench.player.updateThumbnail('main', 125)).toEqual({
    url: expect.stringContaining('/sheet-0.svg'),
    x: 640,
    y: 360,
    width: 320,
    height: 180,
  });
  await bench.start(live, {contentType: ContentType.LIVE});
  // A stream without previews answers undefined and does not fail.
  expect(await bench.player.updateThumbnail('main', 125)).toBeUndefined();
});

it('sends the headers of a stream with its manifests alone', async () => {
  await bench.start(live, {
    contentType: ContentType.LIVE,
    requestHeaders: {'X-Client-Params': 'who', 'User-Agent': 'me'},
  });
  await bench.until('ready');
  // The server's own record of requests shows what really went out, whatever the player believes
  // it sent.
  const answer = await fetch(`${bench.operator}/control/requests?path=/streams/`);
  const requests: {address: string; headers: Record<string, string>}[] = await answer.json();
  const withHeader = requests.filter(({headers}) => headers['x-client-params'] === 'who');
  // More than one, so the header goes along with later manifests too, not just with the first.
  expect(withHeader.length).toBeGreaterThan(1);
  // No request for anything but a manifest may carry it.
  expect(withHeader.filter(({address}) => !address.includes('.m3u8'))).toEqual([]);
});

describe('an alert sound', () => {
  /** A tenth of a second of silence. */
  const inline = () => {
    // 44 bytes of WAV header, then 800 samples of one byte each: at 8000 a second that is the
    // tenth of a second.
    const wave = new DataView(new ArrayBuffer(44 + 800));
    const text = (place: number, word: string) =>
      [...word].forEach((letter, index) => wave.setUint8(place + index, letter.charCodeAt(0)));
    text(0, 'RIFF');
    // This size leaves out the first 8 bytes of the file, hence 36 and not 44. The numbers are
    // little-endian, which the last argument asks for.
    wave.setUint32(4, 36 + 800, true);
    text(8, 'WAVEfmt ');
    wave.setUint32(16, 16, true);
    wave.setUint16(20, 1, true);
    wave.setUint16(22, 1, true);
    wave.setUint32(24, 8000, true);
    // Bytes per second: 8000 samples, one channel, one byte each.
    wave.setUint32(28, 8000, true);
    wave.setUint16(32, 1, true);
    wave.setUint16(34, 8, true);
    text(36, 'data');
    wave.setUint32(40, 800, true);
    // Samples of 8 bits are unsigned, so silence is the middle value 128 and not 0.
    new Uint8Array(wave.buffer).fill(128, 44);
    return `data:audio/mpeg;base64,${btoa(String.fromCharCode(...new Uint8Array(wave.buffer)))}`;
  };

  // The clip starts at 14.5 to be near its end, and the inline sound is short anyway.
  it.each([
    ['packaged with the application', () => 'file://clip-landscape.mp4', {position: 14.5}],
    ['from the configuration', inline, {}],
  ])('%s plays beside the picture to its end', async (_, getUrl, parameters) => {
    // Relative addresses now resolve below /operator/streams/, where the clip lies, as if it were
    // packaged there.
    const base = document.createElement('base');
    base.href = '/operator/streams/';
    document.head.append(base);
    const url = getUrl();
    try {
      await bench.start(film, vod);
      // A second player type in another view, started while the film goes on.
      await bench.player.setParameters(11, {
        ...parameters,
        playerType: 'audio',
        contentType: ContentType.AUDIO,
        url,
      });
      await bench.until('endOfContent');
      // The film shares this list of events, so the type of player is checked along with the
      // address.
      expect(events.findLast(({eventType}) => eventType === 'endOfContent')).toMatchObject({
        playerType: 'audio',
        endOfContent: {url},
      });
      // The alert must not have paused the film beside it.
      expect(video.paused).toBe(false);
    } finally {
      // Runs also after a failure: a base left behind would bend the relative addresses of later
      // tests.
      base.remove();
      // A call without an address stops the audio player, as it does for the main one.
      await bench.player.setParameters(11, {playerType: 'audio'});
    }
  });
});
