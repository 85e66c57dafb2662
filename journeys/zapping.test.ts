import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('plays the last of ten channels pressed in a row, where the operator allows one stream', async () => {
  const visit = await application.open({settings: {streamLimit: 1}});
  await visit.signInAsAnna();
  await visit.at('channel-1').click();
  await visit.frames(25);
  await visit.control('DELETE', 'requests');
  for (let number = 2; number <= 11; number++) {
    await visit.at(`channel-${number}`).press('Enter');
    await visit.page.waitForTimeout(60);
  }
  await visit.frames(25);
  await expect(visit.at('problem').count()).resolves.toBe(0);
  const shown = await visit.page.evaluate(() => mw.players.main.getCurrentMedia()?.name);
  await expect(visit.at('playing').textContent()).resolves.toBe(shown);

  await visit.at('stop').click();
  const count = async (method: string) =>
    (await visit.requests('/concurrency-control')).filter(sign => sign.method === method).length;
  // The first channel was registered before.
  await expect.poll(async () => (await count('DELETE')) - (await count('POST'))).toBe(1);
});
