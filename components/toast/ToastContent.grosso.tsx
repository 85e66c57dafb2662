/*
 * Draws the toast for big screens as a full-width bar with an icon and the message, in the normal
 * flow of the screen. The background follows the look in use through the updater, while the text
 * stays white.
 */
import {View} from 'react-native';
import {Icon} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {constColors} from '@/components/kit/styling/colors';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {toastBorderRadius, useToastID, type ToastContentProps} from './ToastConfig';

const {margins, icon} = dimensions;
/**
 * The function runs with the values of the look, so the colour belongs in here and not in a
 * constant. A message too long for the bar shrinks to the room beside the icon instead of pushing
 * past the edge.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      width: '100%',
      marginTop: margins.huge,
      paddingVertical: margins.xLarge,
      borderRadius: toastBorderRadius,
      backgroundColor: settingsScreen.personalData.toastBackground,
    },
    message: {flexShrink: 1, marginStart: margins.large, color: constColors.white},
  }),
);

/** Stands where the screen puts it. */
export function ToastContent({toastConfig, style}: ToastContentProps) {
  // Subscribes the toast to the look, so that a new one repaints it while it is open.
  const styles = useStyles(stylesUpdater);
  const testID = useToastID();
  // The style of the screen comes last and wins over the box. The position and onPress that Toast
  // also passes are not used here.
  return (
    <View role="alert" style={[styles.box, style]} testID={testID}>
      <Icon type={toastConfig.icon} size={icon.small} />
      <ZelvoText textType={TextType.AccountRegistrationResend} style={styles.message}>
        {toastConfig.message}
      </ZelvoText>
    </View>
  );
}
