import {useTranslation} from 'react-i18next';
import {FocusParent} from '@/components/kit/focus';
import {FocusableTextInput} from '@/components/kit/inputs';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {useFieldWidth} from '../useFieldWidth';
import {useYearOfBirth} from './useYearOfBirth';

const {margins} = dimensions;
const inputProps = {
  keyboardType: isBigScreen ? 'number-pad' : 'numeric',
  returnKeyType: 'done',
  contextMenuHidden: true,
} as const;

const stylesUpdater = new StylesUpdater(({settingsScreen: {profile}}) =>
  createStyles({
    block: {alignItems: 'center', gap: margins.medium, marginBottom: margins.xxLarge},
    prompt: {color: profile.wizard.label},
    hint: {color: profile.wizard.label},
  }),
);

interface Props {
  yearOfBirth: number | undefined;
  onBirthDateChanged: (year: number | undefined) => void;
  onBirthDateSubmit?: (() => void) | undefined;
  onInputFocusChange?: ((focused: boolean) => void) | undefined;
  embedded?: boolean;
  autoFocus?: boolean;
}

/** The year of birth, and the age that it means. */
export function BirthInput({yearOfBirth, onInputFocusChange, ...props}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const width = useFieldWidth();
  const {text, profileAge, onChangeText} = useYearOfBirth(props.onBirthDateChanged, yearOfBirth);
  return (
    <FocusParent style={styles.block}>
      <ZelvoText textType={TextType.InputPrompt} numberOfLines={1} style={styles.prompt}>
        {t('profileWizard.enterYearOfBirth')}
      </ZelvoText>
      <FocusableTextInput
        testID="input_birth_date"
        placeholder={isBigScreen && !props.embedded ? t('settings.edit.yearOfBirthPrompt') : undefined}
        maxLength={4}
        textAlign="center"
        autoFocus={props.autoFocus}
        inputProps={{...inputProps, value: text}}
        editIndicatorIcon={!isBigScreen}
        delaySubmitEditing={isBigScreen}
        touchableContainerStyle={{width}}
        onChangeText={onChangeText}
        onSubmitEditing={() => props.onBirthDateSubmit?.()}
        onInput={() => onInputFocusChange?.(true)}
        onBlur={() => onInputFocusChange?.(false)}
      />
      <ZelvoText textType={TextType.SettingsDescription} style={styles.hint} testID="text_age_hint">
        {t('profileWizard.profileAgeIs', {age: profileAge ?? '-'})}
      </ZelvoText>
    </FocusParent>
  );
}
