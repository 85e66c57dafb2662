import {useState, type Ref} from 'react';
import {View} from 'react-native';
import {ZelvoInteractive, type InteractiveHandle} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isDark} from '@/foundation/ui/colors';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {textButtonMargin} from './barLayout';

const {focusLineHeight} = dimensions.mainMenu;

const stylesUpdater = new StylesUpdater(({mainMenu: {button}}) =>
  createStyles({
    button: {
      ...defaultStyles.noOutline,
      flexShrink: 1,
      marginHorizontal: textButtonMargin,
      paddingVertical: 7,
    },
    // As much above the text as the line takes below it.
    text: {textAlign: 'center', marginTop: focusLineHeight, color: button.text.active},
    disabledText: {color: button.text.disabled},
    line: {height: focusLineHeight, borderRadius: Math.floor(focusLineHeight / 2)},
    focusedLine: {
      backgroundColor: isDark(button.background.focused) ? button.text.active : button.background.focused,
    },
  }),
);

interface Props {
  ref?: Ref<InteractiveHandle | null> | undefined;
  text: string;
  selected: boolean;
  disabled: boolean;
  focusPriority: number;
  onPress: () => void;
}

export function STBMenuButton({text, selected, ...props}: Props) {
  const styles = useStyles(stylesUpdater);
  const [isFocused, setFocused] = useState(false);
  const testID = `button_${StringUtils.humanCaseToSnakeCase(text)}`;
  return (
    <ZelvoInteractive
      {...props}
      activeOpacity={1}
      onFocusStateChanged={setFocused}
      style={styles.button}
      debugName={testID}
      testID={testID}
    >
      <ZelvoText
        textType={selected ? TextType.LabelMedium : TextType.Label}
        numberOfLines={1}
        style={[styles.text, props.disabled && styles.disabledText]}
      >
        {text}
      </ZelvoText>
      <View style={[styles.line, isFocused && styles.focusedLine]} />
    </ZelvoInteractive>
  );
}
