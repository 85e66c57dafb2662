/*
 * Runs the alert player against a mocked main player and a fake audio player whose events the
 * tests send by hand. The fake records the id of each source it is asked to play, which shows both
 * the order of the sounds and whether anything was played at all. Calls to the mocked main player
 * show when playback is suspended and resumed.
 */
import {beforeEach, expect, it, vi} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async/createPromise';
import {EventEmitter} from '@/foundation/events/EventEmitter';
import type {AudioObject} from '@/mw/eas/AudioObject';
import type {EASAlert, EASInfo} from '@/mw/eas/EASAlert';
import {PlayerEvent} from '@/mw/playback/PlayerEvent';
import {fake} from '@/testing/fake';
import {installMw} from '@/testing/installMw';
import {EASPlayerManager} from './EASPlayerManager';

/**
 * Vitest lifts `vi.mock` above the imports, so the object its factory uses has to be hoisted as
 * well.
 */
const main = vi.hoisted(() => ({suspend: vi.fn(async () => {}), resume: vi.fn(async () => {})}));
vi.mock('@/components/player/manager/PlayerManager', () => ({PlayerManager: main}));

const sound = (id: string) => fake<AudioObject>({id, toString: () => id});
/**
 * The second info has no audio and there is no closing signal, so neither may add an item to the
 * queue.
 */
const alert: EASAlert = {
  id: 'storm',
  preAttentionSignal: sound('signal'),
  infos: [[sound('address'), sound('copy'), sound('unused')], []].map(broadcastAudio =>
    fake<EASInfo>({broadcastAudio}),
  ),
};
const events = new EventEmitter();
let played: string[] = [];

beforeEach(() => {
  played = [];
  vi.clearAllMocks();
  const start = async (_view: number, source: {id: string} | undefined) => void played.push(source?.id ?? '');
  installMw({
    players: {audio: {on: events.on.bind(events), off: events.off.bind(events), start, stop: async () => {}}},
  });
});

it('plays sound after sound, the next source of one that fails, and resumes at the end', async () => {
  await EASPlayerManager.start(alert);
  // The end of 'signal' leads to 'address', its error to 'copy', and the end of 'copy' finishes
  // the alert without trying 'unused'.
  for (const event of [PlayerEvent.EndOfContent, PlayerEvent.Error, PlayerEvent.EndOfContent])
    events.notify(event, undefined);
  expect(played).toEqual(['signal', 'address', 'copy']);
  // Nothing here awaits the stop that the last event sets off, so the resume has to be polled for.
  await expect.poll(() => main.resume.mock.calls.length).toBe(1);
});

it('stays silent and resumes when the alert is closed while the playback is still being suspended', async () => {
  const suspension = createVoidPromise();
  main.suspend.mockReturnValueOnce(suspension.promise);
  const started = EASPlayerManager.start(alert);
  // Stopping any earlier would make the start give up before it suspends anything, and the case
  // would not be reached.
  await expect.poll(() => main.suspend.mock.calls.length).toBe(1);
  const stopped = EASPlayerManager.stop();
  suspension.resolve();
  await Promise.all([started, stopped]);
  expect(played).toEqual([]);
  expect(main.resume).toHaveBeenCalledOnce();
});
