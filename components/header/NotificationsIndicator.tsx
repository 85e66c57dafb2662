/*
 * Draws a small round badge with a number, placed over the corner of whatever contains it, and
 * nothing when there is no number to show.
 */
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';

/**
 * Width, height and radius all derive from this: 20 with a radius of 10 makes a circle.
 */
const size = 20;
const stylesUpdater = new StylesUpdater(({mainMenu: {button}}) =>
  createStyles({
    badge: {
      position: 'absolute',
      top: -7,
      end: -7,
      width: size,
      height: size,
      borderRadius: size / 2,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: button.notifications.indicator,
    },
    count: {color: button.text.active},
  }),
);

type Props = {notificationsCount?: number | undefined; style?: StyleProp<ViewStyle>};

/** A count over the corner of its parent. */
export function NotificationsIndicator({notificationsCount, style}: Props) {
  const styles = useStyles(stylesUpdater);
  // Zero is hidden just like undefined, so an empty list shows no badge.
  if (!notificationsCount) return null;
  // The caller's style comes last and can therefore move or recolour the badge.
  return (
    <View style={[styles.badge, style]} testID="notifications_indicator">
      <ZelvoText textType={isBigScreen ? TextType.CalloutMicro : TextType.TileSubhead} style={styles.count}>
        {notificationsCount}
      </ZelvoText>
    </View>
  );
}
