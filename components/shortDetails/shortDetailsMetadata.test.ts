/*
 * Checks the texts that the metadata builders make from a guide event, an episode title and a
 * virtual channel. The tests share one event, which gets its episode, duration and genre once
 * before they run. The builders read the configuration from the installed mw, so a test that
 * depends on a setting installs it before it calls them.
 */
import {beforeAll, expect, it} from 'vitest';
import {createEvent, hour} from '@/components/epg/testing/guide';
import {i18n} from '@/i18n';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {installMw} from '@/testing/installMw';
import {getEPGMetadata, getEpisodeMetadata} from './shortDetailsMetadata';

const install = (hideEpisodeMetadata: boolean) =>
  installMw({
    configuration: {hideEpisodeMetadata, timeFormat: 'HH:mm'},
    customer: {currentProfile: undefined},
  });
/**
 * Months count from 0 and the parts are local time, so this is 1 January at 20:00 where the test
 * runs. An hour and a half later gives the 21:30 expected below.
 */
const eight = new Date(2020, 0, 1, 20).getTime();
const event = createEvent(eight, eight + 1.5 * hour);
const describeEvent = (subject = event, rtl = false, channel?: ChannelObject) =>
  getEPGMetadata(subject, i18n.t, () => false, rtl, undefined, channel);

beforeAll(() => {
  const episode = {
    seriesId: 'series',
    seasonId: 'season',
    seriesName: 'Harbour',
    title: 'Fog',
    seasonNumber: 2,
    number: 5,
  };
  // The 2700 seconds of the first content are the 45 minutes looked for in the info lines.
  Object.assign(event.title, {episode, contents: [{duration: 2700}]});
  Object.assign(event.title.metadata, {genres: [{name: 'Drama'}]});
});

it('heads an event with its times, in reading order, and tells when it is on', () => {
  install(false);
  expect(describeEvent().heading).toEqual(['20:00 - 21:30']);
  expect(describeEvent(event, true).heading).toEqual(['21:30 - 20:00']);
  // The times after the first part depend on when the test runs, so only the first part is
  // compared.
  expect(describeEvent(createEvent(Date.now() - hour, Date.now() + hour)).heading?.[0]).toBe('Now | ');
});

// With the setting on, the heading and the episode's subtitle go, and of the info line the
// duration alone stays.
it.each([
  [false, {heading: ['Harbour - Season 2'], subtitle: 'S02E05 • Drama'}, /^S02E05 . 45\s?min . Drama$/],
  [true, {heading: []}, /^45\s?min$/],
])('describes an episode while its metadata are hidden: %s', (hidden, lines, infoLine) => {
  install(hidden);
  expect(getEpisodeMetadata(event.title)).toEqual({
    title: 'Fog',
    description: event.title.metadata.shortSynopsis,
    ...lines,
  });
  expect(describeEvent().subtitle).toMatch(infoLine);
});

it('describes a virtual channel in place of the event', () => {
  const channel = Object.assign(new ChannelObject('partner', 'Partner', '', 1), {
    isVirtual: true,
    description: 'Films',
  });
  // The exact match also shows that nothing of the event, such as its times or info line, gets
  // through.
  expect(describeEvent(event, false, channel)).toEqual({title: 'Partner', description: 'Films'});
});
