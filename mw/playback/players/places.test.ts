import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {boProxy, setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import {FakeSessionManager} from '@/mw/playback/testing/setUpPlayback';
import type {Operator} from '@/operator/startOperator';
import {FakePlayer} from '@/platform/player/testing/fakePlayer';
import {fake} from '@/testing/fake';
import {OperatorSession} from '@/testing/OperatorSession';
import {Player} from '../Player';
import {PlayerType} from '../PlayerType';

let operator: Operator;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await OperatorSession.startOperator();
});
afterAll(() => operator.close());

it('the place in a film is that of who has watched it, whoever comes next and however slow the servers are', async () => {
  const session = await OperatorSession.open(operator);
  await session.signIn('anna@kavrin.example', 'sunflower');
  const main = new Player(PlayerType.MAIN);
  Object.assign(mw, {players: {main}});
  await session.customer.initialize();
  const [anna, marek] = ['Anna', 'Marek'].map(name => session.profile(name));
  await session.customer.setProfile(anna);

  const sessions = new FakeSessionManager();
  sessions.destroySession = () => new Promise(() => {});
  // Both back office clients are carried over, so requests still reach the operator as the
  // customer who has signed in.
  const {sso, bo} = boProxy;
  setBoProxy(fake<BOProxy>({sso, bo, reportingManager: null, playbackSessionManager: sessions}));
  const host = new FakePlayer(event => main.handleEvent(event)).install();
  const film = await session.adapter.getTitleById('movie-001');
  await main.start(1, film, {});
  // This position has to come back as the stored progress, 600.
  host.emit('positionChanged', {position: 600, beginPosition: 0, endPosition: 5000});

  // Not awaited yet, so the writes are looked for without waiting for the change to finish.
  const change = session.customer.setProfile(marek);
  const getWritten = async () => {
    const requests = [
      ...(await session.requests('/progress/')),
      ...(await session.requests('/recently-watched')),
    ];
    // Reads of the same paths are dropped. A relative address is resolved against the session's
    // URL before its profile id is taken.
    return requests
      .filter(({method}) => method !== 'GET')
      .map(({address, body}) => [new URL(address, session.url).searchParams.get('profileId'), body]);
  };
  // The stream's own end is never confirmed, and a page that closes waits for nothing.
  const expected = [
    [anna?.id, '{"progress":600}'],
    [anna?.id, '{"mediaId":"movie-001"}'],
  ];
  await vi.waitFor(async () => expect(await getWritten()).toEqual(expected), 1000);
  await change;
  // Checked again after the change, so a late write under Marek's id would fail the test.
  expect(await getWritten()).toEqual(expected);
});
