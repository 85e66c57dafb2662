import {View} from 'react-native';
import {ArrowSelector} from '@/components/kit/selectors/ArrowSelector';
import {arrowSelector} from '@/components/kit/selectors/arrowSelector';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, opacity} = dimensions;
const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      columnGap: isPhone ? margins.small : margins.xLarge,
      height: arrowSelector.height + margins.large,
      ...(isPhone && {width: 300}),
    },
    label: {flexShrink: 1, color: popup.text},
    dimmed: {opacity: opacity.xlow},
  }),
);

interface Props<Value> {
  label: string;
  choices: readonly {value: Value; text: string}[];
  /** The first choice shows while this is none of them. */
  value: Value | undefined;
  disabled: boolean;
  onChange: ((value: Value) => void) | undefined;
}

export function OptionSelectorRow<Value>({label, choices, value, disabled, onChange}: Props<Value>) {
  const styles = useStyles(stylesUpdater);
  if (!choices.length) return null;
  const choose = (index: number) => {
    const choice = choices[index];
    if (choice) onChange?.(choice.value);
  };
  return (
    <View style={styles.row}>
      <ZelvoText textType={TextType.GuardTime} style={[styles.label, disabled && styles.dimmed]}>
        {label}
      </ZelvoText>
      <ArrowSelector
        availableValues={choices}
        index={Math.max(
          0,
          choices.findIndex(choice => choice.value === value),
        )}
        valueToString={({text}) => text}
        disabled={disabled}
        onChangeIndex={choose}
      />
    </View>
  );
}
