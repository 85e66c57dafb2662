/*
 * Puts a text input inside a focusable frame, and a press on the frame passes the focus on to the
 * input through a ref. The text is kept by the caller, which has to hand every change back as the
 * new value, or the typing will not stick.
 */
import {useRef} from 'react';
import {TextInput} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {useStyles} from '@/components/kit/styling';
import {firstPageStyles} from './styles';

interface FieldProps {
  label: string;
  testID: string;
  value: string;
  onChange: (value: string) => void;
  isSecret?: boolean;
  /**
   * Asks for the preferred focus, so one element per screen should set it.
   */
  isFirst?: boolean;
}

/** Is walked over like a button; OK opens it for typing. */
export function Field({label, testID, value, onChange, isSecret = false, isFirst = false}: FieldProps) {
  const styles = useStyles(firstPageStyles);
  const input = useRef<TextInput>(null);
  return (
    <Interactive
      style={styles.button}
      styleFocused={styles.buttonFocused}
      onPress={() => input.current?.focus()}
      hasTVPreferredFocus={isFirst}
    >
      <TextInput
        ref={input}
        testID={testID}
        style={styles.text}
        placeholder={label}
        aria-label={label}
        value={value}
        onChangeText={onChange}
        secureTextEntry={isSecret}
        autoCapitalize="none"
      />
    </Interactive>
  );
}
