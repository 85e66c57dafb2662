import {View, type StyleProp, type TextInputProps, type ViewStyle} from 'react-native';
import {LabeledTextInput} from '@/components/kit/inputs';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {darken} from '@/foundation/ui/colors';
import {dimensions} from '@/foundation/ui/dimensions';
import {formStyles} from './formStyles';

const {inputs, margins} = dimensions;

const stylesUpdater = new StylesUpdater(({input}) =>
  createStyles({
    input: {marginTop: margins.small, marginBottom: margins.small},
    aboveError: {marginBottom: margins.xsmall},
    // A lighter shade of the required mark: a whole line in its colour cannot be read on a dark picture.
    error: {
      color: darken(input.required, -0.5),
      marginHorizontal: inputs.focusBorder,
      marginBottom: margins.small,
    },
  }),
);

// Names, addresses and codes are no prose.
const noProse = {autoCorrect: false, autoCapitalize: 'none'} as const;

interface Props {
  dataKey: string;
  title: string;
  /** Read once. */
  initialValue?: string | undefined;
  maxLength?: number | undefined;
  onValueChanged: (value: string) => void;
  secure?: boolean | undefined;
  inputProps?: TextInputProps | undefined;
  required?: boolean | undefined;
  error?: string | undefined;
  autoFocus?: boolean | undefined;
  /** The first focus of the remote control, which opens no keyboard. */
  hasTVPreferredFocus?: boolean | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A field of a form, with what is wrong with it underneath. */
export function Input({dataKey, title, onValueChanged, secure, inputProps, error, style, ...field}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={[formStyles.column, style]}>
      <LabeledTextInput
        {...field}
        testID={`input_${dataKey}`}
        label={title}
        secureTextEntry={secure}
        validationError={error}
        inputProps={{...noProse, ...inputProps}}
        onChangeText={onValueChanged}
        style={[styles.input, Boolean(error) && styles.aboveError]}
      />
      {error ? (
        <ZelvoText testID={`input_error_${dataKey}`} textType={TextType.Validation} style={styles.error}>
          {error}
        </ZelvoText>
      ) : null}
    </View>
  );
}
