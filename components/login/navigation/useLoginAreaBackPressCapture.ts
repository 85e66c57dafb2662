import {useAnyModalVisible} from '@/components/kit/portals';
import {useBackPressCapture, useIsScreenFocused} from '@/foundation/hooks';
import {mw} from '@/mw/mw';

/** Takes the Back key while neither the keyboard, a dialog nor another screen should have it. */
export function useLoginAreaBackPressCapture(handler: () => boolean): void {
  const isModalVisible = useAnyModalVisible();
  const {isScreenBlurred} = useIsScreenFocused();
  // The keyboard comes and goes without a drawing, so it is asked at the press.
  useBackPressCapture(() => !mw.system.isKeyboardFocused() && handler(), !isModalVisible && !isScreenBlurred);
}
