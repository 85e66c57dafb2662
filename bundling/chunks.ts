// How the browser build is cut into files.
import type {Plugin} from 'vite';
import {isTelevision, type Audience} from './flags.ts';
import {root} from './shared.ts';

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
    handler: code => ({
      code: code.replace(
        /import\s*\{([^}]*)\}\s*from ['"]react-native['"];?/g,
        (statement, specifiers: string) =>
          specifiers
            .replace(/\/\/.*/g, '')
            .split(',')
            .map(specifier => specifier.trim())
            .filter(specifier => specifier && !specifier.startsWith('type '))
            .map(importDirectly)
            .join('') + statement.replace(/[^\n]/g, ''),
      ),
      // Every line stays where it was.
      map: null,
    }),
  },
};

/**
 * The stages of a start, each by the modules that it begins with. A stage is one file with all that these need and no
 * earlier stage has: left alone, the bundler makes two hundred files of them, which compress badly.
 */
export const stages: Record<string, {all: string[]; bigScreen?: string[]; touch?: string[]}> = {
  signIn: {
    all: [
      'web/index|LoginTree|NavigatingTree|CredentialsScreen|ScreensContainer|useTabs|ResourceSavingScene',
      // What the menu bar shares with home; else the sign-in would wait for all of that.
      'ProfileSelect|AvatarImage|usePendingStyling|MenuIconImage|NotificationsIndicator|MouseAwareView|LogoContext',
      'DebugPortals|useShouldRenderMenu|currentProfile|scrollReporter|IconButton|ErrorPopup',
      // What the back offices share with each other and with the screens.
      'PinProtectionLevel|pageIterators|iterators|UXManager|json',
      'createImageService|composeAdapter|refusals|dateRangeFilterParameter|Result|PlaybackSessionEvent',
      '(Content|ExternalContent|Event|LiveEvent|Channel|Title|Series|Product|Offer|Order)Object',
      'AccountDeletionErrorCode|transactionErrors|registrationVocabulary',
      'CustomSSOActionRequest|SecureStorage|(sso|bo)/Utils|md5|isAnswerLost',
    ],
    bigScreen: ['AppNavigationGrosso|BigScreenHeader'],
    touch: ['AppNavigationPiccolo|TouchScreenTop'],
  },
  restBackOffice: {all: ['CRV8Adapter']},
  home: {
    all: [
      'ReadyTree|HomeScreen|guideAround|usePagedDataSource|MediaTile|useDefaultMediaSwimlaneTiles|createContentFetcherFactory',
      'areas/Recommendations|getContent|getMediaActions|MediaPreview|MediaPreviewButtonsMenu|PromotionalBannerDetails|useBannerReports|useAutoRefresh',
    ],
    // The menu must open without a network, too.
    touch: ['UXMComponentStackPiccolo|PromotionalBannerPiccolo|ProfileSelectView|AppNavigationPopup'],
    bigScreen: ['UXMComponentStackGrosso|PromotionalBannerGrosso|AnimatedSwimlane|ProfileSelectView'],
  },
};

export const getFileGroups = (audience: Audience) => [
  // A television has its files at hand, and no start goes without the sign-in's: there they are one.
  ...(isTelevision(audience) ? [] : [{name: 'start', tags: ['$initial' as const], priority: 100}]),
  ...Object.entries(stages).map(([name, {all, bigScreen = [], touch = []}], index) => {
    const own = {television: bigScreen, oldTelevision: bigScreen, bigScreen, touch, any: []}[audience];
    return {name, test: new RegExp(`/(${[...all, ...own].join('|')})\\.(tsx?|html)$`), priority: 99 - index};
  }),
];

/** The first file lists hundreds of these names, so those of the small shared ones are short. */
export const nameFile = ({name, isDynamicEntry}: {name: string; isDynamicEntry: boolean}): string =>
  isDynamicEntry || name in stages ? 'assets/[name]-[hash].js' : 'assets/s-[hash].js';
