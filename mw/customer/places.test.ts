import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import type {Operator} from '@/operator/startOperator';
import {OperatorSession} from '@/testing/OperatorSession';
import {Places} from './places';

const path = '*/playback/progress/*';
const filmId = 'movie-020';

let operator: Operator;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());

async function open() {
  const session = await OperatorSession.open(operator);
  await session.signIn('anna@kavrin.example', 'sunflower');
  Object.assign(mw, {players: {main: {stop: async () => {}}}});
  await session.customer.initialize();
  const {id} = session.profile('Anna');
  await session.customer.setProfile(session.profile('Anna'));
  const read = () => session.adapter.getTitleById(filmId);
  const keep = (places: Places, second: number, media = read()) =>
    media.then(film => places.keep(id, film, second)).catch(() => {});
  return {session, read, keep, bookmark: async () => (await read()).bookmark};
}

it('tells a place that could not be told at the next start, and lets it count until then', async () => {
  const {session, read, keep, bookmark} = await open();
  await session.nextAnswer({path, method: 'PUT', status: 503, times: 9});
  await keep(new Places(), 600);
  expect(await bookmark()).toBe(0);
  const next = new Places();
  expect(await next.correct(read())).toMatchObject({bookmark: 600, isViewedCompletely: false});
  await session.control('DELETE', 'answers');
  await next.tellAll();
  expect(await bookmark()).toBe(600);
});

it('leaves the operator the later place of another device', async () => {
  const {session, read, keep, bookmark} = await open();
  const film = read();
  await film;
  await session.nextAnswer({path, method: 'PUT', status: 503});
  await keep(new Places(), 600, film);
  await session.adapter.setBookmark(await film, 1200);
  const next = new Places();
  expect(await next.correct(read())).toMatchObject({bookmark: 1200});
  await next.tellAll();
  expect(await bookmark()).toBe(1200);
});

it('tells no place after the newer one of another tab', async () => {
  const {session, read, keep, bookmark} = await open();
  await session.nextAnswer({path, method: 'GET', status: 503});
  const film = read();
  await film;
  const [first, second] = [new Places(), new Places()];
  await session.nextAnswer({path, method: 'PUT', status: 503});
  await keep(first, 1200, film);
  await session.nextAnswer({path, method: 'GET', delay: 500});
  const telling = second.tellAll();
  await vi.waitFor(async () => expect(await session.control('GET', 'answers')).toEqual([]));
  await keep(first, 600, film);
  await telling;
  expect(await bookmark()).toBe(600);
});

it('takes a place that was not read for no reason to overwrite it', async () => {
  const {session, read, keep, bookmark} = await open();
  await session.adapter.setBookmark(await read(), 1200);
  await session.nextAnswer({path, method: 'GET', status: 503});
  const film = read();
  expect(await film).toMatchObject({bookmark: 0, readBookmark: undefined});
  const places = new Places();
  await keep(places, 10, film);
  expect(await bookmark()).toBe(1200);
  await keep(places, 1500, film);
  expect(await bookmark()).toBe(1500);
});
