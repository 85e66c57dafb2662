/*
 * Checks how the hook deals with links whose media come late, fail, or can be read only after a
 * while.
 */
import {expect, it} from 'vitest';
import {pass, setUpScreen} from '@/components/player/testing/setUpScreen';
import {delay} from '@/foundation/core/async';
import {MediaType} from '@/foundation/domain/mediaKinds';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {usePlayerSource} from './usePlayerSource';

const getTitleById = async (id: string) => {
  // The older link answers after the newer one, so a hook that took whatever comes last would end
  // up with the wrong film.
  await delay(id === 'slow' ? 900 : 10);
  if (id === 'missing') throw new TypeError('not found');
  return createTitle(id);
};
const sourceType = MediaType.Title;

it('drops the answer to an older link, and tells of one that fails', async () => {
  const player = setUpScreen({catalog: {getTitleById}}).render(usePlayerSource, {id: 'slow', sourceType});
  player.rerender({id: 'missing', sourceType});
  // Long enough for both answers, the failure after 10 ms and the outdated film after 900.
  await pass(2000);
  expect(player.current).toEqual({source: undefined, hasFailed: true});
});

it('plays a linked film as soon as it can be read', async () => {
  let isDown = true;
  const catalog = {getTitleById: (id: string) => (isDown ? getTitleById('missing') : getTitleById(id))};
  const player = setUpScreen({catalog}).render(usePlayerSource, {id: 'film', sourceType});
  await pass(100);
  expect(player.current).toEqual({source: undefined, hasFailed: true});
  isDown = false;
  // Nothing here asks for another load: the hook has to recover by itself within this time.
  await pass(10_000);
  expect(player.current).toMatchObject({source: {id: 'film'}, hasFailed: false});
});
