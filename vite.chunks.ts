// How the browser build is cut into files.
import type {Plugin} from 'vite';
import {root} from './vite.shared.ts';

/** What `web/react-native.ts` has beside, or in place of, the library's own. */
const ownNames: Record<string, string> = {
  Animated: `${root}web/Animated.ts`,
  TurboModuleRegistry: `${root}web/TurboModuleRegistry.ts`,
};

const importDirectly = (specifier: string): string => {
  const [name = '', local = name] = specifier.split(/\s+as\s+/);
  const own = ownNames[name];
  return own
    ? `import {${name} as ${local}} from '${own}';`
    : `import ${local} from 'react-native-web/dist/exports/${name.replace('unstable_', '')}';`;
};

/** Through the library's index, whatever any screen uses of it would come with the first page. */
export const directImports: Plugin = {
  name: 'direct-imports',
  apply: 'build',
  enforce: 'pre',
  transform: {
    filter: {code: /from ['"]react-native['"]/},
    handler: code =>
      code.replace(/import\s*\{([^}]*)\}\s*from ['"]react-native['"];?/g, (_, specifiers: string) =>
        specifiers
          .replace(/\/\/.*/g, '')
          .split(',')
          .map(specifier => specifier.trim())
          .filter(specifier => specifier && !specifier.startsWith('type '))
          .map(importDirectly)
          .join(''),
      ),
  },
};

/**
 * The stages of a start, each by the modules that it begins with. A stage is one file with all that these need and no
 * earlier stage has: left alone, the bundler makes two hundred files of them, which compress badly.
 */
const stages = {
  signIn: [
    'LoginTree|NavigatingTree|CredentialsScreen|ScreensContainer|useTabs|BigScreenHeader|ResourceSavingScene',
    // What the menu bar and the adapters share with home; else the sign-in would wait for all of that.
    'ProfileSelect|AvatarImage|usePendingStyling|MenuIconImage|NotificationsIndicator|MouseAwareView|LogoContext',
    'DebugPortals|useShouldRenderMenu|currentProfile|scrollReporter|PinProtectionLevel|pageIterators|iterators',
  ],
  home: [
    'ReadyTree|HomeScreen|usePagedDataSource|MediaTile|useDefaultMediaSwimlaneTiles|createContentFetcherFactory',
    'getMediaActions|MediaPreview|MediaPreviewButtonsMenu|PromotionalBannerDetails|useBannerReports|useAutoRefresh',
  ],
};

export const fileGroups = [
  {name: 'start', tags: ['$initial' as const], priority: 100},
  ...Object.entries(stages).map(([name, modules], index) => ({
    name,
    test: new RegExp(`/(${modules.join('|')})\\.tsx?$`),
    priority: 99 - index,
  })),
];
