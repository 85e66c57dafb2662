/*
 * Journeys through live television that change channels faster than playback can follow, hide the
 * tab or reload the page. Each signs in, opens the channels and polls `visit.playing` for the name
 * that must win in the end. Where `streamLimit` is 1, a stream that is not given back would block
 * the next one, so these tests also look for error elements.
 */
import {expect, it} from 'vitest';
import {useApplication} from '@/journeys/support/useApplication';

const application = useApplication();

it('plays the last of ten channels pressed in a row, where the operator allows one stream', async () => {
  const visit = await application.open({settings: {streamLimit: 1}});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  // Index 10 is the eleventh channel: playback starts at the first, and ten presses lead ten
  // further.
  const eleventh = await visit.page.evaluate(async () => (await mw.catalog.getAllChannels())[10]?.name);
  // Forgets the requests so far, so that the counts below begin with the presses.
  await visit.control('DELETE', 'requests');
  for (let presses = 0; presses < 10; presses++) {
    await visit.press('ChannelUp');
    await visit.page.waitForTimeout(60);
  }
  await expect.poll(visit.playing).toBe(eleventh);
  await visit.frames(25);
  await expect(visit.page.getByTestId(/error/).count()).resolves.toBe(0);

  await visit.openMenuItem('Search');
  // Counts the requests by method. If three channels were registered since the clearing, four must
  // have been released: 4 - 3 = 1.
  const count = async (method: string) =>
    (await visit.requests('/concurrency-control')).filter(sign => sign.method === method).length;
  // The first channel was registered before.
  await expect.poll(async () => (await count('DELETE')) - (await count('POST'))).toBe(1);
});

it('plays on the return what was chosen last, however soon the tab was hidden', async () => {
  const visit = await application.open();
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await visit.setHidden(true);
  await visit.page.waitForTimeout(2000);
  await expect(visit.isPlaying()).resolves.toBe(false);
  await visit.setHidden(false);
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);

  await visit.press('ChannelUp', 'ChannelUp');
  await visit.setHidden(true);
  await visit.page.waitForTimeout(2000);
  await expect(visit.isPlaying()).resolves.toBe(false);
  await visit.setHidden(false);
  // Two presses from Kavrin One lead to Kavrin Three, though the tab was hidden right after them.
  await expect.poll(visit.playing).toBe('Kavrin Three');
  await visit.frames(25);
});

it('may go on after a reload, where the operator allows one stream', async () => {
  const visit = await application.open({settings: {streamLimit: 1}});
  await visit.signInAsAnna();
  await visit.openMenuItem('Live TV');
  await visit.frames(25);
  await visit.page.reload();
  const profiles = visit.at('modal_profile_select');
  await visit.at('menubar').or(profiles).first().waitFor({state: 'attached'});
  // The reload may end at the choice of a profile or directly at the menu, so both are awaited
  // above.
  if (await profiles.count()) await visit.chooseProfile('Anna');
  await visit.goTo('/zapper');
  await expect.poll(visit.playing).toBe('Kavrin One');
  await visit.frames(25);
  await expect(visit.page.getByTestId(/error/).count()).resolves.toBe(0);
});
