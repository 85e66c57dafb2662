/*
 * Stacks a setting's name, with an optional mark for required ones, over a description that is
 * either plain text or rendered by the caller. It fills the free width of a row, so a control
 * placed after it is pushed to the end.
 */
import type {ReactNode} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';

const {margins, opacity} = dimensions;

/**
 * The column's end margin keeps the text off whatever follows it in the row.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen, input}) =>
  createStyles({
    column: {flex: 1, justifyContent: 'center', marginEnd: margins.large},
    disabled: {opacity: opacity.low},
    label: {color: settingsScreen.contentText},
    mark: {color: input.required},
    description: {
      color: settingsScreen.profile.wizard.label,
      marginTop: margins.xsmall,
    },
  }),
);

/**
 * The requiredMark shows only together with required; passing it alone changes nothing.
 */
interface Props {
  label?: string | undefined;
  description?: string | undefined;
  /** What it answers stands in place of the description. */
  renderDescription?: (() => ReactNode) | undefined;
  disabled?: boolean | undefined;
  required?: boolean | undefined;
  requiredMark?: string | undefined;
  labelNumberOfLines?: number | undefined;
  descriptionNumberOfLines?: number | undefined;
  testID?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The name of a setting above its description. */
export function SettingsLabel(props: Props) {
  // The empty default keeps the label a string for the test id, which is derived from it when the
  // caller gives none.
  const {label = '', description, renderDescription, disabled, required, requiredMark = '*'} = props;
  const styles = useStyles(stylesUpdater);
  // An empty description gives null, so no blank line with its top margin is left under the name.
  const plainDescription = description ? (
    <ZelvoText
      testID="description"
      textType={TextType.SettingsDescription}
      numberOfLines={props.descriptionNumberOfLines}
      style={styles.description}
    >
      {description}
    </ZelvoText>
  ) : null;

  // Disabled dims name and description together. The mark sits inside the name's own text element,
  // not beside it. A renderDescription that answers null, false or an empty string falls back to
  // the plain description.
  return (
    <View style={[styles.column, disabled && styles.disabled, props.style]}>
      <ZelvoText
        testID={props.testID ?? `label_${StringUtils.humanCaseToSnakeCase(label)}`}
        textType={TextType.SettingsLabel}
        numberOfLines={props.labelNumberOfLines}
        style={styles.label}
      >
        {label}
        {required && (
          <ZelvoText textType={TextType.SettingsLabel} style={styles.mark}>
            {requiredMark}
          </ZelvoText>
        )}
      </ZelvoText>
      {renderDescription?.() || plainDescription}
    </View>
  );
}
