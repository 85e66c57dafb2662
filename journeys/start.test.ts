import {spawn} from 'node:child_process';
import path from 'node:path';
import {createInterface} from 'node:readline';
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it.each(['desktop', 'television'])('npm start shows the sign-in on a %s', async device => {
  const options = ['--silent', 'start', '--', '--device', device, '--port', '0'];
  const start = spawn('npm', options, {cwd: path.resolve(import.meta.dirname, '..'), detached: true});
  try {
    let address: string | undefined;
    for await (const line of createInterface(start.stdout)) {
      address = /client .*(http:\S+)/.exec(line)?.[1];
      if (address) break;
    }
    const page = await application.newPage();
    const errors: string[] = [];
    page.on('console', message => message.type() === 'error' && errors.push(message.text()));
    // The development server makes some eight hundred files for the first page.
    await page.goto(address ?? '', {waitUntil: 'commit'});
    await page.getByTestId('input_username').waitFor({timeout: 90_000});
    expect(await page.getByTestId('button_browse_without_account').isVisible()).toBe(true);
    expect(errors).toEqual([]);
  } finally {
    if (start.pid) process.kill(-start.pid);
  }
});
