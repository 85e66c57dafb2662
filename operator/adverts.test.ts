/*
 * Plays a viewer against a running operator to check that the advertisements announced in the
 * break description are the ones found in the film's stream, and that their beacons are recorded.
 * One operator serves the whole suite, while each test gets a new Viewer under a run name of its
 * own. Both tests start from the parsed breaks: the first compares media segments byte by byte,
 * the second requests the tracking addresses and reads back what the operator has noted.
 */
import {afterAll, beforeAll, beforeEach, describe, expect, it} from 'vitest';
import {VMAPMapper} from '@/mw/playback/ads/VMAPMapper';
import {startOperator, type Operator} from './startOperator.ts';
import {Viewer} from './Viewer.ts';

describe('a film with advertisements', () => {
  const stream = '/streams/adverts/movie-003/manifest.mpd';
  let operator: Operator;
  let viewer: Viewer;
  let runs = 0;

  beforeAll(async () => {
    operator = await startOperator({port: 0});
  });
  afterAll(() => operator.close());
  beforeEach(() => {
    viewer = new Viewer(operator.runUrl(`adverts-${runs++}`));
  });

  const readBreaks = async () => {
    // The session is `a&b`. An ampersand left unescaped in the beacon addresses would cut it down
    // to `a`, which the last expectation would notice.
    const {body} = await viewer.send(`${stream}?sessionId=a%26b&action=vmap`);
    return (await VMAPMapper.parse(body)).adBreaks;
  };

  const bytes = async (path: string) => Buffer.from(await (await fetch(viewer.address + path)).arrayBuffer());

  it('has them where its description says', async () => {
    const breaks = await readBreaks();
    expect(
      breaks.map(({breakId, adSource}) => [
        breakId,
        adSource.ads.map(({id, creatives: [creative]}) => [id, creative?.duration, creative?.skipDelay]),
      ]),
    ).toEqual([
      [
        '-1',
        [
          ['ad-coffee', 14, 5],
          ['ad-trains', 16, -1],
        ],
      ],
      ['1', [['ad-bikes', 30, -1]]],
    ]);

    const {body: film} = await viewer.bo('catalogue-search', 'search/public/asset/movie-003');
    const {body: manifest} = await viewer.send(`${stream}?sessionId=a`);
    // The 60 seconds are the three advertisements: 14 + 16 in the first break and 30 in the
    // second.
    expect(manifest).toContain(`mediaPresentationDuration="PT${film.duration + 60}S"`);

    const lookAt = async (second: number) => {
      // Segments last two seconds, so second 28 is segment 14. An odd second would ask for half a
      // segment.
      const number = second / 2;
      const shown = await bytes(`/streams/adverts/movie-003/media/360/${number}.m4s`);
      return shown.equals(await bytes(`/streams/media/advert-360/${number}.m4s`)) ? 'advert' : 'film';
    };
    const [hours = 0, minutes = 0, seconds = 0] = (breaks[1]?.timeOffset ?? '').split(':').map(Number);
    const second = hours * 3600 + minutes * 60 + seconds;
    // Looks at both sides of each edge. The offset is taken as a second of the stream, so it
    // already counts the 30 seconds of the first break.
    const looks = await Promise.all([0, 28, 30, second - 2, second, second + 28, second + 30].map(lookAt));
    expect(looks).toEqual(['advert', 'advert', 'film', 'film', 'advert', 'advert', 'film']);
  });

  it('counts the beacons of each, and refuses those that it never asked for', async () => {
    const [first] = await readBreaks();
    const [coffee] = first?.adSource.ads ?? [];
    const {trackingEvents = {}} = coffee?.creatives[0] ?? {};
    const addresses = [...Object.values(trackingEvents).flat(), coffee?.impressionURLTemplates[0]?.url];
    for (const address of addresses) {
      expect((await viewer.send(`${stream}?${address?.split('?')[1]}`)).status).toBe(200);
    }
    const error = coffee?.errorURLTemplates?.[0]?.replace('[ERRORCODE]', '405') ?? '';
    expect((await fetch(error)).status).toBe(200);
    for (const query of [
      'event=finished&ad=ad-coffee&adSession=a',
      'event=start&ad=ad-soap&adSession=a',
      'event=start&ad=ad-coffee',
      'action=vmap',
    ]) {
      // The query stands beside the status so that a failure names the one which got through.
      expect([query, (await viewer.send(`${stream}?${query}`)).status]).toEqual([query, 400]);
    }
    const {body: beacons} = await viewer.control('beacons', 'GET');
    // Same order as the requests above, because the recorded list is compared entry by entry. An
    // extra entry, as from a refused query, would fail too.
    const events = [...Object.keys(trackingEvents), 'impression', 'error'];
    expect(events).toContain('thirdQuartile');
    expect(beacons).toMatchObject(events.map(event => ({event, ad: 'ad-coffee', sessionId: 'a&b'})));
  });
});
