/*
 * Turns a list of sections into rows of buttons, in the order given. A custom section draws itself
 * through its callback; an option section becomes an optional title, a ButtonsRow and an optional
 * separator, which wrapSection then encloses. Row style, wrapper and greatest width come from the
 * caller, so this code holds just the mapping from options to buttons.
 */
import {Fragment, type ReactNode} from 'react';
import type {StyleProp, ViewStyle} from 'react-native';
import {Separator} from '@/components/kit/images';
import {useStyles} from '@/components/kit/styling';
import {ZelvoText, type TextType} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';
import {ButtonsRow} from './ButtonsRow';
import type {OptionSection, SelectionPopupProps} from './SelectionPopupProps';
import {selectionPopupStylesUpdater} from './selectionPopupStyles';

interface Props extends Pick<
  SelectionPopupProps,
  'sections' | 'columnCount' | 'buttonWidth' | 'buttonHeight' | 'centerFirstRow'
> {
  buttonMargin: number;
  buttonMaxWidth: number;
  /** Of the buttons that stand in no fixed columns. */
  buttonStyle: StyleProp<ViewStyle>;
  titleType: TextType;
  /**
   * isLast counts custom sections too, so a row followed by a custom section is not the last.
   */
  getRowStyle: (section: OptionSection, isLast: boolean) => StyleProp<ViewStyle>;
  wrapSection: (section: OptionSection, index: number, content: ReactNode) => ReactNode;
  /**
   * Handed to the row of each option section, so with several sections more than one row may call
   * it.
   */
  onButtonsReady: (() => void) | undefined;
}

/** The groups of buttons, and between them what the caller draws itself. */
export function SelectionSections({
  sections,
  columnCount,
  buttonWidth,
  buttonHeight = dimensions.popup.button.height,
  buttonMargin,
  buttonMaxWidth,
  buttonStyle,
  centerFirstRow,
  titleType,
  getRowStyle,
  wrapSection,
  onButtonsReady,
}: Props) {
  const styles = useStyles(selectionPopupStylesUpdater);
  // Fixed columns need a width. With columnCount 3 but buttonWidth undefined or 0 there are no
  // columns, and the buttons take buttonStyle instead.
  const columns = buttonWidth ? columnCount : undefined;
  return sections.map((section, index) => {
    // The key is the position, so state inside a section stays with its place when the list is
    // reordered.
    const key = `SelectionPopup-sectionView-${index}`;
    if (section.type === 'custom') return <Fragment key={key}>{section.renderSection(index)}</Fragment>;
    const {options, title, separator = false, center = false, buttonSize} = section;
    // isSelected is written before the spread, so one already on the option wins over selected. A
    // buttonMargin of 10 gives 20 between columns and 10 between rows.
    const content = (
      <>
        {title ? (
          <ZelvoText textType={titleType} style={styles.title}>
            {title}
          </ZelvoText>
        ) : null}
        <ButtonsRow
          data={options.map(({selected, ...option}) => ({isSelected: selected, ...option}))}
          {...{columns, buttonWidth, buttonMaxWidth, buttonHeight, buttonSize, centerFirstRow}}
          xMargin={2 * buttonMargin}
          yMargin={buttonMargin}
          buttonStyle={columns === undefined && buttonStyle}
          containerStyle={[getRowStyle(section, index === sections.length - 1), center && styles.centered]}
          onButtonsReady={onButtonsReady}
        />
        {separator && <Separator horizontal style={styles.separator} />}
      </>
    );
    return <Fragment key={key}>{wrapSection(section, index, content)}</Fragment>;
  });
}
