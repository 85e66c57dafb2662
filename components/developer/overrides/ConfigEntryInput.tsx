/*
 * Edits one configuration value with a control chosen by the type of its initial value: a text
 * field for strings and numbers, a toggle for booleans, and a notice for the rest. Changes go to
 * the caller in that same type.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {LabeledTextInput} from '@/components/kit/inputs';
import {Toggle} from '@/components/kit/selectors';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isSecret} from './configEntries';
import {overrideStyles, overrideTexts} from './overrideStyles';

/**
 * Number('') would be 0, so blank text becomes NaN, which the popup does not let through; '12'
 * gives 12.
 */
const toNumber = (text: string) => (text.trim() === '' ? NaN : Number(text));

interface Props {
  label: string;
  initialValue: unknown;
  onValueChange: (value: string | number | boolean) => void;
}

export function ConfigEntryInput({label, initialValue, onValueChange}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(overrideStyles);
  const [isOn, setOn] = useState(initialValue === true);
  const secret = isSecret(label, initialValue);
  // A secret starts as an empty field, so its present value is not shown.
  const [text, setText] = useState(secret ? '' : String(initialValue));

  if (typeof initialValue === 'string' || typeof initialValue === 'number') {
    const type = (typed: string) => {
      // Text equal to what is already held is no edit; for a secret it would pass on an empty
      // value.
      if (typed === text) return;
      setText(typed);
      onValueChange(typeof initialValue === 'number' ? toNumber(typed) : typed);
    };
    return (
      <LabeledTextInput
        testID="input_config_entry"
        label={label}
        textType={TextType.Body}
        initialValue={text}
        fakeSecureTextEntry={secret}
        onChangeText={type}
        style={styles.input}
      />
    );
  }
  const isBoolean = typeof initialValue === 'boolean';
  const flip = () => {
    setOn(!isOn);
    onValueChange(!isOn);
  };
  return (
    <View style={styles.toggle}>
      <ZelvoText textType={TextType.Body} style={styles.text}>
        {isBoolean ? label : t(`${overrideTexts}.notSupportedValue`)}
      </ZelvoText>
      {isBoolean && <Toggle value={isOn} onPress={flip} />}
    </View>
  );
}
