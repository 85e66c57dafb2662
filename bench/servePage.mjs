// Builds a page of one module as the application is built, and serves it from this machine.
import {mkdtempSync, rmSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';

process.env.NODE_ENV = 'production';
const {build, preview} = await import('vite');
const root = path.resolve(import.meta.dirname, '..');

export async function servePage(entry) {
  const folder = mkdtempSync(path.join(tmpdir(), 'bench-'));
  const entryFile = path.join(root, 'bench/entry.jsx');
  writeFileSync(
    path.join(folder, 'index.html'),
    '<!doctype html><html><meta name="viewport" content="width=device-width"><body style="margin:0"><div id="root"></div><script type="module" src="./main.js"></script>',
  );
  const page = {
    name: 'page',
    enforce: 'pre',
    resolveId: source => (source.endsWith('/main.js') ? entryFile : null),
    load: id => (id === entryFile ? entry : null),
  };
  const config = {
    configFile: path.join(root, 'vite.config.ts'),
    logLevel: 'error',
    root: folder,
    plugins: [page],
    build: {outDir: path.join(folder, 'dist')},
  };
  const remove = () => rmSync(folder, {recursive: true, force: true});
  try {
    await build(config);
    const server = await preview({...config, preview: {host: '127.0.0.1', port: 0}});
    const close = async () => {
      await server.close();
      remove();
    };
    return {url: server.resolvedUrls.local[0], close};
  } catch (error) {
    remove();
    throw error;
  }
}
