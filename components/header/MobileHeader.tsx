/*
 * Lays out a header row: a back button or logo at the start, the title, and either the caller's
 * content or a bell and menu at the end. On appearing it also switches the stack's own back button
 * through MobileBackButtonManager, so that two are not shown at once. The bell depends on a
 * pending styling, and pressing it opens a popup whose visibility is kept here.
 */
import {memo, useState, type ReactNode} from 'react';
import {Image, Pressable, StyleSheet, View, type StyleProp, type ViewStyle} from 'react-native';
import {assets} from '@/components/brand/assets';
import {useLogo} from '@/components/brand/LogoContext';
import {ZelvoLogo} from '@/components/brand/ZelvoLogo';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {DeferredMount} from '@/components/screen/DeferredMount';
import {useOnAppear} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {BackButton} from './BackButton';
import {getTitleTestID} from './getTitleTestID';
import {HeaderMenu} from './HeaderMenu';
import {MobileBackButtonManager} from './MobileBackButtonManager';
import {NewStylingPopup} from './NewStylingPopup';
import {NotificationsIndicator} from './NotificationsIndicator';
import {usePendingStyling} from './usePendingStyling';

const {margins, screen, backButton, logo, icon} = dimensions;
/**
 * Half of it serves as the radius, which makes the backing of a floating back button a circle.
 */
const backingSize = 40;
/**
 * The start slot has this width and the end slot at least this width, so the title is centred as
 * long as the end content fits. A wider bell and menu push it towards the start.
 */
const slotWidth = backButton.size + margins.small;

/**
 * The logo is laid over the whole row and lets touches through. It takes no room in the row, so
 * the title begins at the row's padding when a logo is shown.
 */
const stylesUpdater = new StylesUpdater(({screenHeader, fullScreenOverlay}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      width: '100%',
      height: screen.header.height,
      paddingHorizontal: margins.xLarge,
    },
    logo: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'center',
      marginHorizontal: margins.large,
      pointerEvents: 'none',
    },
    start: {width: slotWidth, height: '100%'},
    // The whole corner takes the touch.
    back: {flex: 1, justifyContent: 'center', marginStart: -margins.xLarge, paddingStart: margins.xLarge},
    backing: {
      width: backingSize,
      height: backingSize,
      borderRadius: backingSize / 2,
      marginStart: -margins.small,
      backgroundColor: fullScreenOverlay.background,
    },
    title: {flex: 1, textAlign: 'center', color: screenHeader.title},
    end: {
      minWidth: slotWidth,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-end',
      gap: margins.small,
    },
    bell: {width: icon.small, height: icon.small},
    badge: {top: -4, end: -7},
  }),
);

/**
 * Every prop is optional. Without any, the row has an empty title, no back button and no end
 * content, and the stack's back button is shown.
 */
export interface MobileHeaderProps {
  title?: string | undefined;
  showBackButton?: boolean | undefined;
  /** The screen scrolls under the back button. */
  floating?: boolean | undefined;
  /** Hides the stack's back button even without one of the header's own. */
  hideNativeBackButton?: boolean | undefined;
  /**
   * Without it the header's back button still appears, but pressing it does nothing.
   */
  onBackPress?: (() => void) | undefined;
  /** In place of the back button. */
  showLogo?: boolean | undefined;
  /**
   * Not enough by itself: the bell also needs a pending styling.
   */
  showNewStylingNotification?: boolean | undefined;
  /**
   * Has no effect while rightContent is given, since that replaces the whole end slot.
   */
  shouldDisplayMenu?: boolean | undefined;
  /** In place of the bell and the menu. */
  rightContent?: ReactNode;
  /**
   * Applied last to the row, so it can override the height and the padding.
   */
  style?: StyleProp<ViewStyle>;
}

/** The top of a screen on phones and tablets. */
export const MobileHeader = memo(function MobileHeader({
  title = '',
  showBackButton,
  floating,
  hideNativeBackButton,
  onBackPress,
  showLogo,
  showNewStylingNotification = false,
  shouldDisplayMenu,
  rightContent,
  style,
}: MobileHeaderProps) {
  const styles = useStyles(stylesUpdater);
  // An empty logo address also falls back to the bundled picture, which ?? would not do.
  const pictureUrl = useLogo() || assets.common.mobileHeaderLogo;
  const styling = usePendingStyling();
  const [isOffering, setOffering] = useState(false);
  // A line break in the title selects the smaller text type and allows two lines. Without one, a
  // long title stays on a single line.
  const hasTwoLines = title.includes('\n');
  const hasBell = showNewStylingNotification && styling !== null;
  // If the pending styling goes away while the popup is open, the offer is withdrawn during
  // rendering. The condition is false in the next pass, so this cannot loop.
  if (isOffering && !styling) setOffering(false);
  // The switch is global to the stacks, so a header sets it either way: showing matters as much as
  // hiding, because an earlier screen may have left it hidden.
  useOnAppear(
    showBackButton || hideNativeBackButton ? MobileBackButtonManager.hide : MobileBackButtonManager.show,
  );

  // The popup stays outside the end slot, so rightContent does not remove it. It receives the same
  // styling that decides about the bell.
  return (
    <View style={[styles.row, style]}>
      {showLogo ? (
        <View style={styles.logo}>
          <ZelvoLogo pictureUrl={pictureUrl} style={logo.default} />
        </View>
      ) : (
        <View style={styles.start}>
          {showBackButton && (
            <Pressable role="button" onPress={() => onBackPress?.()} style={styles.back} testID="button_back">
              <BackButton style={floating && styles.backing} />
            </Pressable>
          )}
        </View>
      )}
      <ZelvoText
        textType={hasTwoLines ? TextType.CalloutBold : TextType.Headline}
        numberOfLines={hasTwoLines ? 2 : 1}
        style={styles.title}
        testID={getTitleTestID(title)}
      >
        {title}
      </ZelvoText>
      {rightContent || (
        <View style={styles.end}>
          {hasBell && (
            <ZelvoButton
              theme={ZelvoButtonTheme.Icon}
              testID="button_new_styling"
              onPress={() => setOffering(true)}
            >
              <Image source={assets.common.bellIcon} style={styles.bell} />
              <NotificationsIndicator notificationsCount={1} style={styles.badge} />
            </ZelvoButton>
          )}
          {shouldDisplayMenu && <HeaderMenu />}
        </View>
      )}
      <DeferredMount until={hasBell}>
        <NewStylingPopup visible={isOffering} styling={styling} onClose={() => setOffering(false)} />
      </DeferredMount>
    </View>
  );
});
