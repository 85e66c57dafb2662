import type {Script} from 'node:vm';
import {beforeAll, expect, it} from 'vitest';
import {Browser} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

const second = 1000;

let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

it.each([0, 50, 200])(
  'who signs out where guests need no form gets it, though his other tab goes on as a guest (%d)',
  async wait => {
    const browser = new Browser(script, () => 0.5);
    browser.run.settings.stations = 2;
    browser.run.configuration = {GuestBrowsing: {GuestBrowsingEnabled: true, LoginScreenEnabled: false}};
    const tab = browser.open();
    await browser.clock.run(5 * second);
    // A guest has to leave, too, before he can sign in.
    tab.app?.signOut();
    await browser.clock.run(5 * second);
    void tab.app?.signIn('anna@kavrin.example', 'sunflower');
    await browser.clock.run(5 * second);
    const other = browser.open();
    await browser.clock.run(5 * second);
    const see = () => [tab, other].map(({app}) => app?.see().customer ?? app?.see().state);
    expect(see()).toEqual(['A1001', 'A1001']);
    // His film takes leave first, by a new token.
    tab.app?.watch();
    await browser.clock.run(3600 * second);
    browser.judge = path => ({delay: path === '/sso/token' ? wait : 0});
    tab.app?.signOut();
    await browser.clock.run(10 * second);
    expect(see()).toEqual(['loginScreen', 'guest']);
    void tab.app?.becomeGuest();
    await browser.clock.run(5 * second);
    expect(see()).toEqual(['guest', 'guest']);
  },
);
