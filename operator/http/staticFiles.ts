import {readFile, stat} from 'node:fs/promises';
import {extname, resolve, sep} from 'node:path';
import {Reply} from './answers.ts';

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.mjs': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.map': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.ico': 'image/x-icon',
  '.ttf': 'font/ttf',
  '.woff': 'font/woff',
  '.woff2': 'font/woff2',
  '.wasm': 'application/wasm',
  '.mp3': 'audio/mpeg',
  '.txt': 'text/plain; charset=utf-8',
};

const decoded = (path: string) => {
  try {
    return decodeURIComponent(path);
  } catch {
    return undefined;
  }
};

const isFile = async (path: string) => {
  try {
    return (await stat(path)).isFile();
  } catch {
    return false;
  }
};

/** The payment providers' scripts come from their own hosts; here the bank's stand in for them. */
const withPaymentKits = (page: string) =>
  page.replace('</body>', '<script type="module" async src="./bank/kits.js"></script></body>');

/** A file of the browser build, if there is one. Names with a hash in them never change, everything else is asked for again. */
export const staticFile = async (root: string, path: string) => {
  const name = decoded(path);
  if (name === undefined || name.includes('\0')) {
    return undefined;
  }
  const asked = resolve(root, `.${name}`);
  if (asked !== resolve(root) && !asked.startsWith(resolve(root) + sep)) {
    return undefined;
  }
  const file = path.endsWith('/') ? resolve(asked, 'index.html') : asked;
  if (!(await isFile(file))) {
    return undefined;
  }
  const content = await readFile(file);
  return new Reply(200, file.endsWith('.html') ? withPaymentKits(content.toString('utf8')) : content, {
    'Content-Type': types[extname(file)] ?? 'application/octet-stream',
    'Cache-Control':
      /[.-][\w-]{8,}\.\w+$/.test(file) && !file.endsWith('.html')
        ? 'max-age=31536000, immutable'
        : 'no-cache',
  });
};
