/*
 * Lists the consents as switches and opens the whole text of one in a popup. Each switch keeps its
 * own value and reports changes with its consent, so the owner gathers the answers; the only state
 * here is which text is open.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ConsentType} from '@/foundation/domain';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {formStyles} from '../formStyles';
import {ConsentTextPopup} from './ConsentTextPopup';
import {FormToggleSwitch} from './FormToggleSwitch';

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    row: {marginTop: dimensions.margins.large},
    note: {color: settingsScreen.note, textAlign: 'center', marginTop: dimensions.margins.large},
  }),
);

interface Props {
  /**
   * The names serve as React keys, so they must differ from each other.
   */
  consents: readonly Consent[];
  /**
   * Looked up by identity: the keys must be the very objects in consents. An equal copy is not
   * found, and its switch starts off.
   */
  initialConsentStates: ReadonlyMap<Consent, boolean>;
  onConsentSelectionChange: (consent: Consent, accepted: boolean) => void;
}

/** A switch for each consent, with the way to its whole text. */
export function FormConsentsSection({consents, initialConsentStates, onConsentSelectionChange}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  // Holds the consent itself, so one popup at most is open, and clearing it unmounts the popup.
  const [opened, setOpened] = useState<Consent | undefined>(undefined);
  // A consent without a whole text gets no link, as the popup would have nothing to show.
  return (
    <View style={formStyles.column}>
      {consents.map(consent => (
        <FormToggleSwitch
          key={consent.name}
          title={consent.title}
          text={consent.shortDescription}
          textType={TextType.Callout}
          required={consent.type === ConsentType.Mandatory}
          linkLabel={t('settings.consents.readMore')}
          linkVisible={Boolean(consent.consent)}
          onLinkPress={() => setOpened(consent)}
          initialValue={initialConsentStates.get(consent)}
          onValueChange={accepted => onConsentSelectionChange(consent, accepted)}
          style={styles.row}
        />
      ))}
      <ZelvoText textType={TextType.CalloutSmall} style={styles.note}>
        {`*${t('settings.consents.note')}`}
      </ZelvoText>
      {opened && <ConsentTextPopup consent={opened} onClose={() => setOpened(undefined)} />}
    </View>
  );
}
