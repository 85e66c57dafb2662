/*
 * Draws its children in a portal above the screens, with or without a shade, while it is visible
 * and its navigation context is not blurred. Closing is a request: Back, a click away and a
 * blurred context lead to onClose unless preventClosingOnBack is set, and it is for the owner to
 * change visible in answer. Big screens get a focus layer around the children, other devices the
 * bare children.
 */
import type {ComponentProps, ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {
  FocusLayer,
  FocusParent,
  highestFocusPriority,
  PortalLayerPriority,
  type EnterStrategy,
} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {
  useChangeEffect,
  useIsScreenFocused,
  useLazyValue,
  useScreenInfo,
  useTestID,
} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {getValue} from '@/foundation/ui/screen';
import {Overlay} from './Overlay';
import {useKeyboardDismissal} from './useKeyboardDismissal';
import {ZelvoModal} from './ZelvoModal';

const styles = createStyles({
  place: {position: 'absolute'},
  overlay: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: isBigScreen ? 'center' : 'flex-end',
  },
  content: {alignItems: 'center', width: getValue({defaultValue: 590, tablet: 793, mobile: 335})},
});

/**
 * Shared by the modals of the whole application, so that those without a debugName can be told
 * apart: Modal(0), then Modal(1).
 */
let instances = 0;

export interface ModalProps {
  visible?: boolean | undefined;
  /** Asked to close by the Back key, a click beside the content or a screen that leaves. */
  onClose?: (() => void) | undefined;
  /** Nothing closes the modal but its owner; Back goes to the screen below. */
  preventClosingOnBack?: boolean | undefined;
  layerPriority?: PortalLayerPriority | undefined;
  overlay?: boolean | undefined;
  /** Of the overlay. */
  style?: ComponentProps<typeof Overlay>['style'];
  contentStyle?: StyleProp<ViewStyle>;
  /** Of the whole window. */
  containerStyle?: StyleProp<ViewStyle>;
  focusEnterStrategy?: EnterStrategy | undefined;
  /** A new value builds the overlay anew. */
  overlayKey?: string | undefined;
  debugName?: string | undefined;
  testID?: string | undefined;
  children?: ReactNode;
}

/** Content above the screens that has the focus, the Back key and the mouse to itself. */
export function Modal({
  visible = false,
  onClose = doNothing,
  preventClosingOnBack = false,
  layerPriority = PortalLayerPriority.ModalRegular,
  overlay = true,
  style,
  contentStyle,
  containerStyle,
  focusEnterStrategy,
  overlayKey,
  debugName: givenName,
  children,
  ...others
}: ModalProps) {
  const defaultName = useLazyValue(() => `Modal(${instances++})`);
  const debugName = givenName ?? defaultName;
  const testID = useTestID(others, 'Modal') || 'modal';
  const {size} = useScreenInfo();
  const {inBlurredNavigationContext} = useIsScreenFocused();
  // A blurred context hides the modal even while visible is true. If the owner leaves visible as
  // it is, the modal comes back together with the context.
  const isShown = visible && !inBlurredNavigationContext;

  // Serves the click away and the blurred context. Back takes another way: ZelvoModal gets the
  // plain onClose and makes the same check itself.
  const requestClose = () => {
    if (!preventClosingOnBack) onClose();
  };
  // The list holds the context alone, so a change of visible by itself asks the owner nothing.
  useChangeEffect(() => {
    if (inBlurredNavigationContext && visible) requestClose();
  }, [inBlurredNavigationContext]);
  useKeyboardDismissal(visible);

  // Has to stay below the hooks, which React needs in the same order whether the modal is shown or
  // not.
  if (!isShown) return null;
  // Holds the platform's width to the screen: 590 becomes 500 on a screen 500 wide. Coming last,
  // contentStyle can override both.
  const boxStyle = [styles.content, {maxWidth: size.width}, contentStyle];
  const content = (
    <View style={boxStyle} testID={testID}>
      {isBigScreen ? (
        <FocusLayer
          priority={layerPriority}
          enterStrategy={focusEnterStrategy}
          style={boxStyle}
          debugName={`${debugName}.layer`}
        >
          {children}
        </FocusLayer>
      ) : (
        children
      )}
    </View>
  );
  return (
    <FocusParent
      focusPriority={highestFocusPriority}
      debugName={`${debugName}.outerParent`}
      style={styles.place}
    >
      <ZelvoModal
        layerPriority={layerPriority}
        preventClosingOnBack={preventClosingOnBack}
        onRequestClose={onClose}
        containerStyle={containerStyle}
      >
        {overlay ? (
          <Overlay key={overlayKey} style={[styles.overlay, style]} onClickAway={requestClose}>
            {content}
          </Overlay>
        ) : (
          content
        )}
      </ZelvoModal>
    </FocusParent>
  );
}
