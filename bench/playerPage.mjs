// The video player alone on a page, before a local operator, for measurements in Chromium.
import {execFileSync} from 'node:child_process';
import {mkdtemp, rm, writeFile} from 'node:fs/promises';
import {register} from 'node:module';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {chromium} from 'playwright';

process.env.NODE_ENV = 'production';
// The hooks affect only modules loaded after this call. The TypeScript modules below therefore
// come through await import; static imports would be loaded before any line here runs.
register('../operator/typescript.mjs', import.meta.url);
const {build} = await import('vite');
const {startOperator} = await import('../operator/startOperator.ts');
const {root, shared} = await import('../bundling/shared.ts');

/**
 * The caller's parameters are spread last, so they win over the default playerType.
 */
const entry = `
  import {getPlayerModule} from '@/platform/player';
  import {addPlayerView} from '@/platform/player/pictureBoxes';
  addPlayerView(1, document.getElementById('view'));
  window.setParameters = async parameters =>
    (await getPlayerModule()).setParameters(1, {playerType: 'main', ...parameters});
`;

const html = `<!doctype html>
  <div id="view" style="position:relative;width:1280px;height:720px"></div>
  <script type="module" src="entry.js"></script>`;

const buildPage = async folder => {
  // No such file needs to exist: the plugin gives the entry this path and supplies its text
  // itself. Null leaves every other module to the usual resolving and loading.
  const file = `${root}entry.js`;
  const plugin = {
    name: 'entry',
    resolveId: id => (id === 'virtual:entry' ? file : null),
    load: id => (id === file ? entry : null),
  };
  // The shared settings come first, so a key repeated below, such as plugins or build, replaces
  // the shared one whole and is not merged with it.
  await build({
    ...shared,
    root,
    configFile: false,
    logLevel: 'error',
    base: './',
    plugins: [plugin],
    build: {
      outDir: folder,
      target: 'es2022',
      chunkSizeWarningLimit: 2000,
      rolldownOptions: {input: 'virtual:entry', output: {entryFileNames: 'entry.js'}},
    },
  });
  await writeFile(path.join(folder, 'index.html'), html);
};

/** Gives `measure` the page with the player, its developer tools and the operator. */
export const withPlayerPage = async measure => {
  const folder = await mkdtemp(path.join(tmpdir(), 'bench-'));
  let operator;
  let browser;
  try {
    await buildPage(folder);
    operator = await startOperator({port: 0, static: folder});
    browser = await chromium.launch({
      executablePath: execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim(),
      args: ['--autoplay-policy=no-user-gesture-required'],
    });
    const page = await browser.newPage();
    const devTools = await page.context().newCDPSession(page);
    // Left for measure to call, so that it can first add init scripts or slow the network, and
    // call it again for a fresh page.
    const open = async () => {
      await page.goto(`${operator.url}/index.html`);
      await page.waitForFunction(() => 'setParameters' in window);
    };
    await measure({page, devTools, operator, open});
  } finally {
    // The operator serves from the folder, so the folder goes last.
    await browser?.close();
    await operator?.close();
    await rm(folder, {recursive: true, force: true});
  }
};

/**
 * Forty stations in turn: index 0 gives station-0001, 39 gives station-0040 and 40 starts again at
 * station-0001, so successive indexes always change the channel.
 */
export const channelAt = index => ({
  url: `/streams/live/station-${String((index % 40) + 1).padStart(4, '0')}/index.m3u8`,
  contentType: 'LIVE',
});
