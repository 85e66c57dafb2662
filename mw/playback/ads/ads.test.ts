import {beforeEach, describe, expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {setUpPlayback} from '../testing/setUpPlayback';
import {AdBreak, AdBreakType} from './AdBreak';
import {AdSessionInfo, convertTimeOffsetToSeconds} from './AdSessionInfo';
import {AdTimeline} from './AdTimeline';
import {MediaSessionIdCache} from './MediaSessionIdCache';
import type {VastAd} from './vast';

const vastAd = (duration: number, skipDelay = -1): VastAd => ({
  creatives: [{type: 'linear', duration, skipDelay}],
  impressionURLTemplates: [],
});

it.each([
  ['start', 0, 0],
  ['12000', 2000, 10],
  ['1030500', 1_000_000, 30],
  ['01:02:03', 0, 3723],
  ['00:00:10.5', 99, 10.5],
  ['end', 0, undefined],
  ['50%', 0, undefined],
  ['#1', 0, undefined],
  ['01::03', 0, undefined],
])('an ad break at "%s" with base %i lies at second %s', (text, base, expected) => {
  expect(convertTimeOffsetToSeconds(text, base)).toBe(expected);
});

it('lays the ads of a break end to end and knows which must be watched', () => {
  const ads = [vastAd(30, 10), vastAd(30, 15), vastAd(0, 0), vastAd(20)];
  const adBreak = new AdBreak(100.5, ads, '-2');
  expect(adBreak).toMatchObject({duration: 80, type: AdBreakType.PostRoll});
  expect(adBreak.ads.map(ad => [ad.timeOffset, ad.isSkippable])).toEqual([
    [100.5, true],
    [130.5, false],
    [160.5, false],
    [160.5, false],
  ]);
  expect(new AdBreak(0, [], '-1').type).toBe(AdBreakType.PreRoll);
  expect(new AdBreak(0, [], null).type).toBe(AdBreakType.MidRoll);
  expect(adBreak.findAdInPosition(100)).toBe(adBreak.ads[0]);
});

describe('on demand, with ads at 0 and 600', () => {
  const timeline = new AdTimeline(ContentType.VOD);
  timeline.adBreaks = [new AdBreak(0, [vastAd(15), vastAd(15)]), new AdBreak(600, [vastAd(60)])];

  it.each([
    [0, 0],
    [20, 0],
    [45, 15],
    [630, 570],
    [700, 610],
  ])('the stream’s second %i is the viewer’s %i', (inStream, expected) => {
    expect(timeline.mapToUserPosition(inStream)).toBe(expected);
  });

  it.each([
    [0, 0],
    [15, 45],
    [570, 600],
    [571, 661],
  ])('the viewer’s second %i is the stream’s %i', (position, expected) => {
    expect(timeline.mapToAbsolutePosition(position)).toBe(expected);
  });

  it('finds breaks and the ads that a jump may not pass', () => {
    const [preRoll, midRoll] = timeline.adBreaks;
    expect(timeline.adBreaksRanges).toEqual([
      [0, 30],
      [570, 630],
    ]);
    expect([30, 31, 660].map(position => timeline.findAdBreakInPosition(position))).toEqual([
      preRoll,
      undefined,
      midRoll,
    ]);
    expect(timeline.findForwardSkippedAd(100, 900)).toBe(midRoll?.ads[0]);
    expect(timeline.findForwardSkippedAd(100, 600)).toBeUndefined();
    expect(timeline.findForwardSkippedAd(610, 900)).toBeUndefined();
  });
});

it('leaves the positions of linear television alone and moves its breaks with the programme', () => {
  const timeline = new AdTimeline(ContentType.TSTV);
  timeline.adBreaks = [10, 600, 900].map(start => new AdBreak(start, [vastAd(60)]));
  timeline.setPositionOffset(630);
  expect(timeline.mapToUserPosition(700)).toBe(700);
  expect(timeline.mapToAbsolutePosition(700)).toBe(700);
  expect(timeline.adBreaksRanges).toEqual([
    [0, 60],
    [270, 330],
  ]);
  expect(timeline.findAdBreakInPosition(0)?.timeOffset).toBe(600);
});

const manifest = (type: string, breaks: string) =>
  `<?xml version="1.0"?><vmap:VMAP xmlns:vmap="http://v" version="1.0" timeOffset="1000000" type="${type}">${breaks}</vmap:VMAP>`;
const inline = (creatives: string, attributes = 'id="a" sequence="1"') =>
  `<Ad ${attributes}><InLine><AdSystem>x</AdSystem><AdTitle>t</AdTitle>` +
  `<Impression><![CDATA[http://ads/t?event=<imp:x>&a=1]]></Impression><Creatives>${creatives}</Creatives></InLine></Ad>`;
const linear = (skip = '') =>
  `<Creative><Linear${skip}><Duration>00:00:30</Duration><TrackingEvents>` +
  `<Tracking event="progress" offset="00:00:05"><![CDATA[http://ads/t?p]]></Tracking>` +
  `<Tracking event="start"><![CDATA[http://ads/t?s]]></Tracking></TrackingEvents></Linear></Creative>`;
const adBreakXml = (offset: string, ads: string) =>
  `<vmap:AdBreak timeOffset="${offset}" breakType="linear" breakId="9"><vmap:AdSource id="1">` +
  `${ads && `<vmap:VASTAdData>\n<VAST version="3.0">${ads}</VAST></vmap:VASTAdData>`}</vmap:AdSource></vmap:AdBreak>`;

describe('what the ad server describes', () => {
  let answer: () => Promise<Response>;
  const fetched: string[] = [];

  beforeEach(() => {
    installMw({
      configuration: {httpRequestTimeout: 1000, vmapRefreshDelta: 60, isOverwriteUserAgentEnabled: false},
    });
    fetched.length = 0;
    vi.stubGlobal('fetch', (url: string) => {
      fetched.push(url);
      return answer();
    });
    vi.useFakeTimers({toFake: ['Date']});
    return () => {
      vi.unstubAllGlobals();
      vi.useRealTimers();
    };
  });

  it('becomes ad breaks in the order of time', async () => {
    const ads = inline(linear()) + inline(linear(' skipoffset="00:00:05"'), 'id="b"') + inline('', 'id="c"');
    const text = manifest(
      'Dynamic',
      adBreakXml('1030500', ads) +
        '<AdBreak><AdSource/></AdBreak>' +
        adBreakXml('end', '') +
        adBreakXml('start', ''),
    );
    answer = async () => new Response(text, {status: 500});
    const info = new AdSessionInfo('http://s/a.mpd?sessionId=1', ContentType.VOD);
    await Promise.all([info.initialize(), info.initialize()]);
    expect(fetched).toEqual(['http://s/a.mpd?sessionId=1&action=vmap']);
    expect(info.adBreaks.map(({timeOffset, duration}) => [timeOffset, duration])).toEqual([
      [0, 0],
      [30, 60],
    ]);
    const found = info.adBreaks[1]?.ads ?? [];
    expect(found.map(({id, sequence, skipOffset}) => [id, sequence, skipOffset])).toEqual([
      ['a', '1', -1],
      ['b', '', 5],
      ['c', '', 0],
    ]);
    expect(found[0]?.trackingEvents.map(({type, url}) => [type, url])).toEqual([
      ['progress', 'http://ads/t?p'],
      ['start', 'http://ads/t?s'],
      ['impression', 'http://ads/t?event=<imp:x>&a=1'],
    ]);

    vi.setSystemTime(Date.now() + 59_000);
    expect(await info.refreshVMAPIfNeeded()).toBe(false);
    vi.setSystemTime(Date.now() + 2000);
    expect(await info.refreshVMAPIfNeeded()).toBe(true);
    expect(info.adBreaks[1]?.ads[0]).not.toBe(found[0]);
    vi.setSystemTime(Date.now() + 61_000);
    answer = async () => new Response('no XML');
    expect(await info.refreshVMAPIfNeeded()).toBe(false);
    expect(info.adBreaks).toHaveLength(2);
  });

  it.each(['', 'no XML', '<html/>', manifest('', '<AdBreak timeOffset="start"/>')])(
    'can fail, is told as over all the same, and can be asked again: %s',
    async text => {
      answer = async () => new Response(text);
      const info = new AdSessionInfo('http://s/a.mpd', ContentType.VOD);
      const onInitialized = vi.fn();
      info.once('initialized', onInitialized);
      await expect(info.initialize()).rejects.toThrow();
      expect(onInitialized).toHaveBeenCalledTimes(1);
      expect(info.initialized).toBe(false);
      answer = async () => new Response(manifest('static', ''));
      await info.initialize();
      expect(info.initialized).toBe(true);
    },
  );

  it.each([
    ['once for a list that it does not have', 404, false],
    ['again after it has broken down', 503, true],
  ])('is asked %s', async (_, status, isAskedAgain) => {
    vi.useFakeTimers();
    answer = async () => new Response('no XML', {status});
    const info = new AdSessionInfo('http://s/a.mpd', ContentType.VOD);
    await expect(info.initialize()).rejects.toThrow();
    await vi.advanceTimersByTimeAsync(10_000);
    expect(fetched.length > 1).toBe(isAskedAgain);
    info.release();
  });
});

it('keeps the id of a media’s session for a while after its last use', () => {
  setUpPlayback({configuration: {sessionIdTimeoutInMilliSeconds: 60_000}});
  vi.useFakeTimers();
  const cache = new MediaSessionIdCache();
  const id = cache.getSessionId(ContentType.VOD, 'a');
  expect(cache.getSessionId(ContentType.NPVR, 'a')).not.toBe(id);
  vi.advanceTimersByTime(60_000);
  expect(cache.getSessionId(ContentType.VOD, 'a')).toBe(id);
  vi.advanceTimersByTime(60_000);
  expect(cache.getSessionId(ContentType.VOD, 'a')).toBe(id);
  vi.advanceTimersByTime(60_001);
  expect(cache.getSessionId(ContentType.VOD, 'a')).not.toBe(id);
  vi.useRealTimers();
});
