/*
 * Shows the current option on a button and opens a popup where pressing an option only marks it.
 * The mark is local state; the positive action hands it to the owner, and the negative one sets it
 * back to the current option. The button's text follows the owner's defaultOptionKey, so it does
 * not change with the mark.
 */
import {useState} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Icon} from '@/components/kit/icons';
import {popupReversedActions} from '@/components/kit/popups';
import {createStyles, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useAdaptedState} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors, useLocalized} from '@/i18n';
import type {OptionPickerProps} from './OptionPickerProps';
import {optionPickerStylesUpdater} from './optionPickerStyles';
import {SelectionPopup} from './SelectionPopup';

const buttonWidth = 306;
/**
 * Two buttons of 306 take 612 of the narrow popup before margins. Three take 918, which would
 * leave little room there, so more than two columns get the wide one.
 */
const popupWidth = {narrow: 994, wide: 1300};
const {column, menu} = createStyles({
  column: {paddingTop: dimensions.margins.medium},
  menu: {justifyContent: 'space-evenly'},
});

/** For the remote control: an option is marked first, then confirmed. */
export function OptionPickerGrosso({
  icon,
  label,
  options,
  defaultOptionKey,
  onOptionSelected,
  style,
  columnCount = 3,
}: OptionPickerProps) {
  const styles = useStyles(optionPickerStylesUpdater);
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();
  // If no option has the default key, this is undefined: the button has no text or icon, and no
  // option starts out marked.
  const current = options.find(({key}) => key === defaultOptionKey);
  const [isOpen, setOpen] = useState(false);
  // Owners make their lists anew with each drawing: what counts is what they hold.
  const choice = [defaultOptionKey, ...options.map(({key}) => key)].join(' ');
  // A default of "a" with the options "a" and "b" gives the string "a a b". A new array with the
  // same keys gives the same string, and so does a list where only a label differs.
  const [markedKey, setMarkedKey] = useAdaptedState(choice, current?.key, () => current?.key);

  const translate = (text: string) => t(text, {postProcess: PostProcessors.ToUpperCase});
  return (
    <View style={[styles.container, styles.bigScreen, style]}>
      {icon && <Icon type={icon} size={dimensions.icon.small} />}
      {label ? (
        <ZelvoText textType={TextType.OptionsTexts} style={[styles.label, icon && styles.margin]}>
          {label}
        </ZelvoText>
      ) : null}
      <ZelvoButton
        text={current?.label}
        icon={current?.iconProps}
        style={styles.margin}
        onPress={() => setOpen(true)}
      />
      <SelectionPopup
        visible={isOpen}
        title={toUpperCase(label ?? '')}
        sections={[
          {
            options: options.map(({key, label: text, iconProps}) => ({
              key,
              text,
              icon: iconProps,
              selected: key === markedKey,
              onPress: () => setMarkedKey(key),
            })),
          },
        ]}
        onClose={() => setOpen(false)}
        columnCount={columnCount}
        buttonWidth={buttonWidth}
        columnStyle={column}
        popupProps={{
          width: columnCount > 2 ? popupWidth.wide : popupWidth.narrow,
          actions: popupReversedActions,
          positiveLabel: translate('common.ok'),
          negativeLabel: translate('common.cancel'),
          menuStyle: menu,
          // With nothing marked there is no key to report, and the owner's handler is not called.
          // Neither this handler nor the negative one touches the open flag; that is left to
          // onClose.
          onPositive: () => {
            if (markedKey) onOptionSelected(markedKey);
          },
          // The state lives on while the popup is hidden, so without this an abandoned mark would
          // show up again at the next opening.
          onNegative: () => setMarkedKey(current?.key),
        }}
      />
    </View>
  );
}
