import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {Animated, Image, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {ZelvoInteractive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useLazyValue, useRtlSign} from '@/foundation/hooks';
import {isWeb} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {newStylingNotificationId} from '@/mw/system/seenNotifications';
import type {LauncherNotification} from './LauncherNotification';

const {notificationPanel, margins} = dimensions;
const {width, height} = notificationPanel.box;
const iconSize = dimensions.icon.large;
const slideDuration = 250;

const stylesUpdater = new StylesUpdater(
  ({
    mainMenu: {
      notificationsPanel: {box},
    },
  }) =>
    createStyles({
      row: {
        flexDirection: 'row',
        alignItems: 'center',
        width: notificationPanel.width,
        height,
        marginVertical: margins.xsmall,
      },
      box: {
        ...defaultStyles.noOutline,
        flexDirection: 'row',
        alignItems: 'center',
        width,
        height,
        borderRadius: 2 * RADIUS,
        borderWidth: 3,
        borderColor: 'transparent',
        backgroundColor: box.background.unfocused,
      },
      focusedBox: {backgroundColor: box.background.focused, borderColor: box.title.text},
      square: {width: height, height, alignItems: 'center', justifyContent: 'center'},
      icon: {
        width: iconSize,
        height: iconSize,
        borderRadius: iconSize / 2,
        backgroundColor: box.icon.background,
      },
      texts: {flex: 1, paddingEnd: margins.small},
      title: {color: box.title.text},
      body: {color: box.body.text.unfocused},
      focusedBody: {color: box.body.text.focused},
      dismiss: {width: height, marginStart: margins.small, paddingHorizontal: 0},
    }),
);

interface Props {
  notification: LauncherNotification;
  hasTVPreferredFocus: boolean;
  onPress: () => void;
  onDismissPress?: () => void;
}

/** One notification; its dismiss button slides in when the focus goes there. */
export function NotificationBox({notification, hasTVPreferredFocus, onPress, onDismissPress}: Props) {
  const {id, icon, title, text, isClickable, isDismissable} = notification;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const sign = useRtlSign();
  const [isFocused, setFocused] = useState(false);
  const progress = useLazyValue(() => new Animated.Value(0));
  const slideTo = (toValue: number) =>
    Animated.timing(progress, {toValue, duration: slideDuration, useNativeDriver: !isWeb}).start();
  const sliding = (from: number, to: number) => ({
    transform: [
      {translateX: progress.interpolate({inputRange: [0, 1], outputRange: [sign * from, sign * to]})},
    ],
  });
  return (
    <Animated.View style={[styles.row, sliding(margins.xxxxLarge, -55)]}>
      <ZelvoInteractive
        {...{hasTVPreferredFocus, onPress}}
        activeOpacity={1}
        disabled={!isClickable}
        onFocusStateChanged={setFocused}
        style={[styles.box, isFocused && styles.focusedBox]}
        testID={`notification_${id}`}
      >
        <View style={styles.square}>
          {id === newStylingNotificationId ? (
            <Icon type={IconType.NewStyle} size={iconSize} />
          ) : (
            <Image source={{uri: icon}} style={styles.icon} />
          )}
        </View>
        <View style={styles.texts}>
          {Boolean(title) && (
            <ZelvoText textType={TextType.CalloutSmallBold} numberOfLines={1} style={styles.title}>
              {title}
            </ZelvoText>
          )}
          {Boolean(text) && (
            <ZelvoText
              textType={TextType.CalloutSmall}
              numberOfLines={2}
              style={isFocused ? styles.focusedBody : styles.body}
            >
              {text}
            </ZelvoText>
          )}
        </View>
      </ZelvoInteractive>
      <Animated.View style={sliding(100, 0)}>
        <ZelvoButton
          theme={ZelvoButtonTheme.Destructive}
          text={t('launcher.notifications.dismiss')}
          disabled={!isDismissable}
          onPress={onDismissPress}
          onFocus={() => slideTo(1)}
          onBlur={() => slideTo(0)}
          style={styles.dismiss}
        />
      </Animated.View>
    </Animated.View>
  );
}
