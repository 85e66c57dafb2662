// Some devices need a build of their own. It lies beside the first one, and the page loads one of the two.
import {build, type InlineConfig, type Plugin, type ResolvedConfig, type Rolldown} from 'vite';

interface SecondBuild {
  name: string;
  config: InlineConfig;
  /** Runs in the page. */
  isForDevice: (device: Navigator) => boolean;
  /** Whether it is one classic script in place of modules. The page itself chooses then, for that, too, could be no module. */
  isOneScript?: boolean;
}

/** Runs in the page. It says what `isMobile` will say. */
export const isTouchDevice = ({userAgent, maxTouchPoints}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>) =>
  !/Hisense|VIDAA|CrKey/.test(userAgent) &&
  (/Mobi|iPad|Android/.test(userAgent) ||
    (maxTouchPoints > 1 &&
      (/^(?!.*iPhone).*Mac/.test(userAgent) ||
        (userAgent.includes('X11; Linux') && matchMedia('(pointer: coarse)').matches))));

/**
 * Runs in the page: whether the browser is older than the target of the first build (Chromium 97 brought `findLast`), or
 * the page lies in a television's package, from whose files browsers take no modules.
 */
export const needsOneScript = () => !location.protocol.startsWith('http') || !('findLast' in Array.prototype);

/** Runs in the page. */
const loadScript = (src: string) =>
  new Promise((onload, onerror) =>
    document.head.append(Object.assign(document.createElement('script'), {src, onload, onerror})),
  );

/**
 * Runs in the page when one of its first files has not come. No browser asks for it again, and a television has no key to
 * load its page anew. A page that a reload has brought waits longer. Old browsers read it as it stands here.
 */
const loadAnew = (error: unknown) => {
  console.error(error);
  const visits = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const pause = visits.some(({type}) => type === 'reload') ? 5000 : 2000;
  const wait = () => void setTimeout(look, pause * (1 + Math.random()));
  // Some servers call also a missing file good for ever.
  const renew = async (address: string) => {
    let answer = await fetch(address, {cache: 'force-cache'});
    if (!answer.ok) answer = await fetch(address, {cache: 'reload'});
    await answer.text();
    return answer.ok;
  };
  const look = () => {
    // What a device keeps in its own memory cannot be asked for.
    if (!location.protocol.startsWith('http')) return location.reload();
    fetch(location.href, {cache: 'no-store'})
      .then(async answer => {
        const text = await answer.text();
        const script = /[^"'`]*assets\/[^"'`]+\.js/.exec(text);
        // The page may have come before its files.
        if (!text.includes('id="root"') || (script && !(await renew(script[0])))) return wait();
        const lost = performance.getEntriesByType('resource').map(({name}) => name);
        await Promise.all(
          lost.filter(name => name.startsWith(location.origin) && name.endsWith('.js')).map(renew),
        );
        return location.reload();
      })
      .catch(wait);
  };
  wait();
};

/** Stands in the page before a script that may be lost itself. `docs/operating.md` names its hash. */
const guard =
  '<script>(guard => addEventListener("error", ({target}) => ' +
  `target === guard.nextElementSibling && (${String(loadAnew)})(target.src), true))(document.currentScript)</script>`;

const page = 'index.html';
const scriptTags = /<script type="module"[^>]*><\/script>|<link rel="modulepreload"[^>]*>/g;

/** The file of a stage of the start. */
const findStage = (files: (Rolldown.OutputChunk | Rolldown.OutputAsset)[], stage: string): string => {
  const file = files.find(({fileName}) => fileName.startsWith(`assets/${stage}-`));
  if (!file) throw new TypeError(`No file holds ${stage}`);
  return file.fileName;
};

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

/** Runs in the page: what every start asks for after its first files comes beside them. */
const fetchAhead = (script: string) => {
  for (const link of [
    {rel: 'modulepreload', href: script},
    {rel: 'preload', as: 'fetch', crossOrigin: 'anonymous', href: 'zvfd-deploy-override.json'},
  ])
    document.head.append(Object.assign(document.createElement('link'), link));
};

export function withSecondBuild({name, config, isForDevice, isOneScript = false}: SecondBuild): Plugin {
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

        const loadModule = 'file => import(file)';
        const isChosen = `(${String(isForDevice)})(navigator)`;
        const choose = (folder: string) =>
          `Promise.all(${isChosen}` +
          ` ? ${findFirstFiles(second.output, folder)}.map(${isOneScript ? String(loadScript) : loadModule})` +
          ` : ${findFirstFiles(Object.values(bundle), folder)}.map(${loadModule})).catch(${String(loadAnew)});`;
        const writeChooser = () => {
          const next = [second.output, Object.values(bundle)].map(files => findStage(files, 'signIn'));
          const ahead = `(${String(fetchAhead)})(${JSON.stringify(next)}[${isChosen} ? 0 : 1]);`;
          const file = this.emitFile({type: 'asset', name: 'chooser.js', source: choose('./') + ahead});
          return `${guard}<script type="module" src="./${this.getFileName(file)}"></script>`;
        };
        const chooser = isOneScript ? `<script>${choose('./assets/')}</script>` : writeChooser();
        html.source = String(html.source)
          .replace(scriptTags, '')
          .replace('</body>', () => `${chooser}</body>`);
        for (const file of second.output.filter(({fileName}) => !(fileName in bundle))) {
          const source = file.type === 'chunk' ? file.code : file.source;
          this.emitFile({type: 'asset', fileName: file.fileName, source});
        }
      },
    },
  };
}
