import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {FocusParent} from '@/components/kit/focus';
import {FocusableTextInput} from '@/components/kit/inputs';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {WizardPage} from '@/components/wizard/WizardPage';
import type {WizardElements} from '@/components/wizard/WizardStep';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Avatar} from '@/mw/customer/Avatar';
import {SettingsDeleteProfile} from '../SettingsDeleteProfile';
import {useFieldWidth} from '../useFieldWidth';
import {SettingsChangeAvatar} from './SettingsChangeAvatar';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    prompt: {color: settingsScreen.profile.wizard.label, textAlign: 'center', margin: margins.xxLarge},
    avatar: {marginVertical: margins.xxLarge},
    field: {alignItems: 'center', marginBottom: margins.large},
  }),
);

interface Props extends WizardElements {
  name: string;
  onNameChanged: (name: string) => void;
  onSubmitEditting?: () => void;
  onInputFocusChange?: (focused: boolean) => void;
  showTitle?: boolean;
  /** In the settings, where the avatar can be chosen too. */
  embedded?: boolean;
  avatar?: Avatar | undefined;
  onAvatarChanged?: (avatar: Avatar) => void;
  deleteProfileVisible?: boolean;
  pin?: string;
}

/** Asks for the name of a profile. */
export function WizardNamePage(props: Props) {
  const {header, tracker, forwardButton, showTitle = true, embedded = false, onInputFocusChange} = props;
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const width = useFieldWidth();
  // As typed while it means the given name, which may change elsewhere.
  const [typed, setTyped] = useState(props.name);
  const text = typed.trim() === props.name.trim() ? typed : props.name;
  const top = (
    <>
      {showTitle && (
        <ZelvoText textType={TextType.InputPrompt} style={styles.prompt}>
          {t('profileWizard.enterName')}
        </ZelvoText>
      )}
      {embedded && (
        <SettingsChangeAvatar
          currentAvatar={props.avatar}
          onAvatarChanged={props.onAvatarChanged}
          style={styles.avatar}
        />
      )}
    </>
  );

  return (
    <WizardPage {...{header, tracker, top, forwardButton}}>
      <FocusParent style={styles.field}>
        <FocusableTextInput
          testID="input_new_profile_name"
          inputProps={{value: text}}
          placeholder={isBigScreen && !embedded ? t('settings.edit.namePrompt') : undefined}
          textAlign="center"
          editIndicatorIcon={!isBigScreen}
          delaySubmitEditing={isBigScreen}
          touchableContainerStyle={{width}}
          onChangeText={next => {
            setTyped(next);
            props.onNameChanged(next);
          }}
          onSubmitEditing={props.onSubmitEditting}
          onInput={() => onInputFocusChange?.(true)}
          onBlur={() => onInputFocusChange?.(false)}
        />
      </FocusParent>
      {props.deleteProfileVisible && <SettingsDeleteProfile pin={props.pin} />}
    </WizardPage>
  );
}
