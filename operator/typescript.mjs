import {readFile} from 'node:fs/promises';
import {fileURLToPath} from 'node:url';
import {transformSync} from 'rolldown/utils';

/** Lets Node load TypeScript by stripping the types: no build step, and a start in a fraction of a second. */
export const load = async (url, context, nextLoad) => {
  if (!url.endsWith('.ts')) {
    return nextLoad(url, context);
  }
  const path = fileURLToPath(url);
  const {code, errors} = transformSync(path, await readFile(path, 'utf8'));
  if (errors.length > 0) {
    throw new SyntaxError(`${path}: ${errors[0].message}`);
  }
  return {format: 'module', shortCircuit: true, source: code};
};
