/*
 * Checks where the viewer ends up after profile changes, tab presses, links, reloads and the
 * browser's Back. Screens are recognised by test IDs and positions by `visit.route`, whose value
 * such as `vod_sport/vod` names the stack and the screen within it. Because a screen can be
 * visible while the route is wrong, or the other way round, several tests look at both.
 */
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const application = useApplication();

/**
 * Characters other than plain letters, digits, underscores and spaces are dropped from each tab,
 * so "TV Guide" keeps its space and the names can be compared as they read.
 */
const getTabs = (visit: Visit) =>
  visit
    .at('menubar')
    .getByRole('tab')
    .allTextContents()
    .then(texts => texts.map(text => text.replace(/[^\w ]/g, '')));
const getProfile = (visit: Visit) => visit.page.evaluate(() => mw.customer.currentProfile?.name);
const details = (visit: Visit) => visit.page.getByTestId(/^screen_.*detail/).filter({visible: true});

it('asks for a PIN until it is given, and switches profiles from the bar', async () => {
  const visit = await application.open();
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.chooseProfile('Marek');
  // Cancelling must leave the profile choice open, since the next line picks the same profile
  // again, this time with its PIN.
  await visit.at('button_cancel').click();
  await visit.chooseProfile('Marek', '1234');
  await visit.shown('screen_home').waitFor();
  expect(await getProfile(visit)).toBe('Marek');

  await visit.openMenuItem('Sport');
  await visit.openMenuItem('Switch profile');
  await visit.chooseProfile('Lena');
  await expect.poll(() => getProfile(visit)).toBe('Lena');
  await visit.shown('screen_home').waitFor();
  // The switch was started from "Sport", so a route of "home" shows that the new profile does not
  // inherit the place of the previous one.
  expect(await visit.route()).toBe('home');
});

it('gives a phone four tabs and "Menu", and returns to the same screen after a reload', async () => {
  const visit = await application.open({device: 'phone'});
  await visit.signInAsAnna();
  expect(await getTabs(visit)).toEqual(['Home', 'Live TV', 'TV Guide', 'Films', 'Menu']);
  await visit.openMenuItem('Sport');
  await expect.poll(visit.route).toBe('vod_sport/vod');
  // The stack in front has a root of the same name as this tab.
  await visit.openMenuItem('Films');
  // Both stacks have a root called `vod`, and only the prefix tells them apart: `vod_sport/vod`
  // before the press, plain `vod` after it.
  await expect.poll(visit.route).toBe('vod');
  await visit.page.goBack();
  await visit.page.reload();
  await visit.at('menubar').waitFor();
  // Back leads from "Films" to "Sport", and the reload must keep that stack. Confusing the two
  // equal names would give `vod` here.
  expect(await visit.route()).toBe('vod_sport/vod');

  await visit.goTo('/asset?id=movie-001');
  await expect.poll(visit.route).toBe('home/mediaDetail');
  // Pressing the tab of the stack that is already in front takes it from the detail screen back to
  // its root.
  await visit.openMenuItem('Home');
  await expect.poll(visit.route).toBe('home');
});

it('gives a guest on a tablet every tab but the watch list', async () => {
  const visit = await application.open({device: 'tablet'});
  await visit.browseAsGuest();
  await visit.page.setViewportSize({width: 820, height: 1180});
  expect(await getTabs(visit)).toEqual([
    'Home',
    'Live TV',
    'TV Guide',
    'Films',
    'Kids',
    'Sport',
    'Reels',
    'Search',
    'Settings',
  ]);
});

it("holds a link through the sign-in, opens it above home once, and follows the browser's Back", async () => {
  const visit = await application.open({link: '/asset?id=movie-001'});
  await visit.signIn('anna@kavrin.example', 'sunflower');
  await visit.chooseProfile('Anna');
  await details(visit).waitFor();
  // Home has to lie beneath the linked screen although the viewer never visited it; otherwise Back
  // would leave the application.
  await visit.page.goBack();
  await visit.shown('screen_home').waitFor();
  await visit.page.goForward();
  await details(visit).waitFor();
  expect(visit.page.url()).toContain('EXPOSE_MIDDLEWARE=true');

  // A change of profile is the moment at which a held link could be opened a second time. The
  // route "home" afterwards shows that it was used up.
  await visit.page.evaluate(() =>
    mw.customer.setProfile(mw.customer.profiles.find(({name}) => name === 'Lena')),
  );
  await visit.shown('screen_home').waitFor();
  expect(await visit.route()).toBe('home');
});

it('leaves a customer who has not paid only his subscription and the settings', async () => {
  const visit = await application.open({device: 'tablet'});
  await visit.signIn('clara@kavrin.example', 'lighthouse');
  await visit.at('menubar').waitFor();
  expect(await getTabs(visit)).toHaveLength(2);
  await visit.goTo('/home');
  // Opening the settings gives a position that can be awaited. Counting home screens straight
  // after the refused link could find none merely because it looked too early.
  await visit.openMenuItem('Settings');
  await expect.poll(visit.route).toBe('settings');
  await expect(visit.at('screen_home').count()).resolves.toBe(0);
});
