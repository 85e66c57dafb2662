/*
 * Lays out a settings row with the name and description at the start and a button at the end. The
 * row takes title, button text and handler for itself and passes the remaining text props on to
 * SettingsLabel.
 */
import type {StyleProp, ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {SettingsButton} from './SettingsButton';
import {SettingsLabel} from './SettingsLabel';

/**
 * Big screens get no side margin here but a wider button, at least 385.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    alignSelf: 'stretch',
    marginBottom: dimensions.margins.large,
    paddingBottom: dimensions.margins.small,
    ...(!isBigScreen && {marginHorizontal: dimensions.settings.container.padding}),
  },
  button: isBigScreen ? {minWidth: 385} : {},
});

interface Props {
  title: string;
  description?: string | undefined;
  /** Names the row in its test ids. */
  type?: string | undefined;
  buttonLabel?: string | undefined;
  onPress?: (() => void) | undefined;
  labelNumberOfLines?: number | undefined;
  descriptionNumberOfLines?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

/** A setting whose button shows its value or opens it. */
export function SettingsClickableOptionContent({title, type, buttonLabel, onPress, style, ...label}: Props) {
  // Without a type the section and button get no test id, while SettingsLabel falls back to one
  // made of the title. With a type, the three ids differ only in their prefix, such as "section_"
  // and "button_".
  const getTestID = (kind: string) =>
    type ? `${kind}_${StringUtils.humanCaseToSnakeCase(type)}` : undefined;
  return (
    <FocusParent
      debugName="SettingsClickableOptionContent"
      testID={getTestID('section')}
      style={[styles.row, style]}
    >
      <SettingsLabel {...label} label={title} testID={getTestID('label')} />
      <SettingsButton
        text={buttonLabel}
        onPress={onPress}
        testID={getTestID('button')}
        style={styles.button}
      />
    </FocusParent>
  );
}
