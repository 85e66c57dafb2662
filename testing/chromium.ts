import {execFileSync} from 'node:child_process';

/** Chromium heeds only the last such list, so that Playwright's own stands here, too. */
const disabledFeatures = [
  'AimEnabled',
  'AutoDeElevate',
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'BlockOriginHeaderModificationOnRedirect',
  'DestroyProfileOnBrowserClose',
  'DialMediaRouteProvider',
  'GlobalMediaControls',
  'HttpsUpgrades',
  'LensOverlay',
  'MediaRouter',
  'NetworkTimeServiceQuerying',
  'OptimizationHints',
  // A finger that draws sideways must not leave the page.
  'OverscrollHistoryNavigation',
  'PaintHolding',
  'ThirdPartyStoragePartitioning',
  'Translate',
  // The address bar's own pages cost each new window two seconds of a processor.
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  'WebUIOmniboxPopup',
];

const findChromium = (): string => {
  try {
    return execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim();
  } catch {
    throw new Error('Chromium is not on the PATH: install the package "chromium"');
  }
};

/** How every test opens its browser. */
export const getLaunchOptions = (): {executablePath: string; args: string[]} => ({
  executablePath: findChromium(),
  args: [
    '--autoplay-policy=no-user-gesture-required',
    '--disable-background-networking',
    '--no-first-run',
    `--disable-features=${disabledFeatures.join()}`,
  ],
});
