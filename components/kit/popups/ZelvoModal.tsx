/*
 * Fills the window through a portal at the given priority and traps the focus inside. The Back key
 * and leaving the page run the same handler, which asks the owner to close unless that is
 * prevented.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent, type PortalLayerPriority} from '@/components/kit/focus';
import {ZelvoDynamicPortal} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {isWeb} from '@/foundation/platform';
import {useOnPageLeft} from './useOnPageLeft';

// The page may be scrolled. The toolkit's types know no such position.
const inBrowsers: object = isWeb ? {position: 'fixed'} : {};
/**
 * The spread comes second so that 'fixed' replaces 'absolute' on the web; the type object hides
 * the value from the style check.
 */
const {window} = createStyles({window: {...StyleSheet.absoluteFill, ...inBrowsers}});

interface Props {
  layerPriority: PortalLayerPriority;
  preventClosingOnBack: boolean;
  onRequestClose: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The whole window, above all screens, for as long as it is drawn. */
export function ZelvoModal({
  layerPriority,
  preventClosingOnBack,
  onRequestClose,
  containerStyle,
  children,
}: Props) {
  // Returns true when the key has been used up here, and false to let it pass on when closing is
  // prevented.
  const takeBackKey = () => {
    if (!preventClosingOnBack) onRequestClose();
    return !preventClosingOnBack;
  };
  useOnPageLeft(takeBackKey);
  return (
    <ZelvoDynamicPortal priority={layerPriority} onBackPressCapture={takeBackKey}>
      <FocusParent trapFocus debugName="ZelvoModal" style={StyleSheet.absoluteFill}>
        <View style={[window, containerStyle]}>{children}</View>
      </FocusParent>
    </ZelvoDynamicPortal>
  );
}
