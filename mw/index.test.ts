/*
 * Importing '@/mw' for its side effect creates the middleware; uninitialize() must then replace
 * its modules with new ones, still uninitialized.
 */
import {expect, it} from 'vitest';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';
import '@/mw';

it('makes the real modules before storage, configuration and device facts are there, and again', async () => {
  const {bo, players} = mw;
  expect(boProxy.initialized).toBe(false);
  await mw.uninitialize();
  expect(mw.bo).not.toBe(bo);
  expect(mw.players).not.toBe(players);
  expect(mw.isInitialized).toBe(false);
});
