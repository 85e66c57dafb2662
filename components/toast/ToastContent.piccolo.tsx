/*
 * Draws the toast for phones and tablets in a portal, so it lies over the screen and takes no room
 * in its layout. An outer view is pinned to the top or the bottom, and a rounded box inside it
 * holds the icon and the message. The background follows the look in use through the updater.
 */
import {Pressable, View} from 'react-native';
import {PortalLayerPriority} from '@/components/kit/focus';
import {Icon} from '@/components/kit/icons';
import {ZelvoDynamicPortal} from '@/components/kit/portals';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {navigationBarHeight} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {toastBorderRadius, ToastPosition, useToastID, type ToastContentProps} from './ToastConfig';

const {margins, icon} = dimensions;
/**
 * Two entries are named by the values of ToastPosition, so that styles[position] finds its offset
 * directly; a new position needs an entry here. The top one starts below the height of the
 * navigation bar. The outer view is as wide as its parent, and the margins of the box keep it off
 * the edges.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    place: {position: 'absolute', width: '100%'},
    [ToastPosition.Top]: {top: navigationBarHeight},
    [ToastPosition.Bottom]: {bottom: 55},
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: margins.xxLarge,
      marginHorizontal: margins.xxLarge,
      padding: margins.large,
      borderRadius: toastBorderRadius,
      backgroundColor: settingsScreen.personalData.toastBackground,
    },
    message: {flexShrink: 1, marginStart: margins.small, color: constColors.white},
  }),
);

/** Floats above the screen. */
export function ToastContent({
  toastConfig,
  position = ToastPosition.Bottom,
  onPress,
  style,
}: ToastContentProps) {
  const styles = useStyles(stylesUpdater);
  const testID = useToastID();
  // The style of the screen comes last and can move the toast away from its position. A press
  // anywhere on the box calls onPress, and whether that closes the toast is decided in Toast by
  // closeOnPress.
  return (
    <ZelvoDynamicPortal priority={PortalLayerPriority.ModalRegular}>
      <View style={[styles.place, styles[position], style]}>
        <Pressable onPress={onPress}>
          <View role="alert" style={styles.box} testID={testID}>
            <Icon type={toastConfig.icon} size={icon.xxsmall} />
            <ZelvoText textType={TextType.AccountRegistrationResend} style={styles.message}>
              {toastConfig.message}
            </ZelvoText>
          </View>
        </Pressable>
      </View>
    </ZelvoDynamicPortal>
  );
}
