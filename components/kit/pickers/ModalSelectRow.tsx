import {View} from 'react-native';
import {defaultButtonSize, getButtonSizeStyle, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Icon} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import type {ModalSelectProps, SelectOption} from './ModalSelect';

const {large, medium, small} = dimensions.margins;
const iconSize = dimensions.icon.small;

/** A button is never lower than its theme makes it. */
export const rowHeight = Math.max(
  iconSize + 2 * small,
  getButtonSizeStyle(defaultButtonSize(ZelvoButtonTheme.Tertiary)).height,
);

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    row: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'flex-start',
      minHeight: rowHeight,
      paddingStart: medium,
      paddingEnd: large,
      paddingVertical: small,
      backgroundColor: 'transparent',
    },
    mark: {width: iconSize, marginEnd: medium},
    texts: {flexShrink: 1},
    label: {color: popup.text, textAlign: 'left', marginHorizontal: medium},
  }),
);

interface Props<Value> extends Pick<
  ModalSelectProps<Value>,
  'onChange' | 'selectedOptionIcon' | 'renderOptionIcon' | 'renderButtonChild'
> {
  option: SelectOption<Value>;
  isCurrent: boolean;
}

export function ModalSelectRow<Value>({
  option,
  isCurrent,
  onChange,
  selectedOptionIcon,
  renderOptionIcon,
  renderButtonChild,
}: Props<Value>) {
  const {value, label, style, buttonIcon, loading} = option;
  const {buttonTextType = TextType.OptionsTexts, buttonTextStyle} = option;
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoButton
      theme={ZelvoButtonTheme.Tertiary}
      icon={buttonIcon}
      loading={loading}
      // The focus comes to the current value first, and to the options before the bar above them.
      focusPriority={isCurrent ? 2 : 1}
      onPress={() => onChange?.(value)}
      style={[styles.row, style]}
      testID={label ? `button_${StringUtils.humanCaseToSnakeCase(label)}` : undefined}
    >
      {selectedOptionIcon && (
        <View style={styles.mark}>{isCurrent && <Icon type={selectedOptionIcon} size={iconSize} />}</View>
      )}
      {value ? renderOptionIcon?.(value) : null}
      <View style={styles.texts}>
        <ZelvoText numberOfLines={1} textType={buttonTextType} style={[styles.label, buttonTextStyle]}>
          {label}
        </ZelvoText>
        {value ? renderButtonChild?.(value) : null}
      </View>
    </ZelvoButton>
  );
}
