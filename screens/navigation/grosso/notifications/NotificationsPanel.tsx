import {useTranslation} from 'react-i18next';
import {ScrollView, View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {Modal} from '@/components/kit/popups/Modal';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useScreenInfo} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n/postProcessors';
import {newStylingNotificationId} from '@/mw/system/seenNotifications';
import type {LauncherNotification} from './LauncherNotification';
import {dismissNotification, NativeNotificationBox} from './NativeNotificationBox';
import {NotificationBox} from './NotificationBox';

const {notificationPanel, margins, buttons} = dimensions;
const {width} = notificationPanel;

const stylesUpdater = new StylesUpdater(({mainMenu: {notificationsPanel}}) =>
  createStyles({
    overlay: {justifyContent: 'flex-end', backgroundColor: notificationsPanel.backgroundOverlay},
    panel: {flex: 1, width, paddingTop: margins.xxxLarge, backgroundColor: notificationsPanel.background},
    header: {
      height: buttons.small,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-evenly',
    },
    text: {color: notificationsPanel.text},
    section: {marginTop: margins.xLarge, marginBottom: margins.small, marginStart: margins.xxxxLarge},
    list: {flexGrow: 0},
  }),
);

type Props = {
  notifications: readonly LauncherNotification[];
  onStylingPress: () => void;
  onClose: () => void;
};

/** The launcher's notifications at the edge of the screen, the new ones first. */
export function NotificationsPanel({notifications, onStylingPress, onClose}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const {height} = useScreenInfo().size;
  const unseen = notifications.filter(({isSeen}) => !isSeen);
  const first = unseen[0] ?? notifications[0];
  const renderEntry = (notification: LauncherNotification) => {
    const box = {notification, hasTVPreferredFocus: notification === first};
    return notification.id === newStylingNotificationId ? (
      <NotificationBox key={notification.id} {...box} onPress={onStylingPress} />
    ) : (
      <NativeNotificationBox key={notification.id} {...box} />
    );
  };

  const renderSection = (title: string, entries: readonly LauncherNotification[]) =>
    entries.length > 0 && (
      <>
        <ZelvoText textType={TextType.Subhead} style={[styles.text, styles.section]}>
          {title}
        </ZelvoText>
        <ScrollView showsVerticalScrollIndicator={false} bounces={false} style={styles.list}>
          {/* The focus of a dismissed entry passes to its neighbour, not to "Dismiss All". */}
          <FocusParent>{entries.map(renderEntry)}</FocusParent>
        </ScrollView>
      </>
    );

  return (
    <Modal visible onClose={onClose} style={styles.overlay} contentStyle={{width, height}}>
      <View style={styles.panel} testID="notifications_panel">
        <View style={styles.header}>
          <ZelvoText textType={TextType.Headline} style={styles.text}>
            {t('launcher.notifications.headline', {postProcess: PostProcessors.ToUpperCase})}
          </ZelvoText>
          <ZelvoButton
            theme={ZelvoButtonTheme.Secondary}
            text={t('launcher.notifications.dismissAll')}
            onPress={() =>
              notifications.filter(({isDismissable}) => isDismissable).forEach(dismissNotification)
            }
          />
        </View>
        {renderSection(t('launcher.notifications.new'), unseen)}
        {renderSection(
          t('launcher.notifications.old'),
          notifications.filter(({isSeen}) => isSeen),
        )}
      </View>
    </Modal>
  );
}
