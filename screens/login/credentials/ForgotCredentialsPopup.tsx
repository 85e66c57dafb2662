/*
 * Shows the operator's instructions in a popup, with the link in a box beneath the message if
 * there is one. Where links can be opened the box is interactive and changes its colours with the
 * focus; elsewhere it only displays the address. The popup is visible as long as it is rendered,
 * so the owner has to remove it in onClose.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Popup} from '@/components/kit/popups';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {openOperatorLink} from '@/components/login/openOperatorLink';
import {PopupMessage} from '@/components/login/PopupMessage';
import {Log} from '@/foundation/core/log';
import {isDesktopBrowser, isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ForgotCredentialsHelp} from './loadForgotCredentialsHelp';

const {margins} = dimensions;
const canOpenLinks = isDesktopBrowser || isMobile;

const stylesUpdater = new StylesUpdater(({forgotCredentials: {text, textBackground}, button}) =>
  createStyles({
    box: {
      ...defaultStyles.noOutline,
      backgroundColor: textBackground,
      borderRadius: margins.small,
      padding: margins.large,
      marginVertical: margins.medium,
    },
    focusedBox: {backgroundColor: button.primary.background.focused},
    link: {color: text.unfocused, textAlign: 'center'},
    focusedLink: {color: text.focused},
  }),
);

export function ForgotCredentialsPopup({
  title,
  message,
  link,
  onClose,
}: ForgotCredentialsHelp & {onClose: () => void}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Only the interactive box sets it, so where links cannot be opened it stays false and the
  // unfocused colours remain.
  const [focused, setFocused] = useState(false);
  // Nobody awaits the promise of a press, so a failure is caught and logged here instead of
  // becoming an unhandled rejection. The popup stays open either way.
  const open = () =>
    void openOperatorLink(link).catch((error: unknown) =>
      Log.error('ForgotCredentialsPopup', `Error opening link '${link}'`, error),
    );

  // Both kinds of box share this element. It keeps to a single line, so a long address may be cut
  // on screen, but open still uses the whole link.
  const address = (
    <ZelvoText
      textType={TextType.DialogMessageBold}
      numberOfLines={1}
      style={[styles.link, focused && styles.focusedLink]}
    >
      {link}
    </ZelvoText>
  );
  // The box is built even when there is no link; the condition at the end of the popup decides
  // whether it is shown.
  const box = canOpenLinks ? (
    <Interactive
      testID="button_link"
      onPress={open}
      onFocusStateChanged={setFocused}
      style={[styles.box, focused && styles.focusedBox]}
    >
      {address}
    </Interactive>
  ) : (
    <View style={styles.box}>{address}</View>
  );
  return (
    <Popup
      visible
      title={title}
      width={isMobile ? undefined : 1120}
      negativeLabel={t('common.close')}
      menuHasPreferredFocus
      onClose={onClose}
    >
      <PopupMessage>{message}</PopupMessage>
      {link ? box : null}
    </Popup>
  );
}
