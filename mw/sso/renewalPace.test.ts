import {beforeAll, expect, it} from 'vitest';
import type {Script} from 'node:vm';
import {Browser} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

const minute = 60_000;

let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

it.each([
  {backOffice: 'rest', refusal: {status: 401}},
  {backOffice: 'query', refusal: {status: 401, body: '{"Error":{"InternalError":"ESsoError"}}'}},
] as const)(
  'a $backOffice back office that refuses all tokens is spared, and so is the sign-on',
  async ({backOffice, refusal}) => {
    const browser = new Browser(script, () => 0.5);
    Object.assign(browser.run.settings, {backOffice, stations: 2});
    const tab = browser.open();
    await browser.clock.run(minute / 10);
    void tab.app?.signIn('anna@kavrin.example', 'sunflower');
    await browser.clock.run(minute);
    let renewals = 0;
    browser.onRequest = ({path}) => {
      if (/^\/(sso\/token|xml-sso)$/.test(path)) renewals++;
    };
    let questions = 0;
    browser.judge = path => {
      if (!/^\/(query|bo\/(?!cms))/.test(path)) return {};
      questions++;
      return refusal;
    };
    for (let passed = 0; passed < 30; passed++) {
      tab.app?.renew().catch(() => {});
      await browser.clock.run(minute);
    }
    expect(renewals).toBeGreaterThan(5);
    expect(renewals).toBeLessThan(25);
    expect(questions).toBeLessThan(45);
    expect(tab.app?.see()).toMatchObject({state: 'ready', customer: 'A1001'});
    tab.close();
  },
);
