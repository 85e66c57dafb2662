import {expect, it} from 'vitest';
import {useApplication} from './useApplication';

const application = useApplication('/tmp/zapweb');

it.each([0, 60, 150])(
  'plays the last of ten channels pressed %i ms apart, where the operator allows one stream',
  async pause => {
    const visit = await application.open({settings: {streamLimit: 1}});
    await visit.signInAsAnna();
    await visit.at('channel-1').click();
    await visit.frames(25);
    await visit.control('DELETE', 'requests');
    for (let number = 2; number <= 11; number++) {
      await visit.at(`channel-${number}`).press('Enter');
      await visit.page.waitForTimeout(pause);
    }
    await visit.frames(25);
    await expect(visit.at('problem').count()).resolves.toBe(0);
    const last = await visit.page.evaluate(() => mw.players.main.getCurrentMedia()?.name);
    await expect(visit.at('playing').textContent()).resolves.toBe(last);

    const signs = await visit.requests('/concurrency-control');
    const ids = (method: string) =>
      signs.filter(sign => sign.method === method).map(({body}) => JSON.parse(body).external_stream_id);
    // The first one was opened before.
    expect(ids('DELETE')).toHaveLength(ids('POST').length);
    await visit.at('stop').click();
    await expect
      .poll(async () => (await visit.requests('/concurrency-control')).length)
      .toBe(signs.length + 1);
  },
);
