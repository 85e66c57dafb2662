/*
 * Pins down what a link may hand to a screen. One test sends reserved parameters to every route
 * and expects none to be read; the other takes a table of route, given parameters and expected
 * result through writing and reading. What was read must then write the same query, so an address
 * stays stable when it is opened and written again.
 */
import {expect, it} from 'vitest';
import {encode} from '@/foundation/core/encoding';
import {AppRoutes as R} from '@/foundation/ui/routes';
import {readLinkParams, writeLinkParams} from './linkParams';

const words = '<h1>Your card was charged 499 EUR</h1>';

/** What screens hand to each other, and what they show of it. */
const handedOver = `
  component definition order source link filter queryOptions
  seriesRecording topLevelSeriesRecording accountSettingsItems subRouteProps screenTitle parentLabel
  operatorLogoUrl pin onBackPress onBackButtonPressed register params screen state
`
  .trim()
  .split(/\s+/);
/**
 * Plain text, a JSON object and a JSON array, because some readers parse their value as JSON.
 */
const forgeries = [words, JSON.stringify({type: 'Message', title: words, message: words}), '[1]'];

// Runs over all values of the enum, so a new route is covered without an edit here.
it.each(Object.values(R))('a link to %s hands nothing over that only a screen may', route => {
  for (const forgery of forgeries) {
    // All the names go into one query, so a single accepted one fails the case of its route.
    const query = handedOver.map(name => `${name}=${encodeURIComponent(forgery)}`).join('&');
    expect(readLinkParams(route, query)).toEqual({});
  }
});

/**
 * Has exactly the three fields that the reader knows; the rows below add a field or spoil one.
 */
const softlink = {id: '7', idType: 'external', type: 'ToTitle'};
const channelSorting = {type: 'name', ascending: false};
// Ids come back as text and positions as numbers: `mediaId: 5` is read as "5", `position: 0` as 0.
// An extra field of `softlink` is cut off, while a bad one drops the whole object, since an
// incomplete record counts as none. Text parameters take strings and numbers only, so
// `restoreSubscription: true` vanishes. `vodCategory_kids` follows the rules of `vodCategory`, and
// a route without rules gets nothing.
it.each([
  [
    R.MediaDetail,
    {mediaId: 5, mediaType: 'Title', contentLocation: words},
    {mediaId: '5', mediaType: 'Title'},
  ],
  [R.MediaDetail, {mediaId: '', mediaType: words}, {}],
  [R.MediaDetail, {softlink: {...softlink, name: words}}, {softlink}],
  [R.MediaDetail, {softlink: {...softlink, id: {a: 1}}}, {}],
  [R.SearchResultFull, {searchPhrase: '12', channelSorting}, {searchPhrase: '12', channelSorting}],
  [R.MediaPlayer, {id: '1', position: 0, fullScreen: false}, {id: '1', position: 0, fullScreen: false}],
  [R.MediaPlayer, {id: '1', position: 'beginning'}, {id: '1', position: 'beginning'}],
  [R.MediaPlayer, {id: '1', position: 'soon', fullScreen: 'no'}, {id: '1'}],
  [R.Zapper, {channelId: '1', eventId: undefined, viewMode: 1}, {channelId: '1', viewMode: 1}],
  [R.Settings, {subRoute: R.SettingsFeedback, restoreSubscription: true}, {subRoute: R.SettingsFeedback}],
  [R.Settings, {upgradeResult: encode('{"footnote":"f"}')}, {upgradeResult: encode('{"footnote":"f"}')}],
  [R.Registration, {email: 'a@b.example', firstName: words}, {email: 'a@b.example'}],
  ['vodCategory_kids', {menuSlug: 'kids'}, {menuSlug: 'kids'}],
  ['addedTomorrow', {id: '1'}, {}],
])('%s writes %j and reads %j', (route, given, taken) => {
  const query = writeLinkParams(route, given);
  expect(readLinkParams(route, query)).toEqual(taken);
  expect(writeLinkParams(route, taken)).toBe(query);
});
