// The built application before a local operator, opened in Chromium for measurements.
import {execFileSync} from 'node:child_process';
import {EventEmitter, once} from 'node:events';
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {setTimeout as wait} from 'node:timers/promises';
import {brotliCompressSync, gzipSync} from 'node:zlib';
import {chromium} from 'playwright';
import {startOperator} from '../operator/index.mjs';

process.env.NODE_ENV = 'production';
const {build} = await import('vite');
const root = path.resolve(import.meta.dirname, '..');

/**
 * Runs in the page before anything else: takes the first profile as soon as one is asked for, and tells the time of
 * `initialized`. Nobody reads the console; with developer tools attached, as here, each of its lines would cost time.
 */
const watchStart = () => {
  for (const level of ['debug', 'info', 'log', 'warn', 'error']) console[level] = () => {};
  let middleware;
  Object.defineProperty(globalThis, 'mw', {
    get: () => middleware,
    set(mw) {
      middleware = mw;
      mw.customer.on('ProfileChoiceRequired', () => mw.customer.setProfile(mw.customer.profiles[0]));
      mw.on('initialized', () => globalThis.tellInitialized(performance.now() / 1000));
    },
  });
};

/** Runs in the page: answers once the channel's picture is there. */
const watchChannel = async index => {
  const {players, catalog} = globalThis.mw;
  const channels = await catalog.getAllChannels();
  const picture = new Promise(resolve => {
    const onStream = ({target}) => target.requestVideoFrameCallback(resolve);
    document.addEventListener('loadedmetadata', onStream, {capture: true, once: true});
  });
  await Promise.all([players.main.start(1, channels[index]), picture]);
};

class Viewer {
  constructor(context, page, devTools, address, starts) {
    Object.assign(this, {context, page, devTools, address, starts});
  }

  /** Seconds from the page load to the end of the start. */
  start = async () => {
    await this.page.goto('about:blank');
    const [[seconds]] = await Promise.all([once(this.starts, 'initialized'), this.page.goto(this.address)]);
    // What the start has left for later is not the next start's.
    await this.page.waitForLoadState('networkidle');
    return seconds;
  };

  watch = index => this.page.evaluate(watchChannel, index);
  stop = () => this.page.evaluate(() => globalThis.mw.players.main.stop());
  slowDown = rate => this.devTools.send('Emulation.setCPUThrottlingRate', {rate});
  leave = () => this.context.close();

  /** Megabytes, buffers included. */
  async measureHeap() {
    await wait(3000);
    for (let round = 0; round < 3; round++) await this.devTools.send('HeapProfiler.collectGarbage');
    const {usedSize, backingStorageSize = 0} = await this.devTools.send('Runtime.getHeapUsage');
    return (usedSize + backingStorageSize) / 2 ** 20;
  }
}

class Application {
  visits = 0;

  constructor(browser, operator) {
    Object.assign(this, {browser, operator});
  }

  async open() {
    const url = this.operator.runUrl(`bench-${this.visits++}`);
    const context = await this.browser.newContext({viewport: {width: 1920, height: 1080}});
    return {context, page: await context.newPage(), url, address: `${url}/#?EXPOSE_MIDDLEWARE=true`};
  }

  /** What a new viewer's browser fetches until it can ask for a name: kilobytes of script and requests. */
  async loadFirstPage() {
    const {context, page, address} = await this.open();
    const responses = [];
    page.on('response', response => responses.push(response));
    await page.goto(address);
    await page.getByTestId('signIn').waitFor();
    const scripts = responses.filter(response => response.url().endsWith('.js'));
    const bodies = await Promise.all(scripts.map(script => script.body()));
    await context.close();
    const sizeWith = compress => bodies.reduce((sum, body) => sum + compress(body).length, 0) / 1024;
    return {gzip: sizeWith(gzipSync), brotli: sizeWith(brotliCompressSync), requests: responses.length};
  }

  async signIn({channels}) {
    const {context, page, url, address} = await this.open();
    await fetch(`${url}/control/settings`, {
      method: 'PATCH',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify({stations: channels}),
    });
    const starts = new EventEmitter();
    await page.exposeFunction('tellInitialized', seconds => void starts.emit('initialized', seconds));
    await page.addInitScript(watchStart);
    await page.goto(address);
    await page.getByTestId('username').fill('anna@kavrin.example');
    await page.getByTestId('password').fill('sunflower');
    await Promise.all([once(starts, 'initialized'), page.getByTestId('sign-in').click()]);
    return new Viewer(context, page, await context.newCDPSession(page), address, starts);
  }
}

export const withApplication = async measure => {
  const folder = mkdtempSync(path.join(tmpdir(), 'bench-'));
  let operator;
  let browser;
  try {
    await build({
      configFile: path.join(root, 'vite.config.ts'),
      logLevel: 'error',
      build: {outDir: folder, emptyOutDir: true},
    });
    operator = await startOperator({port: 0, static: folder});
    browser = await chromium.launch({
      executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
      args: ['--autoplay-policy=no-user-gesture-required'],
    });
    await measure(new Application(browser, operator));
  } finally {
    await browser?.close();
    await operator?.close();
    rmSync(folder, {recursive: true, force: true});
  }
};
