/*
 * Draws a title, the caller's children and one close button in a portal, with a focus layer of the
 * same priority around them. The button and the Back key share one close function. Colours come
 * from the theme through the styles updater, and the caller may override the styles of the
 * backdrop and of the content box.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusLayer, PortalLayerPriority} from '@/components/kit/focus';
import {ZelvoDynamicPortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useIsScreenFocused} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n/useLocalized';
import {Backdrop} from './Backdrop';

const {margins} = dimensions;

/**
 * The theme supplies only the background and the title colour. Callers' styles come later in the
 * style arrays, so a backgroundColor in overlayStyle replaces the one from here.
 */
const stylesUpdater = new StylesUpdater(({fullScreenOverlay}) =>
  createStyles({
    overlay: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: fullScreenOverlay.background,
    },
    content: {alignItems: 'center', maxWidth: '100%', paddingHorizontal: margins.xxLarge},
    title: {color: fullScreenOverlay.label, textAlign: 'center', marginBottom: margins.xLarge},
    button: {marginTop: margins.xxxLarge},
  }),
);

export interface FullScreenOverlayProps {
  title?: string | undefined;
  /**
   * Used exactly as given. Only the translated fallback is put in upper case.
   */
  closeLabel?: string | undefined;
  /** Called by the button and by Back. */
  onClose?: (() => void) | undefined;
  buttonTheme?: ZelvoButtonTheme | undefined;
  buttonLoading?: boolean | undefined;
  debugName?: string | undefined;
  overlayStyle?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  testID?: string | undefined;
  children?: ReactNode;
}

/** A message with one button over the whole application. */
export function FullScreenOverlay({
  title,
  closeLabel,
  onClose,
  buttonTheme = ZelvoButtonTheme.Primary,
  buttonLoading,
  debugName,
  overlayStyle,
  contentStyle,
  testID,
  children,
}: FullScreenOverlayProps) {
  const styles = useStyles(stylesUpdater);
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  // The portal and the focus layer take the same value, so change both together through this
  // constant.
  const priority = PortalLayerPriority.ModalRegular;
  // Returns true even without onClose, so a Back press is reported as handled and the overlay
  // simply stays.
  const close = () => {
    onClose?.();
    return true;
  };
  // This return has to stay below the other hooks, since React needs the same hooks to run in
  // every render.
  if (useIsScreenFocused().inBlurredNavigationContext) return null;

  return (
    <ZelvoDynamicPortal priority={priority} onBackPressCapture={close}>
      <FocusLayer priority={priority} debugName={debugName} style={StyleSheet.absoluteFill}>
        <Backdrop style={[styles.overlay, overlayStyle]} testID={testID}>
          <View style={[styles.content, contentStyle]}>
            <ZelvoText textType={TextType.Title} style={styles.title} testID="title">
              {title}
            </ZelvoText>
            {children}
            <ZelvoButton
              text={closeLabel ?? toUpperCase(t('common.close'))}
              theme={buttonTheme}
              loading={buttonLoading}
              hasTvPreferredFocus={isBigScreen}
              onPress={close}
              style={styles.button}
            />
          </View>
        </Backdrop>
      </FocusLayer>
    </ZelvoDynamicPortal>
  );
}
FullScreenOverlay.displayName = 'FullScreenOverlay';
