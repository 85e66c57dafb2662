import {afterAll, afterEach, expect, inject} from 'vitest';
import type {BrowserName} from './browsers';
import {Stage} from './Stage';

/** The stage of one test file. A journey fails on any error that its page did not catch. */
export const useApplication = (browser: BrowserName = 'the oldest Chromium'): Stage => {
  const stage = new Stage(inject('buildsFolder'), browser);
  afterEach(async () => expect(await stage.clear(), 'uncaught errors').toEqual([]));
  afterAll(() => stage.close());
  return stage;
};
