import {fileURLToPath} from 'node:url';

const bundle = async () => {
  const {rolldown} = await import('rolldown');
  // As for the oldest televisions.
  const transform = {target: 'chrome68'};
  const build = await rolldown({input: fileURLToPath(new URL('kits.ts', import.meta.url)), transform});
  const {output} = await build.generate({minify: true});
  await build.close();
  return output[0].code;
};

let script: Promise<string> | undefined;

/** `kits.ts` as a browser takes it. */
export const kitsScript = () => (script ??= bundle());
