import {expect, it} from 'vitest';
import {Browser} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

it('who has yet to pay for his first plan may look around as a guest, also after a reload', async () => {
  const browser = new Browser(await buildTabScript(), () => 0.5);
  browser.run.settings.stations = 2;
  browser.run.configuration = {GuestBrowsing: {GuestBrowsingEnabled: true}};
  const tab = browser.open();
  await browser.clock.run(5000);
  void tab.app?.signIn('greta@kavrin.example', 'orchard');
  await browser.clock.run(5000);
  expect(tab.app?.see()).toMatchObject({state: 'loginScreen', isRegistering: true});
  void tab.app?.becomeGuest();
  await browser.clock.run(10_000);
  expect(tab.app?.see()).toMatchObject({state: 'ready', customer: 'guest'});
  tab.close();
  const next = browser.open();
  await browser.clock.run(10_000);
  expect(next.app?.see()).toMatchObject({state: 'ready', customer: 'guest'});
  next.close();
});
