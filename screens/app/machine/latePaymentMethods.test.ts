import {expect, it} from 'vitest';
import {Browser, type Fate} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

it.each<[string, Fate]>([
  ['are refused', {status: 503}],
  ['do not answer', {way: 'silent'}],
  ['cannot be reached', {way: 'cut'}],
  ['answer late', {delay: 8000}],
])('payments that %s hold up no start, and he can buy as soon as they are back', async (_, fate) => {
  const browser = new Browser(await buildTabScript(), () => 0.5);
  browser.run.settings.stations = 2;
  browser.judge = path => (path.includes('/bo/payments') ? fate : {});
  const tab = browser.open();
  await browser.clock.run(5000);
  void tab.app?.signIn('anna@kavrin.example', 'sunflower');
  await browser.clock.run(4000);
  expect(tab.app?.see()).toMatchObject({state: 'ready', canPay: false});
  browser.judge = () => ({});
  await browser.clock.run(90_000);
  expect(tab.app?.see()).toMatchObject({state: 'ready', canPay: true});
  tab.close();
});
