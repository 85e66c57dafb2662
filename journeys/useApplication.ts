/*
 * Starts one operator and one Chromium before the tests of a file and closes both after the last.
 * Each `open` takes a run address and a browser context of its own, prepares the operator and only
 * then enters the application. The contexts are closed after each test, while browser and operator
 * live on.
 */
import {execFileSync} from 'node:child_process';
import path from 'node:path';
import {chromium, type Browser} from 'playwright';
import {afterAll, afterEach, beforeAll} from 'vitest';
import {startOperator, type Operator} from '@/operator/startOperator';
import {Visit} from './Visit';

const root = path.resolve(import.meta.dirname, '..');

interface Preparation {
  /** Of the operator. */
  settings?: object;
  /** Gets the address of the operator that the visit will have. */
  before?: (url: string) => Promise<void>;
}

/** Serves the built application from a local operator and opens it in Chromium, for one test file. */
export const useApplication = (folder = path.join(root, 'dist/web')) => {
  let operator: Operator;
  let browser: Browser;
  // Never reset between tests, so that no two visits of a file share a run: journey-0, then
  // journey-1.
  let visits = 0;

  beforeAll(async () => {
    operator = await startOperator({port: 0, static: folder});
    // Takes the Chromium on the PATH; without one `which` fails, and the hook with it.
    browser = await chromium.launch({
      executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
      args: ['--autoplay-policy=no-user-gesture-required', '--disable-background-networking'],
    });
  });
  afterEach(() => Promise.all(browser.contexts().map(context => context.close())));
  afterAll(async () => {
    await browser.close();
    await operator.close();
  });

  const newPage = async () => (await browser.newContext({viewport: {width: 1920, height: 1080}})).newPage();

  return {
    newPage,
    open: async ({settings, before}: Preparation = {}): Promise<Visit> => {
      const url = operator.runUrl(`journey-${visits++}`);
      const visit = new Visit(await newPage(), url);
      // Both preparations precede `enter`, so that the page's first requests already meet them.
      await before?.(url);
      if (settings) await visit.control('PATCH', 'settings', settings);
      await visit.enter();
      return visit;
    },
  };
};
