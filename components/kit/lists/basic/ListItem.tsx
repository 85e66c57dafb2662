import type {StyleProp, TextStyle, ViewStyle} from 'react-native';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {TouchInteractive} from '@/components/kit/focus';
import {Icon, type IconType} from '@/components/kit/icons';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useTestID} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {StringUtils} from '@/foundation/utils';
import {listStyles} from './listStyles';

const iconSize = dimensions.icon.xxsmall;

export interface ListItemProps {
  id: string;
  leftIcon?: IconType | undefined;
  label?: string | undefined;
  onPress?: (() => void) | undefined;
  defaultContainerStyle?: StyleProp<ViewStyle>;
  selected?: boolean | undefined;
  /** Under the finger only, like the look of the text. */
  rightIcon?: IconType | undefined;
  textType?: TextType | undefined;
  textStyle?: StyleProp<TextStyle>;
  testID?: string | undefined;
}

const useListItemTestID = (props: ListItemProps): string =>
  useTestID(props, 'ListItem') || `list_item_${StringUtils.humanCaseToSnakeCase(props.label || props.id)}`;

function ButtonItem(props: ListItemProps) {
  const {leftIcon, label, onPress, defaultContainerStyle, selected = false} = props;
  const testID = useListItemTestID(props);
  if (!leftIcon && !label) return null;
  const button = (
    <ZelvoButton
      specialIcon
      theme={ZelvoButtonTheme.Tertiary}
      text={label}
      icon={leftIcon && {type: leftIcon, size: iconSize, overrideSize: true}}
      isSelected={selected}
      focusPriority={selected ? 1 : 0}
      onPress={onPress}
      testID={testID}
    />
  );
  return defaultContainerStyle ? <View style={defaultContainerStyle}>{button}</View> : button;
}

function TouchItem(props: ListItemProps) {
  const {leftIcon, label, rightIcon, onPress, defaultContainerStyle, textStyle} = props;
  const {textType = TextType.Subhead} = props;
  const styles = useStyles(listStyles);
  return (
    <TouchInteractive onPress={onPress} testID={useListItemTestID(props)}>
      <View style={[styles.row, defaultContainerStyle]}>
        {(leftIcon || label) && (
          <View style={styles.start}>
            {leftIcon && (
              <View style={styles.leftIcon}>
                <Icon type={leftIcon} size={iconSize} color={styles.leftIconColor} />
              </View>
            )}
            <ZelvoText textType={textType} style={[styles.label, textStyle]}>
              {label}
            </ZelvoText>
          </View>
        )}
        {rightIcon && (
          <View style={styles.rightIcon}>
            <Icon type={rightIcon} size={10} color={styles.rightIconColor} />
          </View>
        )}
      </View>
    </TouchInteractive>
  );
}

/** A labelled row of a menu. */
export const ListItem = isBigScreen ? ButtonItem : TouchItem;
