import {afterAll, afterEach, expect, inject} from 'vitest';
import {Stage} from './Stage';

/** The stage of one test file. A journey fails on any error that its page did not catch. */
export const useApplication = (): Stage => {
  const stage = new Stage(inject('buildsFolder'));
  afterEach(async () => expect(await stage.clear(), 'uncaught errors').toEqual([]));
  afterAll(() => stage.close());
  return stage;
};
