// What a browser build knows of its device before it runs. As constants these take the other devices' code out of it.
import type {Plugin} from 'vite';

const ofBrowsers = {
  isWeb: true,
  isIOS: false,
  isAndroid: false,
  isTVOS: false,
  isATV: false,
  isAndroidLauncher: false,
  isAmazonFireTV: false,
  isAndroidMobile: false,
  isNativeMobileApp: false,
};

const ofBigScreens = {
  isBigScreen: true,
  usingZelvoFocusEngine: true,
  isMobile: false,
  isPhone: false,
  isAndroidMobileBrowser: false,
  isAmazonMobileBrowser: false,
  isIOSMobileBrowser: false,
};

/** Built for what any browser may open: a television of a certain make has a build of its own. */
const ofSites = {
  isTizen: false,
  isWebOS: false,
  isSTBBrowser: false,
  isGitlab: false,
};

const ofTelevisions = {
  ...ofBigScreens,
  isTV: true,
  isNonMobileWeb: true,
  isDesktopBrowser: false,
  isMobileBrowser: false,
  isAnyBrowser: false,
};

const ofDevices = {
  television: ofTelevisions,
  oldTelevision: ofTelevisions,
  bigScreen: {...ofBigScreens, ...ofSites},
  touch: {
    ...ofSites,
    isBigScreen: false,
    usingZelvoFocusEngine: false,
    isMobile: true,
    isTV: false,
    isDesktopBrowser: false,
  },
  any: {},
};

/** Whom a build is for. */
export type Audience = keyof typeof ofDevices;

export const isTelevision = (audience: Audience) => audience === 'television' || audience === 'oldTelevision';

/** The site, "web", has a second build for touch, a television's one for old browsers. */
const platforms: Record<string, Audience> = {
  web: 'bigScreen',
  stbbrowser: 'television',
  tizen: 'television',
  webos: 'television',
  vidaa: 'television',
  tabletbrowser: 'any',
  phonebrowser: 'any',
  gitlab: 'any',
};

export function getAudience(platform: string): Audience {
  const audience = platforms[platform.toLowerCase()];
  if (!audience) throw new TypeError(`PLATFORM is one of: ${Object.keys(platforms).join(', ')}`);
  return audience;
}

export const getKnownFlags = (audience: Audience): Record<string, boolean> => ({
  ...ofBrowsers,
  ...ofDevices[audience],
});

/** Takes the flags out of the imports, so that the bundler sees them as globals and puts their values in. */
export function knownFlags(audience: Audience): Plugin {
  const flags = getKnownFlags(audience);
  const flagImport = new RegExp(`(?<=[{,]\\s*)(${Object.keys(flags).join('|')})\\s*(,|(?=\\}))`, 'g');
  return {
    name: 'known-flags',
    apply: 'build',
    enforce: 'pre',
    transform: {
      filter: {code: "'@/foundation/platform'"},
      handler: code => ({
        code: code.replace(/import \{[^}]*\} from '@\/foundation\/platform'/g, statement =>
          statement.replace(flagImport, ''),
        ),
        map: null,
      }),
    },
    config: () => ({define: flags}),
  };
}
