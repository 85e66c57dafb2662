// Calls the default export of a TypeScript module with a stage: the built application, Chromium and the local operator.
//   node scripts/onStage.mjs FILE [its arguments]
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import './packages.mjs';

const {createServer, createServerModuleRunner} = await import('vite');

const root = path.resolve(import.meta.dirname, '..');
const [file, ...args] = process.argv.slice(2);

const server = await createServer({
  root,
  configFile: false,
  resolve: {alias: {'@': root}},
  server: {middlewareMode: true, ws: false, watch: null},
  optimizeDeps: {noDiscovery: true},
});
const modules = createServerModuleRunner(server.environments.ssr, {hmr: false});
const builds = mkdtempSync(path.join(tmpdir(), 'builds-'));
const {Stage} = await modules.import('/journeys/support/Stage.ts');
const stage = new Stage(builds);
try {
  await (await modules.import(path.resolve(file))).default(stage, args);
} finally {
  await stage.close();
  await server.close();
  rmSync(builds, {recursive: true, force: true});
}
