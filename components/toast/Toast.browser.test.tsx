/*
 * Draws a toast with a fake clock and checks when its text goes and how often onClose is called.
 * Time moves only through pass, so the five seconds can be tested to the millisecond.
 */
import {act} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, expect, it, vi} from 'vitest';
import {IconType} from '@/components/kit/icons';
import {Toast} from './Toast';
import type {ToastConfig} from './ToastConfig';

afterEach(() => void vi.unstubAllGlobals().useRealTimers());

it('gives each new message its full time, and closes silently when the screen takes it back', async () => {
  // Only the timeouts are faked. Promises go on as usual, which the loading of the content needs.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', true).useFakeTimers({toFake: ['setTimeout', 'clearTimeout']});
  const page = document.createElement('div');
  const root = createRoot(page);
  const onClose = vi.fn();
  const draw = (toastConfig?: ToastConfig) =>
    act(async () => root.render(<Toast {...{toastConfig, onClose}} />));
  const show = (message: string) => draw({icon: IconType.CheckGreen, message});
  const pass = (time: number) => act(async () => void vi.advanceTimersByTime(time));

  // This one is there at the first draw and shows nothing, so the next message is the first to
  // appear.
  await show('was there at first');
  await show('first');
  // The content is loaded on demand; without this wait there might be no text to find.
  await act(() => vi.dynamicImportSettled());
  await pass(4000);
  await show('second');
  // The second message came at 4000, so the timer of the first would have ended at 5000. The text
  // is still there at 8999 and gone at 9000.
  await pass(4999);
  expect(page.textContent).toContain('second');
  await pass(1);
  expect(page.textContent).toBe('');
  expect(onClose).toHaveBeenCalledOnce();

  await show('third');
  await draw(undefined);
  // The full time passes after the message was taken back, and the count of one shows that its
  // timer was stopped.
  await pass(5000);
  expect(page.textContent).toBe('');
  expect(onClose).toHaveBeenCalledOnce();
  await act(async () => root.unmount());
});
