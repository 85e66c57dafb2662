import {defineConfig} from 'vite';
import {root, shared} from './vite.shared.ts';

const operator = process.env.OPERATOR_URL;

export default defineConfig({
  ...shared,
  root: `${root}web`,
  base: './',
  build: {
    outDir: `${root}dist/web`,
    emptyOutDir: true,
    target: 'es2022',
    manifest: 'manifest.json',
    chunkSizeWarningLimit: 2000,
  },
  server: {
    host: '127.0.0.1',
    fs: {allow: [root]},
    ...(operator ? {proxy: {'/zvfd-deploy-override.json': operator}} : {}),
  },
});
