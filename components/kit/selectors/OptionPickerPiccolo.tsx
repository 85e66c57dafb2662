/*
 * Shows the current option on a button that opens a modal list, where a tap reports the key and
 * closes the list. Only the open flag is kept here; the button's text and the list's default both
 * follow the owner's defaultOptionKey.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import type {OptionPickerProps} from './OptionPickerProps';
import {optionPickerStylesUpdater} from './optionPickerStyles';

/**
 * This updater yields a bare colour instead of a set of styles.
 */
const colorUpdater = new StylesUpdater(({popup}) => popup.text);

/** For the finger: a tap chooses at once. */
export function OptionPickerPiccolo({
  icon,
  label,
  options,
  defaultOptionKey,
  onOptionSelected,
  style,
}: OptionPickerProps) {
  const styles = useStyles(optionPickerStylesUpdater);
  // Overrides the colour in an option's iconProps, but only inside the list. The button draws the
  // current icon with its props as they are.
  const color = useStyles(colorUpdater);
  const {toUpperCase} = useLocalized();
  const [isOpen, setOpen] = useState(false);
  const current = options.find(({key}) => key === defaultOptionKey);
  return (
    <View style={[styles.container, style]}>
      {icon && <Icon type={icon} size={dimensions.icon.xxsmall} />}
      <ZelvoButton
        theme={ZelvoButtonTheme.Secondary}
        text={current?.label}
        icon={current?.iconProps}
        style={styles.margin}
        onPress={() => setOpen(true)}
      />
      <ModalSelect
        visible={isOpen}
        title={toUpperCase(label ?? '')}
        options={options.map(({key, label: text, iconProps}) => ({
          key,
          value: key,
          label: text,
          buttonIcon: iconProps && {...iconProps, color},
        }))}
        defaultValue={defaultOptionKey}
        selectedOptionIcon={IconType.Check}
        onChange={key => {
          // The value of each entry in the list is its key, so what arrives here can go to the
          // owner unchanged.
          onOptionSelected(key);
          setOpen(false);
        }}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}
