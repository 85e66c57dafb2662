import {expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {useShareLink} from './useShareLink';

const open = vi.hoisted(() => vi.fn());
vi.mock(import('@/platform/share'), () => ({shareSheet: {open}}));

it('hands the link over; a failure is logged and ends there', async () => {
  const error = vi.spyOn(Log, 'error').mockReturnValue();
  const {current, unmount} = renderHook(useShareLink, undefined);
  const link = {message: 'Look', url: 'https://tv.example/asset'};
  open.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new TypeError('broken'));
  await expect(current.shareLink(link)).resolves.toBeUndefined();
  expect(error).not.toHaveBeenCalled();
  await expect(current.shareLink(link)).resolves.toBeUndefined();
  expect(error).toHaveBeenCalledTimes(1);
  expect(open.mock.calls).toEqual([[link], [link]]);
  unmount();
});
