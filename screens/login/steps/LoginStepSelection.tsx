/*
 * Draws the choices of a login question as rows, each with a check box or a radio button before
 * its label. No selection is kept here: a press hands the row's alias to onPress, and the mark
 * changes once the caller passes other selectedItems. The first row is the one that asks for the
 * focus on a TV.
 */
import {Fragment} from 'react';
import {View} from 'react-native';
import {Checkbox} from '@/components/kit/buttons';
import {Interactive} from '@/components/kit/focus';
import {Separator} from '@/components/kit/images';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {RadioButton} from '@/components/payments/shared/lists/RadioButton';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {CustomSSOActionChoice} from '@/mw/sso/CustomSSOActionRequest';

export enum SelectionType {
  CheckBox = 'checkBox',
  RadioBox = 'radioBox',
}

const {margins} = dimensions;

/**
 * A row has its border at all times, transparent until it is focused, so that the focus changes
 * colours and does not move the content by the border's width.
 */
const stylesUpdater = new StylesUpdater(({defaultColors, listView, popup}) =>
  createStyles({
    list: {marginVertical: margins.large},
    row: {
      ...defaultStyles.noOutline,
      flexDirection: 'row',
      alignItems: 'center',
      padding: margins.medium,
      borderWidth: 3,
      borderColor: 'transparent',
      borderRadius: margins.small,
    },
    focused: {backgroundColor: listView.item.focused.background, borderColor: defaultColors.text},
    mark: {width: '10%', alignItems: 'center'},
    label: {flex: 1, marginStart: margins.medium, color: defaultColors.text},
    separator: {backgroundColor: popup.buttonSeparator},
  }),
);

interface Props {
  /**
   * Their aliases must differ, being the React keys, the ends of the test IDs and what the
   * selection is matched by.
   */
  items: readonly CustomSSOActionChoice[];
  /** Their aliases. */
  selectedItems: readonly string[];
  /**
   * Changes the mark that is drawn, not how many rows can be selected, which the caller decides.
   */
  selectionType: SelectionType;
  /**
   * Called for a selected row as well, which lets the caller take a choice back.
   */
  onPress: (alias: string) => void;
}

export function LoginStepSelection({items, selectedItems, selectionType, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.list}>
      {items.map(({alias, label}, index) => {
        const selected = selectedItems.includes(alias);
        // The separator stands before its row, within the same keyed fragment, and the first row
        // has none: three choices get two.
        return (
          <Fragment key={alias}>
            {index > 0 && <Separator horizontal style={styles.separator} />}
            <Interactive
              testID={`choice_${alias}`}
              aria-checked={selected}
              activeOpacity={isBigScreen ? 1 : undefined}
              hasTVPreferredFocus={index === 0}
              onPress={() => onPress(alias)}
              style={styles.row}
              styleFocused={styles.focused}
            >
              <View style={styles.mark}>
                {selectionType === SelectionType.CheckBox ? (
                  <Checkbox selected={selected} />
                ) : (
                  <RadioButton selected={selected} outerWidth={isBigScreen ? 32 : 20} />
                )}
              </View>
              <ZelvoText
                textType={isBigScreen ? TextType.Label : TextType.SubheadMedium}
                style={styles.label}
              >
                {label}
              </ZelvoText>
            </Interactive>
          </Fragment>
        );
      })}
    </View>
  );
}
