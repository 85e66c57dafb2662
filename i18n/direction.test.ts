import {expect, it, vi} from 'vitest';
import {doNothingAsync} from '@/foundation/core/functions';
import {DirectionManager, DirectionManagerEvent, FocusRtlHandler} from './direction';

const create = (isWeb: boolean, isRtl: boolean) => {
  // The stubbed isRtl keeps its starting value even after setRtl, so a changed manager.isRtl can
  // only come from what the manager itself remembers.
  const layoutDirection = {isRtl: () => isRtl, setRtl: vi.fn()};
  const reload = vi.fn();
  const changed = vi.fn();
  const manager = new DirectionManager({isWeb, layoutDirection, reload});
  manager.on(DirectionManagerEvent.DirectionChanged, changed);
  return {manager, layoutDirection, reload, changed};
};

it('turns a device round and restarts it once', () => {
  const {manager, layoutDirection, reload, changed} = create(false, false);
  manager.setRtl(false);
  expect(changed).not.toHaveBeenCalled();

  const options = {profileSelected: true, unmountApp: doNothingAsync};
  manager.setRtl(true, options);
  // The repeated call must end at the comparison with the current direction; otherwise the device
  // would restart twice.
  manager.setRtl(true, options);
  expect(layoutDirection.setRtl.mock.calls).toEqual([[true]]);
  expect(changed.mock.calls).toEqual([[{rtl: true}]]);
  expect(reload.mock.calls).toEqual([[options]]);
  expect([manager.isRtl, FocusRtlHandler.isRtl()]).toEqual([true, true]);
});

it('takes a device as it started', () => {
  const {manager, reload} = create(false, true);
  // The focus direction is shared by all managers, and constructing one overwrites it with the
  // host's direction.
  expect([manager.isRtl, FocusRtlHandler.isRtl()]).toEqual([true, true]);
  manager.setRtl(true);
  expect(reload).not.toHaveBeenCalled();
  manager.setRtl(false);
  expect(reload).toHaveBeenCalledOnce();
});

it('never restarts a browser, and tells it the first direction in any case', () => {
  const {manager, reload, changed} = create(true, false);
  expect(manager.isRtl).toBe(false);
  // The direction is still undefined here although isRtl reads false, so the first false counts as
  // a change and the second does not.
  manager.setRtl(false);
  manager.setRtl(false);
  manager.setRtl(true);
  expect(changed.mock.calls).toEqual([[{rtl: false}], [{rtl: true}]]);
  expect(reload).not.toHaveBeenCalled();
});
