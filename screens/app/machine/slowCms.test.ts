import {expect, it} from 'vitest';
import {Browser} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

const waitFor = async ({clock}: Browser, isThere: () => boolean): Promise<number> => {
  const began = clock.now;
  while (!isThere() && clock.now - began < 300_000) await clock.run(100);
  return (clock.now - began) / 1000;
};

it('a CMS that hangs keeps nobody waiting, neither for the form nor for Home, and what it has comes in later', async () => {
  const browser = new Browser(await buildTabScript(), () => 0.5);
  browser.run.settings.stations = 2;
  browser.judge = path => (path.startsWith('/bo/cms') ? {way: 'silent'} : {});
  const tab = browser.open();
  const isIn = (state: string) => () => tab.app?.see().state === state;
  expect(await waitFor(browser, isIn('loginScreen'))).toBeLessThan(6);
  void tab.app?.signIn('anna@kavrin.example', 'sunflower');
  expect(await waitFor(browser, isIn('ready'))).toBeLessThan(6);
  const builtIn = tab.app?.see().menu;
  browser.judge = () => ({});
  expect(await waitFor(browser, () => tab.app?.see().menu !== builtIn)).toBeLessThan(90);
  tab.close();
});
