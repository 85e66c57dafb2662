import {expect, it, vi} from 'vitest';
import {MediaType, RecordingType} from '@/foundation/domain';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {mw} from '@/mw/mw';
import {useQuerySession} from '@/testing/QuerySession';
import {Places} from './places';

const open = useQuerySession();
const hour = 3_600_000;

function the<T>(value: T | null | undefined): T {
  if (!value) throw new TypeError('Nothing was found');
  return value;
}

async function findProgramme() {
  const channel = the((await boProxy.bo.getChannels()).find(({name}) => name === 'Series One'));
  const [startTime, endTime] = [new Date(Date.now() - 5 * hour), new Date()];
  return the((await boProxy.bo.getEPG({channels: [channel], startTime, endTime})).get(channel.id)?.[0]);
}

const record = async () =>
  boProxy.bo.scheduleRecording({type: RecordingType.Single, event: await findProgramme()});

const readers: [MediaType, find: () => Promise<{id: string}>, read: (id: string) => Promise<MediaObject>][] =
  [
    [MediaType.Title, async () => ({id: 'movie-020'}), id => boProxy.bo.getTitleById(id)],
    [MediaType.Event, findProgramme, id => boProxy.bo.getEventById(id)],
    [MediaType.Recording, record, async id => the((await boProxy.bo.getRecordings({id}))[0])],
  ];

/** What the operator has heard since, be it of the page that closed or of another device, and what he is told late. */
const cases: {knows: string; heard?: number; told: number[]; place: number}[] = [
  {knows: 'nothing', told: [300], place: 300},
  {knows: 'the same place', heard: 300, told: [], place: 300},
  {knows: 'a newer place', heard: 900, told: [], place: 900},
  {knows: 'a newer place before it', heard: 60, told: [], place: 60},
];

it.each(readers)('tells late how far a %s was watched only who does not know it', async (_, find, read) => {
  await open();
  const {id} = await find();
  const profile = the(mw.customer.currentProfile);
  const setBookmark = vi.spyOn(mw.catalog, 'setBookmark');
  const outcomes: typeof cases = [];
  for (const {knows, heard} of cases) {
    await boProxy.bo.setBookmark(await read(id), 0);
    // The page closes before it hears an answer.
    setBookmark.mockReturnValueOnce(new Promise(() => {}));
    void new Places().keep(profile.id, await read(id), 300);
    if (heard) await boProxy.bo.setBookmark(await read(id), heard);
    setBookmark.mockClear();
    await new Places().tellAll();
    const told = setBookmark.mock.calls.map(([, position]) => position);
    outcomes.push({knows, ...(heard && {heard}), told, place: (await read(id)).bookmark});
  }
  expect(outcomes).toEqual(cases);
});
