/*
 * Shows one notification as a popup with an OK label, its HTML message centred and its links
 * handed to the system. On mobile the popup fills the screen and scrolls as a whole; elsewhere it
 * has a fixed width, and the message scrolls in a focusable view so that a remote control can
 * reach all of it.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {PortalLayerPriority} from '@/components/kit/focus';
import {Popup, popupPositiveActions} from '@/components/kit/popups';
import FocusableScrollView from '@/components/kit/richText/FocusableScrollView';
import {RichText, RichTextLinkStyle} from '@/components/kit/richText';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {useScreenInfo} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {PopupRecord} from '@/mw/popups/PopupNotification';

const styles = createStyles({
  title: {textAlign: 'center'},
  message: {width: '100%', marginVertical: isMobile ? dimensions.margins.large : 0},
});

/**
 * A link that fails to open is logged and the popup stays; the rejection goes no further.
 */
const openLink = (url: string) =>
  void mw.system
    .openLink(url)
    .catch((error: unknown) => Log.error('NotificationsPopup', `Error opening link ${url}`, error));

/**
 * `onClose` is handed the id of the notification that was shown.
 */
type Props = {visible: boolean; notification: PopupRecord; onClose: (id: string) => void};

export function NotificationsPopup({visible, notification: {id, content}, onClose}: Props) {
  const {t} = useTranslation();
  // Counts off mobile, where the message gets the height less 280, but at most 350: a height of
  // 1080 gives 350, one of 600 gives 320.
  const {height} = useScreenInfo().size;
  const message = (
    <RichText
      htmlContent={`<div style="text-align: center">${content.message}</div>`}
      linkStyle={RichTextLinkStyle.UnderlinedText}
      textType={TextType.DialogMessage}
      onLinkPress={openLink}
    />
  );
  return (
    <Popup
      visible={visible}
      title={content.title}
      titleType={TextType.VoucherPopupTitle}
      titleStyle={styles.title}
      actions={popupPositiveActions}
      positiveLabel={t('common.ok')}
      menuHasPreferredFocus
      onClose={() => onClose(id)}
      layerPriority={PortalLayerPriority.ModalLow}
      {...(isMobile ? {fullScreen: true, scrollable: true} : {width: 1300})}
    >
      <View style={[styles.message, !isMobile && {height: Math.min(height - 280, 350)}]}>
        {isMobile ? (
          message
        ) : (
          <FocusableScrollView focusWhenReady persistentScrollbar>
            {message}
          </FocusableScrollView>
        )}
      </View>
    </Popup>
  );
}
