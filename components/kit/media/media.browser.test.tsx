/*
 * Measures boxes and bars as drawn, so that rounding, reading direction and odd progress values
 * show in pixels.
 */
import {View} from 'react-native';
import {afterEach, expect, it} from 'vitest';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {directionManager} from '@/i18n/direction';
import {AspectRatio, MiniProgressBar, Ratio} from '.';

let view: Awaited<ReturnType<typeof mount>>;
afterEach(async () => {
  directionManager.setRtl(false);
  document.documentElement.dir = 'ltr';
  await view.unmount();
});

it('a box is as high as its ratio makes it, and its content fills it', async () => {
  view = await mount(
    <AspectRatio ratio={Ratio.RATIO_16_9} style={{width: 320}}>
      <View style={{flex: 1}} testID="content" />
    </AspectRatio>,
  );
  // 320 wide at 16 to 9 makes 180 high; without the element both are undefined and the test fails.
  const {width, height} = view.host.querySelector('[data-testid=content]')?.getBoundingClientRect() ?? {};
  expect([width, height]).toEqual([320, 180]);
});

// 0.996 is rounded to 1 and fills all 200, while NaN fills nothing. Only with
// textBasedDirectionEnabled does a bar in a right-to-left document fill from the right: a quarter
// of 200 then lies between 150 and 200.
it.each([
  {progress: 0.25, from: 0, to: 50},
  {progress: 0.996, from: 0, to: 200},
  {progress: NaN, from: 0, to: 0},
  {progress: 0.25, isRtl: true, from: 0, to: 50},
  {progress: 0.25, isRtl: true, textBasedDirectionEnabled: true, from: 150, to: 200},
])('progress fills a bar: $progress $isRtl', async ({from, to, isRtl = false, ...props}) => {
  directionManager.setRtl(isRtl);
  document.documentElement.dir = isRtl ? 'rtl' : 'ltr';
  view = await mount(<MiniProgressBar {...props} progressColor="red" style={{width: 200}} />);
  const bar = view.host.firstElementChild;
  const filled = bar?.firstElementChild?.getBoundingClientRect();
  const left = bar?.getBoundingClientRect().left ?? NaN;
  expect([(filled?.left ?? NaN) - left, (filled?.right ?? NaN) - left]).toEqual([from, to]);
});
