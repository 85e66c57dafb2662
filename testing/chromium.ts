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

/** On the PATH. */
export const findProgram = (name: string): string => {
  try {
    return execFileSync('which', [name], {encoding: 'utf8'}).trim();
  } catch {
    throw new Error(`${name} is not on the PATH: install the package "${name}"`);
  }
};

/** How every test opens its Chromium: the newest, unless it names another one. */
export const getLaunchOptions = (
  executablePath = findProgram('chromium'),
): {executablePath: string; args: string[]} => ({
  executablePath,
  args: [
    '--autoplay-policy=no-user-gesture-required',
    '--disable-background-networking',
    '--no-first-run',
    `--disable-features=${disabledFeatures.join()}`,
  ],
});
