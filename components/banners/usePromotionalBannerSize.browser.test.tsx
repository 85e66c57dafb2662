/*
 * Checks that the side insets of a phone held sideways are taken off the width of a hero image.
 * The platform import comes first so that it is evaluated before the modules that follow.
 */
import '@/testing/platforms/phonebrowser';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {expect, it} from 'vitest';
import {page} from 'vitest/browser';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {PromotionalBannerMode} from './PromotionalBannerMode';
import {usePromotionalBannerSize} from './usePromotionalBannerSize';

it('ends before the notch of a phone that is held sideways', async () => {
  await page.viewport(844, 390);
  const hook = renderHook(() => usePromotionalBannerSize(PromotionalBannerMode.Hero, 1, 1), undefined, {
    wrap: children => (
      <SafeAreaInsetsContext value={{top: 0, left: 47, right: 47, bottom: 21}}>
        {children}
      </SafeAreaInsetsContext>
    ),
  });
  // 844 less 47 on either side is 750.
  expect(hook.current.imageSize.width).toBe(750);
  hook.unmount();
});
