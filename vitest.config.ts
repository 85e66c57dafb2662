import {playwright} from '@vitest/browser-playwright';
import {defineConfig} from 'vitest/config';
import {getLaunchOptions} from './testing/chromium.ts';
import {root, shared} from './bundling/shared.ts';
import {keepModules} from './testing/keepModules.ts';
import {LongestFirst} from './testing/LongestFirst.ts';

/** A busy machine is no failure. */
const patience = 90_000;
const expect = {poll: {timeout: 10_000}};
/** Only where a real browser keeps time; `npm test` names each test that needed it. */
const retry = 1;

const browserTests = '**/*.browser.test.{ts,tsx}';
const outside = ['**/node_modules/**', 'dist/**'];

export default defineConfig({
  test: {
    silent: 'passed-only',
    sequence: {sequencer: LongestFirst},
    projects: [
      {
        ...shared,
        root,
        test: {
          name: 'node',
          setupFiles: ['testing/setup.ts'],
          environment: 'node',
          testTimeout: patience,
          expect,
          hookTimeout: patience,
          include: ['**/*.test.{ts,tsx}'],
          exclude: [...outside, browserTests, 'journeys/**'],
          server: {deps: {inline: [/react-native/, /@react-navigation/]}},
        },
      },
      {
        ...shared,
        root,
        test: {
          name: 'journeys',
          include: ['journeys/**/*.test.ts'],
          globalSetup: ['journeys/support/buildsSetup.ts'],
          testTimeout: 120_000,
          // Each is a browser that plays video.
          maxWorkers: 5,
          sequence: {groupOrder: 1},
          expect,
          retry,
          hookTimeout: 60_000,
        },
      },
      {
        ...shared,
        root,
        plugins: [keepModules],
        test: {
          name: 'browser',
          setupFiles: ['testing/setup.ts', 'testing/browserSetup.ts'],
          globalSetup: ['testing/operatorSetup.ts'],
          include: [browserTests],
          exclude: outside,
          testTimeout: patience,
          expect,
          retry,
          hookTimeout: patience,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: {width: 1920, height: 1080},
            provider: playwright({launchOptions: getLaunchOptions()}),
            instances: [{browser: 'chromium'}],
          },
        },
      },
    ],
  },
});
