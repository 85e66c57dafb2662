/*
 * Runs the catalogue in a test session against its back office and checks two things about
 * programmes already handed out. A refresh of the guide must carry changes into the existing
 * objects, and time shift data must be found for programmes whose guide entry was read too early
 * to have it.
 */
import {expect, it, vi} from 'vitest';
import {CacheType} from '@/foundation/domain';
import {mw} from '@/mw/mw';
import {useQuerySession} from '@/testing/QuerySession';

const open = useQuerySession();

it.each(['rest', 'query'])(
  'a programme that the operator moves and renames is shown so after the next refresh (%s)',
  {timeout: 60_000},
  async backOffice => {
    await open({settings: {backOffice}});
    const channels = (await mw.catalog.getAllChannels()).filter(({name}) => name === 'Series One');
    const now = Date.now();
    const window = {channels, startTime: new Date(now), endTime: new Date(now + 3 * 3_600_000)};
    // Takes the second programme of the first channel in the window, the one after whatever is
    // running.
    const readNext = async () => [...(await mw.catalog.getEPG(window)).values()][0]?.[1];
    const programme = (await readNext()) ?? expect.fail('The guide is empty');
    const {id, name} = programme;
    const end = new Date(programme.end.getTime() + 600_000);

    // The real function is kept before it is replaced; the replacement would otherwise call
    // itself.
    const {fetch} = globalThis;
    // Cuts the time after the seconds, as in 2027-01-16T20:00:00, so that it matches whatever
    // fraction or zone follows in the answer.
    const secondsOf = (date: Date) => date.toISOString().slice(0, 19);
    const [from, to] = [secondsOf(programme.end), secondsOf(end)];
    vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
      const response = await fetch(...request);
      // The old end is replaced wherever it occurs, so a programme that starts at that moment
      // moves along by the same ten minutes.
      const text = (await response.text()).replaceAll(from, to).replaceAll(name, 'Extra Time');
      return new Response(text, response);
    });
    await mw.catalog.refreshCache({cacheType: CacheType.EPG, ...window});
    // The replacement ends before the guide is read again, so the new name can only have come in
    // through the refresh.
    vi.unstubAllGlobals();

    // Identity matters here: whoever already holds the programme must see the change without
    // fetching it again.
    expect(await readNext()).toBe(programme);
    expect(programme.title.events).toContain(programme);
    expect(programme).toMatchObject({id, name: 'Extra Time', title: {name: 'Extra Time'}, end});
  },
);

it(
  'a programme can be restarted although the guide was read before it began',
  {timeout: 60_000},
  async () => {
    await open();
    const channels = (await mw.catalog.getAllChannels()).filter(({name}) => name === 'Series One');
    const fromNow = (hours: number) => new Date(Date.now() + hours * 3_600_000);
    const guide = await mw.catalog.getEPG({channels, startTime: fromNow(-5), endTime: fromNow(3)});
    const programmes = [...guide.values()].flat();
    const at = programmes.findIndex(({isPast}) => !isPast);
    // Three neighbours around the present. If none is running, or the running one is the first in
    // the list, the slice comes out too short and the check below fails the test.
    const [past, running, next] = programmes.slice(at - 1);
    if (!past || !running || !next) return expect.fail('The guide is empty');
    const forget = () => {
      // As the guide still describes the one that follows.
      for (const programme of [past, running]) programme.tstvContents = next.tstvContents;
      // Makes sure that the data is really gone, or the later checks would prove nothing.
      expect([past, running].map(({hasTstv}) => hasTstv)).toEqual([false, false]);
    };
    forget();
    for (const programme of [running, next]) await mw.catalog.readTimeShift(programme);
    expect([running.hasTstv, next.hasTstv]).toEqual([true, false]);
    // Who watches one of them goes on to the other.
    forget();
    // Each neighbour is reached from the other, so this covers moving backwards and forwards, and
    // both must come back with their time shift data.
    const neighbours = [await mw.catalog.getPreviousEvent(running), await mw.catalog.getNextEvent(past)];
    expect(neighbours.map(({hasTstv}) => hasTstv)).toEqual([true, true]);
  },
);
