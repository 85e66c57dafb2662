import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('plays the last of ten channels pressed in a row, where the operator allows one stream', async () => {
  const visit = await application.open({settings: {streamLimit: 1}});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  const eleventh = await visit.page.evaluate(async () => (await mw.catalog.getAllChannels())[10]?.name);
  await visit.control('DELETE', 'requests');
  for (let presses = 0; presses < 10; presses++) {
    await visit.press('ChannelUp');
    await visit.page.waitForTimeout(60);
  }
  await expect.poll(visit.playing).toBe(eleventh);
  await visit.frames(25);
  await expect(visit.page.getByTestId(/error/).count()).resolves.toBe(0);

  await visit.openMenuItem('Search');
  const count = async (method: string) =>
    (await visit.requests('/concurrency-control')).filter(sign => sign.method === method).length;
  // The first channel was registered before.
  await expect.poll(async () => (await count('DELETE')) - (await count('POST'))).toBe(1);
});
