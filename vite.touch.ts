// The site is built twice, for big screens and for touch, so that neither device loads the other's views.
import {build, type InlineConfig, type Plugin, type Rolldown} from 'vite';

/** Runs in the page. It says what `isMobile` will say. */
export const isTouchDevice = ({userAgent, maxTouchPoints}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>) =>
  !/Hisense|VIDAA|CrKey/.test(userAgent) &&
  (/Mobi|iPad|Android/.test(userAgent) || (/^(?!.*iPhone).*Mac/.test(userAgent) && maxTouchPoints > 1));

const page = 'index.html';
const scriptTags = /<script type="module"[^>]*><\/script>|<link rel="modulepreload"[^>]*>/g;

/** The entry and what it imports, by their addresses among the other scripts. */
const findFirstFiles = (files: (Rolldown.OutputChunk | Rolldown.OutputAsset)[]): string =>
  JSON.stringify(
    files
      .flatMap(file => (file.type === 'chunk' && file.isEntry ? [...file.imports, file.fileName] : []))
      .map(name => name.replace('assets/', './')),
  );

/** Lays the touch build beside this one, and lets the page choose between the two. */
export function withTouchBuild(touchConfig: InlineConfig): Plugin {
  let building: ReturnType<typeof build> | undefined;
  return {
    name: 'with-touch-build',
    apply: 'build',
    buildStart() {
      building = build({
        ...touchConfig,
        configFile: false,
        logLevel: 'silent',
        build: {...touchConfig.build, write: false, manifest: 'manifest.touch.json'},
      });
      // Its failure is told below, unless this build has failed first.
      building.catch(() => {});
    },
    generateBundle: {
      order: 'post',
      async handler(_options, bundle) {
        const touch = await building;
        const html = bundle[page];
        if (!touch || !('output' in touch) || html?.type !== 'asset') return this.error('A build is missing');

        const chooser = this.emitFile({
          type: 'asset',
          name: 'chooser.js',
          source: `for (const file of (${String(isTouchDevice)})(navigator) ? ${findFirstFiles(touch.output)} : ${findFirstFiles(Object.values(bundle))}) import(file);`,
        });
        html.source = String(html.source)
          .replace(scriptTags, '')
          .replace('</head>', `<script type="module" src="./${this.getFileName(chooser)}"></script></head>`);
        for (const file of touch.output.filter(({fileName}) => !(fileName in bundle))) {
          const source = file.type === 'chunk' ? file.code : file.source;
          this.emitFile({type: 'asset', fileName: file.fileName, source});
        }
      },
    },
  };
}
