import {View} from 'react-native';
import {Interactive} from '@/components/kit/focus';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, useStyles} from '@/components/kit/styling';
import {useTestID} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {focusableTextInputStylesUpdater} from './focusableTextInputStyles';
import {InputIcon, InputIconType} from './InputIcon';
import type {FocusableTextInputProps} from './textInputProps';

const {icon, inputs, margins} = dimensions;

const styles = createStyles({
  icons: {flexDirection: 'row', alignItems: 'center', gap: inputs.clearIconPadding},
  pressed: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    height: inputs.height,
    width: icon.large,
    marginEnd: -margins.large,
  },
});

interface Props extends Pick<
  FocusableTextInputProps,
  | 'validationError'
  | 'success'
  | 'clearIcon'
  | 'clearIconAction'
  | 'editIndicatorIcon'
  | 'editIconAction'
  | 'testID'
> {
  isActive: boolean;
  hasText: boolean;
}

/** What stands at the end of a text field: its status, else what can be done with it. */
export function FocusableTextInputIcons({
  isActive,
  hasText,
  validationError,
  success,
  clearIcon = false,
  clearIconAction,
  editIndicatorIcon = false,
  editIconAction,
  testID = 'input',
}: Props) {
  const {unfocusedInput} = useStyles(focusableTextInputStylesUpdater);
  const actionTestID = useTestID({}, 'FocusableTextInputIcon') || `${testID}_icon`;
  const isIdle = !validationError && !isActive;
  const isClearShown = isMobile && isIdle && clearIcon && hasText;
  // A pencil that can be pressed must not vanish when the pointer comes near.
  const isEditShown = editIndicatorIcon && (isIdle || (!isMobile && Boolean(editIconAction)));
  const isPressed = Boolean(editIconAction) || (isMobile && Boolean(clearIconAction));

  const act = () => {
    if (isClearShown && clearIconAction) clearIconAction();
    else if (isEditShown) editIconAction?.();
  };
  const {color} = unfocusedInput;
  const actions = (isClearShown || isEditShown) && (
    <>
      {isClearShown && <Icon type={IconType.ClearSearch} size={inputs.clearIcon} color={color} />}
      {isEditShown && <Icon type={IconType.Edit} size={inputs.editIcon} color={color} />}
    </>
  );
  return (
    <>
      {actions && isPressed ? (
        <Interactive onPress={act} style={styles.pressed} testID={actionTestID}>
          {actions}
        </Interactive>
      ) : (
        actions && <View style={styles.icons}>{actions}</View>
      )}
      {validationError ? (
        <InputIcon type={InputIconType.ValidationError} />
      ) : success ? (
        <InputIcon type={InputIconType.Success} />
      ) : null}
    </>
  );
}
