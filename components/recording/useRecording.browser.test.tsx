import {NavigationContext} from '@react-navigation/native';
import {expect, it, vi} from 'vitest';
import {focusedNavigation} from '@/components/epg/testing/focusedNavigation';
import {createEvent} from '@/components/epg/testing/guide';
import {EventEmitter} from '@/foundation/events';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {installMw} from '@/testing/installMw';
import {useRecording} from './useRecording';

it('lets go of its event while it is not active', () => {
  const getRecordings = vi.fn(() => new Promise<never>(() => {}));
  const pvr: object = Object.assign(new EventEmitter(), {getRecordings});
  installMw({pvr, configuration: {isNPVREnabled: true}});
  const event = createEvent(0, 1);
  const hook = renderHook((active: boolean) => useRecording(event, {active}), true, {
    wrap: children => <NavigationContext value={focusedNavigation}>{children}</NavigationContext>,
  });
  expect(hook.current.recordingStateLoading).toBe(true);
  hook.rerender(false);
  expect(hook.current.recordingStateLoading).toBe(false);
  hook.rerender(true);
  expect(getRecordings).toHaveBeenCalledTimes(2);
  hook.unmount();
});
