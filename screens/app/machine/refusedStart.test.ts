import {afterAll, beforeAll, expect, it, vi} from 'vitest';
import {AppState} from '@/components/app/AppState';
import {doNothing, doNothingAsync} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {populateDeviceInfo} from '@/foundation/device';
import {asyncStorage} from '@/foundation/storage';
import {mw} from '@/mw/mw';
import {startOperator, type Operator} from '@/operator/startOperator';
import '@/mw';
import {AppMachine} from './AppMachine';

interface Request {
  path: string;
  method: string;
  contains?: string;
}

const page = {status: 200, body: '<html></html>', headers: {'Content-Type': 'text/html'}};
/** What stands between a client and his server for a moment. */
const refusals = [{status: 503}, page, {status: 403}, {broken: true}, {status: 404}, {status: 500, body: ''}];
/** Each request meets that many of them, and in the end all. */
const rounds = Number(process.env['REFUSALS'] ?? 1);

const {fetch, setTimeout} = globalThis;
let operator: Operator;
let url: string;
let underWay = 0;

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(Log, level).mockReturnValue();
  operator = await startOperator({port: 0});
  await populateDeviceInfo();
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date']});
  // The page lies at the operator.
  vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
    underWay++;
    return fetch(new URL(address, `${url}/`), init).finally(() => underWay--);
  });
});
afterAll(async () => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  await operator.close();
});

const control = async <T>(method: string, path: string, body?: object): Promise<T> => {
  const headers = {'Content-Type': 'application/json'};
  const init = body ? {method, headers, body: JSON.stringify(body)} : {method};
  return (await fetch(`${url}/control/${path}`, init)).json();
};

/** Real milliseconds; in that time the application waits for an hour or so. */
const patience = 20_000;

/** Opens the application until it has reached that state. */
async function open(goal = AppState.Ready) {
  const app = new AppMachine({
    unmountApp: doNothingAsync,
    onEASAlertReceived: doNothing,
    onEASAlertUpdated: doNothing,
    onNotificationMessageUpdated: doNothing,
  });
  const states = new Set<AppState>();
  app.store.subscribe(() => {
    const {state, isChoosingProfile} = app.store.values;
    states.add(state);
    if (isChoosingProfile) app.profiles.choose(mw.customer.mainProfile?.id ?? '');
  });
  const waitUntil = async (isSo: () => boolean | Promise<boolean>) => {
    const end = performance.now() + patience;
    while (!(await isSo()) && performance.now() < end) {
      await new Promise(resolve => setTimeout(resolve, 1));
      // Time stands still for who waits for an answer.
      if (underWay === 0) await vi.advanceTimersByTimeAsync(100);
    }
  };
  const reach = (wanted: AppState) => waitUntil(() => app.store.values.state === wanted);
  const close = async () => {
    app.stop();
    await mw.uninitialize();
  };
  app.start();
  await reach(goal);
  return {app, states, reach, waitUntil, close};
}

async function signInAsAnna() {
  const {app, reach, close} = await open(AppState.LoginScreen);
  await app.login.onLoginPressed({username: 'anna@kavrin.example', password: 'sunflower'});
  await reach(AppState.Ready);
  await close();
}

/** Each different question of a start. */
async function readRequests(goal: AppState): Promise<Request[]> {
  await control('DELETE', 'requests');
  const {app, close} = await open(goal);
  const {state} = app.store.values;
  await close();
  expect(state).toBe(goal);
  const log = await control<{method: string; address: string; body: string}[]>('GET', 'requests');
  const requests = log.map(({method, address, body}) => {
    const path = address.replace(/^\/run\/[^/]+|\?.*/g, '');
    return {path, method, ...(path.startsWith('/query') && {contains: body.slice(0, 300)})};
  });
  return [...new Map(requests.map(request => [JSON.stringify(request), request])).values()];
}

const askingStates = [AppState.LoginScreen, AppState.Consents, AppState.RenewSubscription];

it.each([
  {who: 'a customer', backOffice: 'rest', prepare: signInAsAnna},
  // The rest is asked at the same places.
  {who: 'a customer', backOffice: 'query', prepare: signInAsAnna, places: /^\/(query|xml-sso)/},
  {who: 'a guest', backOffice: 'rest', configuration: {GuestBrowsing: {LoginScreenEnabled: false}}},
  {who: 'a stranger', backOffice: 'rest', goal: AppState.LoginScreen},
])(
  'leads $who where he belongs, without a press, whatever request is refused once ($backOffice)',
  async ({who, backOffice, prepare, configuration = {}, goal = AppState.Ready, places = /^/}) => {
    await asyncStorage.clear();
    url = operator.runUrl(`${who.replace(' ', '-')}-${backOffice}`);
    await control('PATCH', 'settings', {backOffice, remoteConfiguration: true});
    await control('PUT', 'configuration', configuration);
    await prepare?.();
    const failures: unknown[] = [];
    const requests = (await readRequests(goal)).filter(({path}) => places.test(path));
    expect(requests.length).toBeGreaterThan(4);
    for (const [place, request] of requests.entries()) {
      for (const [kind, refusal] of refusals.entries()) {
        // Nobody has published a configuration: that may take days.
        const isLasting = refusal.status === 404 && request.path.includes('clientconfiguration');
        if (isLasting || (place + kind) % refusals.length >= rounds) continue;
        await control('POST', 'answers', {...request, ...refusal});
        const {app, states, waitUntil, close} = await open(goal);
        let unused: unknown[] = [];
        // What comes in beside the start may be asked for only now.
        await waitUntil(async () => {
          unused = await control('GET', 'answers');
          return unused.length === 0;
        });
        const {state, appError} = app.store.values;
        const isAsked = askingStates.some(each => each !== goal && states.has(each));
        if (state !== goal || isAsked || unused.length > 0)
          failures.push({request, refusal, states: [...states], error: String(appError), unused});
        await close();
        await control('DELETE', 'answers');
      }
    }
    expect(failures).toEqual([]);
  },
  600_000,
);
