import {execFileSync} from 'node:child_process';
import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {afterAll, expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';
import type {Visit} from '@/journeys/support/Visit';

const root = path.resolve(import.meta.dirname, '..');
const folder = mkdtempSync(path.join(tmpdir(), 'television-'));
const application = useApplication(folder);
afterAll(() => rmSync(folder, {recursive: true}));

/** A television finds its operator in the build itself. */
const build = async (url: string) => {
  const configuration = await fetch(`${url}/zvfd-deploy-override.json`);
  execFileSync('node_modules/.bin/vite', ['build', '--logLevel', 'error', '--outDir', folder], {
    cwd: root,
    env: {...process.env, PLATFORM: 'stbbrowser', LOCAL_CONFIGURATION: await configuration.text()},
  });
};

const press = async ({page}: Visit, ...keys: string[]) => {
  for (const key of keys) await page.keyboard.press(key);
};

it('is worked by the keys of a remote control alone, from the sign-in to the next channel', async () => {
  const visit = await application.open({before: build});
  const {keyboard} = visit.page;
  await visit.step('signIn');
  await press(visit, 'Enter');
  await keyboard.type('anna@kavrin.example');
  await press(visit, 'ArrowDown', 'Enter');
  await keyboard.type('sunflower');
  await press(visit, 'ArrowDown', 'Enter');
  await visit.step('profiles');
  await press(visit, 'Enter');
  await visit.step('ready');
  await visit.at('channel-3').waitFor();
  await press(visit, 'ArrowDown', 'ArrowDown', 'Enter');
  await expect.poll(() => visit.at('playing').textContent()).toBe('Kavrin Three');
  await visit.frames(25);
  await press(visit, 'ArrowDown', 'Enter');
  await expect.poll(() => visit.at('playing').textContent()).toBe('Channel Nord');
  await visit.frames(25);
  await press(visit, ...Array.from({length: 20}, () => 'ArrowDown'));
  const focused = visit.page.locator(':focus');
  await expect(focused.getAttribute('data-testid')).resolves.toBe('channel-24');
});
