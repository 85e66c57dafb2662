import {afterEach, beforeAll, expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {addTestView, untilMoving, PlayerTestBench} from './testing/playerTestBench';

const bench = new PlayerTestBench('live-window');
const live = '/streams/live/station-0001/index.m3u8';
const now = () => Date.now() / 1000;
const {now: clock} = Date;

/** The clocks of operator and player, and with them every live stream, go ahead by so many seconds. */
const passTime = async (seconds: number) => {
  await bench.control('settings', {clockOffset: seconds * 1000}, 'PATCH');
  Date.now = () => clock() + seconds * 1000;
};

beforeAll(() => void addTestView());
afterEach(async () => {
  await bench.stop();
  await passTime(0);
  bench.events.length = 0;
});

it('is paused, wound back and returned to live by the clock of the day', async () => {
  await bench.start(live, {contentType: ContentType.LIVE});
  await bench.until('positionChanged');
  const {position = 0, beginPosition = 0, endPosition = 0} = bench.last('positionChanged');
  expect(endPosition - position).toBeLessThan(5);
  expect(endPosition - beginPosition).toBeGreaterThan(400);
  expect(Math.abs(now() - endPosition)).toBeLessThan(12);

  await bench.change({contentType: ContentType.NPLTV, playRate: 0});
  await bench.until('positionChanged');
  const paused = bench.last('positionChanged');
  await bench.until('positionChanged');
  expect(bench.last('positionChanged').position).toBe(paused.position);
  await vi.waitUntil(
    () => (bench.last('positionChanged').beginPosition ?? 0) > (paused.beginPosition ?? 0),
    5000,
  );

  await bench.change({contentType: ContentType.NPLTV, skip: -30});
  await bench.until('positionChanged');
  expect(bench.last('positionChanged').position).toBeCloseTo((paused.position ?? 0) - 30, 0);
  await bench.change({contentType: ContentType.LIVE, position: now(), playRate: 1});
  await bench.until('positionChanged');
  const {position: back = 0, endPosition: edge = 0} = bench.last('positionChanged');
  expect(edge - back).toBeLessThan(5);
});

it('starts from an earlier time, and tells last that the picture runs, however late its view comes', async () => {
  const position = now() - 200;
  await bench.start(live, {contentType: ContentType.NPLTV, position});
  await bench.until('positionChanged');
  expect(bench.last('positionChanged').position).toBeCloseTo(position, 0);

  setTimeout(() => addTestView(7), 900);
  await bench.start(live, {contentType: ContentType.TSTV, position: 120}, 7);
  await bench.until('positionChanged');
  expect(bench.types.lastIndexOf('ready')).toBeGreaterThan(bench.types.lastIndexOf('buffering'));
});

it('tells once that the window has left a paused picture behind', async () => {
  await bench.start(live, {contentType: ContentType.LIVE});
  await bench.until('ready');
  await bench.change({contentType: ContentType.NPLTV, playRate: 0});
  await passTime(600);
  await bench.until('beginOfContent', 10_000);
  const {position, beginPosition} = bench.last('positionChanged');
  expect(position).toBe(beginPosition);
  await bench.until('positionChanged');
  await bench.until('positionChanged');
  expect(bench.types.filter(type => type === 'beginOfContent')).toHaveLength(1);
  await bench.change({contentType: ContentType.NPLTV, playRate: 1});
  // How far inside the window it goes on depends on when the next playlist comes.
  await vi.waitUntil(() => {
    const told = bench.last('positionChanged');
    return (told.position ?? 0) > (told.beginPosition ?? 0);
  }, 5000);
  await untilMoving(document.querySelector('video') ?? expect.fail('No picture'));
});

it.each([60, 1800, 43_200])('is live at the edge again soon after a sleep of %i seconds', async time => {
  await bench.start(live, {contentType: ContentType.LIVE});
  await bench.until('ready');
  await passTime(time);
  const slept = now();
  const isBack = () => {
    const {position = 0, endPosition = 0} = bench.last('positionChanged');
    return position > slept - 10 && endPosition - position < 10 && video.readyState > 2;
  };
  const video = document.querySelector('video') ?? expect.fail('No picture');
  await vi.waitUntil(isBack, 8000);
  await untilMoving(video);
});

const programmeOnAir = async (): Promise<{uid: string; endTime: string}> => {
  const time = new Date().toISOString().slice(0, 16);
  const grid = `/bo/catalogue-search/kavrin/search/public/usercontext/epg/grid?stationIds=station-0001&startTime=${time}Z&endTime=${time}Z`;
  const [{events}] = await (await fetch(bench.operator + grid)).json();
  return events[0];
};

it('counts a programme on the air from its own beginning, with a growing end', async () => {
  const {uid} = await programmeOnAir();
  await bench.start(`/streams/programme/${uid}/index.m3u8`, {contentType: ContentType.TSTV, position: 0});
  await bench.until('positionChanged');
  const first = bench.last('positionChanged');
  expect(first.beginPosition).toBe(0);
  expect(first.position).toBeLessThan(1);
  await vi.waitUntil(() => (bench.last('positionChanged').endPosition ?? 0) > (first.endPosition ?? 0), 5000);
});

it('joins a broadcast that keeps all of itself live, or where it is asked to, and stays until it is closed', async () => {
  const {uid, endTime} = await programmeOnAir();
  const broadcast = `/streams/programme/${uid}/index.m3u8`;
  const end = Date.parse(endTime) / 1000;
  await passTime(end - 45 - clock() / 1000);
  await bench.start(broadcast, {contentType: ContentType.NPLTV, position: end - 200});
  await bench.until('positionChanged');
  expect(bench.last('positionChanged').position).toBeCloseTo(end - 200, 0);

  await bench.start(broadcast, {contentType: ContentType.LIVE, hasEnd: true});
  await bench.until('positionChanged');
  const {position = 0, endPosition = 0} = bench.last('positionChanged');
  expect(endPosition - position).toBeLessThan(5);

  await bench.control('answers', {path: '/streams/*', times: 1000, status: 503});
  await new Promise(resolve => setTimeout(resolve, 25_000));
  await bench.control('answers', undefined, 'DELETE');
  await vi.waitUntil(() => (bench.last('positionChanged').position ?? 0) > position + 25, 10_000);
  expect(bench.types).not.toContain('endOfContent');
  await bench.until('endOfContent', 50_000);
  expect(end - (bench.last('positionChanged').position ?? 0)).toBeLessThan(3);
});
