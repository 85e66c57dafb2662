// Some devices need a build of their own. It lies beside the first one, and the page loads one of the two.
import {build, type InlineConfig, type Plugin, type ResolvedConfig, type Rolldown} from 'vite';

interface SecondBuild {
  name: string;
  config: InlineConfig;
  /** Runs in the page. */
  isForDevice: (device: Navigator) => boolean;
  /** Whether the page itself chooses, without a file for it that would have to come first. */
  choosesInPage?: boolean;
}

/** Runs in the page. It says what `isMobile` will say. */
export const isTouchDevice = ({userAgent, maxTouchPoints}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>) =>
  !/Hisense|VIDAA|CrKey/.test(userAgent) &&
  (/Mobi|iPad|Android/.test(userAgent) || (/^(?!.*iPhone).*Mac/.test(userAgent) && maxTouchPoints > 1));

/** Runs in the page: whether the browser is older than the target of the first build. Chromium 97 brought `findLast`. */
export const isOldBrowser = () => !('findLast' in Array.prototype);

/**
 * Runs in the page when one of its first files has not come. No browser asks for it again, and a television has no key to
 * load its page anew. A page that a reload has brought waits longer.
 */
const loadAnew = (error: unknown) => {
  console.error(error);
  const visits = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const pause = visits.some(({type}) => type === 'reload') ? 20_000 : 2000;
  const wait = () => void setTimeout(look, pause * (1 + Math.random()));
  const look = () =>
    void fetch(location.href, {cache: 'no-store'})
      .then(async answer => ((await answer.text()).includes('id="root"') ? location.reload() : wait()))
      .catch(wait);
  wait();
};

const page = 'index.html';
const scriptTags = /<script type="module"[^>]*><\/script>|<link rel="modulepreload"[^>]*>/g;

/** The entry and what it imports, by their addresses. */
const findFirstFiles = (files: (Rolldown.OutputChunk | Rolldown.OutputAsset)[], folder: string): string =>
  JSON.stringify(
    files
      .flatMap(file =>
        file.type === 'chunk' && file.isEntry && file.facadeModuleId?.endsWith(page)
          ? [...file.imports, file.fileName]
          : [],
      )
      .map(name => name.replace('assets/', folder)),
  );

export function withSecondBuild({name, config, isForDevice, choosesInPage = false}: SecondBuild): Plugin {
  let building: ReturnType<typeof build> | undefined;
  let first: ResolvedConfig['build'] | undefined;
  return {
    name: 'with-second-build',
    apply: 'build',
    configResolved: ({build}) => void (first = build),
    buildStart() {
      building = build({
        ...config,
        configFile: false,
        logLevel: 'silent',
        build: {
          ...config.build,
          // The command line may have chosen these.
          ...(first && {outDir: first.outDir, sourcemap: first.sourcemap}),
          write: false,
          manifest: `.vite/manifest.${name}.json`,
          license: {fileName: `licenses.${name}.md`},
        },
      });
      // Its failure is told below, unless this build has failed first.
      building.catch(() => {});
    },
    generateBundle: {
      order: 'post',
      async handler(_options, bundle) {
        const second = await building;
        const html = bundle[page];
        if (!second || !('output' in second) || html?.type !== 'asset')
          return this.error('A build is missing');

        const choose = (folder: string) =>
          `Promise.all(((${String(isForDevice)})(navigator) ? ${findFirstFiles(second.output, folder)} : ${findFirstFiles(Object.values(bundle), folder)}).map(file => import(file))).catch(${String(loadAnew)});`;
        const writeChooser = () => {
          const file = this.emitFile({type: 'asset', name: 'chooser.js', source: choose('./')});
          return `<script type="module" src="./${this.getFileName(file)}"></script>`;
        };
        const chooser = choosesInPage
          ? `<script type="module">${choose('./assets/')}</script>`
          : writeChooser();
        html.source = String(html.source)
          .replace(scriptTags, '')
          .replace('</head>', () => `${chooser}</head>`);
        for (const file of second.output.filter(({fileName}) => !(fileName in bundle))) {
          const source = file.type === 'chunk' ? file.code : file.source;
          this.emitFile({type: 'asset', fileName: file.fileName, source});
        }
      },
    },
  };
}
