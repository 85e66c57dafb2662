/*
 * Measures the drawn fill against its track in both reading directions, and for blocked media,
 * where the fill has no width.
 */
import {afterEach, expect, it} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {directionManager} from '@/i18n/direction';
import {ProgressBar} from '.';

let view: Awaited<ReturnType<typeof mount>>;
// The direction is global to the document, so it is put back for the case that follows.
afterEach(async () => {
  directionManager.setRtl(false);
  document.documentElement.dir = 'ltr';
  await view.unmount();
});

it.each([
  {progress: 0.25, to: 50},
  {progress: 0.25, isRtl: true, to: 50},
  {progress: 0.25, mediaBlocked: true, to: 0},
])('grows from the left, and not for what is blocked: %j', async ({to, isRtl = false, ...props}) => {
  directionManager.setRtl(isRtl);
  document.documentElement.dir = isRtl ? 'rtl' : 'ltr';
  view = await mount(<ProgressBar {...props} style={{width: 200}} />);
  const track = view.host.firstElementChild?.firstElementChild;
  const [bar, fill] = [track, track?.firstElementChild].map(part => part?.getBoundingClientRect());
  // A quarter of 200 makes 50; a missing element yields NaN and fails the test.
  expect([(fill?.left ?? NaN) - (bar?.left ?? NaN), fill?.width]).toEqual([0, to]);
});
