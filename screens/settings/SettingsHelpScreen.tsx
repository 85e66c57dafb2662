/*
 * Shows the help message and the configured address as a focusable link. Pressing the link asks
 * the system to open the address; a refusal is swallowed, so the screen just stays as it is. On
 * big screens the message and the link share a wrapping row, elsewhere they stand one below the
 * other.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FocusParent, Interactive} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {doNothing} from '@/foundation/utils';
import {mw} from '@/mw/mw';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) => {
  const color = settingsScreen.mobile.profile.clickableOption.title;
  // The link has its border even without focus, only transparent. Focus then changes a colour and
  // not a width, so the text does not shift.
  return createStyles({
    content: {
      ...(isBigScreen && {flexDirection: 'row', flexWrap: 'wrap'}),
      alignItems: 'center',
      justifyContent: 'center',
      gap: margins.xsmall,
      padding: margins.xxxLarge,
    },
    text: {color, textAlign: 'center'},
    address: {textDecorationLine: 'underline'},
    link: {padding: margins.small, borderWidth: 3, borderColor: 'transparent', borderRadius: margins.small},
    focused: {borderColor: color},
  });
});

/** Where the operator gives help. */
export function SettingsHelpScreen() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Read once on mount, so the address shown and the address opened are the same for as long as
  // the screen lives.
  const [address] = useState(() => mw.configuration.helpURL);
  // A missing address stops at the && and opens nothing. The rejection is caught here because no
  // caller waits for the promise.
  const open = () => address && void mw.system.openLink(address).catch(doNothing);
  return (
    <SettingsDetails
      testID="screen_settings_help"
      title={t('settings.help')}
      header={<SettingsDetailsHeader icon={IconType.HelpBig} />}
    >
      <FocusParent style={styles.content}>
        <ZelvoText textType={TextType.ButtonsSettings} style={styles.text}>
          {t('settings.helpMessage')}
        </ZelvoText>
        <Interactive
          onPress={open}
          style={styles.link}
          styleFocused={styles.focused}
          testID="button_help_address"
        >
          <ZelvoText textType={TextType.ButtonsSettings} style={[styles.text, styles.address]}>
            {address}
          </ZelvoText>
        </Interactive>
      </FocusParent>
    </SettingsDetails>
  );
}
SettingsHelpScreen.displayName = 'SettingsHelpScreen';

export default SettingsHelpScreen;
