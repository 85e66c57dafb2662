import {existsSync} from 'node:fs';
import {unpackChromium, unpackFonts, unpackLibraries} from './unpackChromium.ts';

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

/** For a program that the machine may have nothing for. */
export const chromiumEnvironment = (): NodeJS.ProcessEnv => ({
  ...process.env,
  LD_LIBRARY_PATH: unpackLibraries(),
  ...(existsSync('/etc/fonts/fonts.conf') ? {} : {FONTCONFIG_FILE: unpackFonts()}),
});

/** How every test opens its Chromium: the newest, unless it names another one. */
export const getLaunchOptions = (
  version = 'newest',
): {executablePath: string; args: string[]; env: NodeJS.ProcessEnv} => ({
  executablePath: unpackChromium(version),
  env: chromiumEnvironment(),
  args: [
    '--autoplay-policy=no-user-gesture-required',
    '--disable-background-networking',
    '--no-first-run',
    `--disable-features=${disabledFeatures.join()}`,
  ],
});
