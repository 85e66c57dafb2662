// Prints how long the browser runs script until the root component is registered, at a first start:
// `node bench/startup.mjs`. Fails over its limit.
import {execFileSync} from 'node:child_process';
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {chromium} from 'playwright';

process.env.NODE_ENV = 'production';
const {build, preview} = await import('vite');
const root = path.resolve(import.meta.dirname, '..');

const starts = 30;
/** Milliseconds on a desktop processor. */
const limit = 100;

// The start ends where the root component would be registered, so that none of its work counts.
const end = `
import {AppRegistry} from 'react-native';
AppRegistry.registerComponent = () => {
  performance.mark('registered');
  throw new Error('The measured part ends here');
};
`;
const measuredPart = {
  name: 'measured-part',
  enforce: 'pre',
  resolveId: source => (source === 'virtual:end' ? source : null),
  load: id => (id === 'virtual:end' ? end : null),
  transform: (code, id) => (id.endsWith('/web/main.ts') ? `import 'virtual:end';\n${code}` : null),
};

const folder = mkdtempSync(path.join(tmpdir(), 'startup-bench-'));
let server;
let browser;

const measureStart = async () => {
  const context = await browser.newContext({viewport: {width: 1920, height: 1080}});
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  // Counts the time on the processor only, not the waits for it.
  await devtools.send('Performance.enable', {timeDomain: 'threadTicks'});
  await page.goto(server.resolvedUrls.local[0]);
  await page.waitForFunction(() => performance.getEntriesByName('registered').length > 0);
  const {metrics} = await devtools.send('Performance.getMetrics');
  await context.close();
  return metrics.find(({name}) => name === 'ScriptDuration').value * 1000;
};

try {
  const config = {
    configFile: path.join(root, 'vite.config.ts'),
    logLevel: 'error',
    plugins: [measuredPart],
    build: {outDir: folder},
  };
  await build(config);
  server = await preview({...config, preview: {host: '127.0.0.1', port: 0}});
  const executablePath = execFileSync('which', ['chromium'], {encoding: 'utf8'}).trim();
  browser = await chromium.launch({executablePath});

  const times = [];
  while (times.length < starts) times.push(await measureStart());
  times.sort((a, b) => a - b);
  const [quickest] = times;
  const median = times[starts / 2];
  // Whatever else the machine does only adds to the time.
  console.log(
    `Root component registered after ${quickest.toFixed(1)} ms of script (limit ${limit}); ` +
      `half of ${starts} starts within ${median.toFixed(1)} ms`,
  );
  if (!(quickest <= limit)) process.exitCode = 1;
} finally {
  await browser?.close();
  await server?.close();
  rmSync(folder, {recursive: true, force: true});
}
