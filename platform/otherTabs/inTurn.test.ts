import {expect, it} from 'vitest';
import {createVoidPromise} from '@/foundation/core/async';
import {inTurn} from './inTurn';

it('lets one task of a name run at a time, also after one that failed', async () => {
  const begun: string[] = [];
  const gate = createVoidPromise();
  const failing = inTurn('a', async () => {
    begun.push('first');
    await gate.promise;
    throw new TypeError('failed');
  });
  const next = inTurn('a', async () => begun.push('second'));
  await inTurn('b', async () => begun.push('other'));
  expect(begun).toEqual(['first', 'other']);
  gate.resolve();
  await expect(failing).rejects.toThrow('failed');
  await next;
  expect(begun).toEqual(['first', 'other', 'second']);
});
