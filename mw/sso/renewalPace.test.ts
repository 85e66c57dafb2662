import {beforeAll, expect, it} from 'vitest';
import type {Script} from 'node:vm';
import {Browser} from '@/testing/tabs/Browser';
import {buildTabScript} from '@/testing/tabs/buildTabScript';

const minute = 60_000;
const isForBackOffice = (path: string): boolean => /^\/(query|bo\/(?!cms))/.test(path);

let script: Script;
beforeAll(async () => {
  script = await buildTabScript();
});

const cases = [
  {backOffice: 'rest', refusal: {status: 401, body: '{}'}},
  {backOffice: 'query', refusal: {status: 401, body: '{"Error":{"InternalError":"ESsoError"}}'}},
] as const;

it.each(cases)(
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
      if (!isForBackOffice(path)) return {};
      questions++;
      return refusal;
    };
    for (let passed = 0; passed < 30; passed++) {
      tab.app?.renew().catch(() => {});
      await browser.clock.run(minute);
    }
    expect(renewals).toBeGreaterThan(5);
    expect(renewals).toBeLessThan(25);
    expect(questions).toBeLessThan(90);
    expect(tab.app?.see()).toMatchObject({state: 'ready', customer: 'A1001'});
    tab.close();
  },
);

it.each(cases)(
  'a $backOffice back office that knows each new token only four seconds later keeps nobody out',
  async ({backOffice, refusal}) => {
    const browser = new Browser(script, () => 0.5);
    Object.assign(browser.run.settings, {backOffice, stations: 2});
    const known = new Map<string, number>();
    const answer = browser.answer.bind(browser);
    browser.answer = async (method, path, headers, body) => {
      const token = headers.xssession ?? headers.authorization;
      const {now} = browser.clock;
      if (token && isForBackOffice(path)) {
        if (!known.has(token)) known.set(token, now + 4000);
        if (now < Number(known.get(token))) return {...refusal, type: 'application/json'};
      }
      return answer(method, path, headers, body);
    };
    const tab = browser.open();
    await browser.clock.run(minute / 10);
    void tab.app?.signIn('anna@kavrin.example', 'sunflower');
    await browser.clock.run(minute / 4);
    expect(tab.app?.see()).toMatchObject({state: 'ready', customer: 'A1001'});
    tab.close();
  },
);
