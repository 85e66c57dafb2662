import {chromium, firefox, type Browser} from 'playwright';
import {getLaunchOptions} from '@/testing/chromium';

/** The oldest Chromium is the oldest that the driver speaks to. */
export const browsers = {
  // With the bars that a mouse needs: they belong to the look.
  Chromium: () => chromium.launch({...getLaunchOptions(), ignoreDefaultArgs: ['--hide-scrollbars']}),
  'the oldest Chromium': () => {
    const {args, ...options} = getLaunchOptions('112');
    // A page that lives for seconds never earns back what optimising its script costs.
    return chromium.launch({...options, args: [...args, '--js-flags=--no-opt']});
  },
  Firefox: () =>
    firefox.launch({
      channel: 'moz-firefox',
      executablePath: '/usr/bin/firefox-esr',
      firefoxUserPrefs: {'media.autoplay.default': 0},
    }),
} satisfies Record<string, () => Promise<Browser>>;

/** For journeys that a viewer's browser may well change. */
export const desktopBrowsers = ['the oldest Chromium', 'Firefox'] as const;

export type BrowserName = keyof typeof browsers;
