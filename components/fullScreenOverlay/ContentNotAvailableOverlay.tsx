/*
 * Shows a text on black above the whole application and keeps it mounted until its fade out has
 * ended. Turning visible on mounts the overlay during that same render, and the effect then starts
 * the matching fade. The end of the fade out feeds back into isMounted, which decides whether
 * anything is drawn.
 */
import {useState} from 'react';
import {ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLazyEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {FullScreenOverlay, type FullScreenOverlayProps} from './FullScreenOverlay';
import {useFadeInOut} from './useFadeInOut';

const styles = createStyles({
  overlay: {backgroundColor: constColors.black},
  content: {width: '100%'},
  text: {color: constColors.white, textAlign: 'center'},
});

interface Props extends Pick<
  FullScreenOverlayProps,
  'closeLabel' | 'onClose' | 'buttonLoading' | 'children'
> {
  visible: boolean;
  text?: string | undefined;
}

/** A black message over everything, which fades in and out. */
export function ContentNotAvailableOverlay({visible, text, children, ...overlayProps}: Props) {
  const [isMounted, setMounted] = useState(visible);
  if (visible && !isMounted) setMounted(true);
  // A fade out may end after visible has turned true again. Storing visible rather than false
  // keeps the overlay mounted in that case.
  const {fadeStyle, fadeIn, fadeOut} = useFadeInOut({onFadeOut: () => setMounted(visible)});

  useLazyEffect(() => {
    // An overlay that is already unmounted has nothing to fade out.
    if (visible) fadeIn();
    else if (isMounted) fadeOut();
  }, [visible]);

  if (!isMounted) return null;
  return (
    <FullScreenOverlay
      {...overlayProps}
      title=""
      buttonTheme={isBigScreen ? ZelvoButtonTheme.Primary : ZelvoButtonTheme.Quinary}
      overlayStyle={[styles.overlay, fadeStyle]}
      contentStyle={styles.content}
      debugName="ContentNotAvailableOverlay"
    >
      <ZelvoText textType={TextType.FullScreenOverlay} style={styles.text}>
        {text}
      </ZelvoText>
      {children}
    </FullScreenOverlay>
  );
}
