/*
 * Follows one lazy emitter through not ready, ready and not ready again, collecting in `seen` what
 * each listener receives. Emptying the list with `splice(0)` makes each expectation cover only the
 * steps since the one before.
 */
import {expect, it} from 'vitest';
import {LazyEventEmitter} from '.';

it('gives the latest event to those who come late, and to nobody twice', () => {
  const emitter = new LazyEventEmitter<{entered: number; leaving: number}>();
  const seen: string[] = [];
  const gone = () => seen.push('gone');
  emitter.on('entered', n => seen.push(`poster ${n}`));
  emitter.notify('entered', 1);
  emitter.notify('entered', 2);
  emitter.on('entered', n => seen.push(`label ${n}`));
  emitter.on('entered', gone);
  emitter.off('entered', gone);
  expect(seen.splice(0)).toEqual(['poster 1', 'poster 2']);

  emitter.setReady(true);
  emitter.setReady(true);
  expect(seen.splice(0)).toEqual(['label 2']);

  emitter.notify('entered', 3);
  emitter.setReady(false);
  // Event 3 was notified while ready and so was not kept, which leaves this listener with nothing
  // to receive.
  emitter.on('entered', n => seen.push(`later label ${n}`));
  emitter.setReady(true);
  expect(seen).toEqual(['poster 3', 'label 3']);
});
