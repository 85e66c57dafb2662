/*
 * Draws one day of a calendar as a button with the day of the month and gives the whole Date back
 * when pressed. Selection and disabling come from the parent, while the focus is a state of its
 * own that Interactive reports.
 */
import {memo, useState} from 'react';
import {Interactive} from '@/components/kit/focus';
import {createStyles, defaultStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

// A sheet of a phone has room for smaller days.
const size = isBigScreen ? 46 : 38;
const margin = isBigScreen ? dimensions.margins.xsmall : 2;

/**
 * Counts the margin on both sides, so a day on a small screen takes 38 + 2 * 2 = 42. It must keep
 * matching the width and marginHorizontal of the day style.
 */
export const dayWidth = size + 2 * margin;

const stylesUpdater = new StylesUpdater(({calendar}) =>
  createStyles({
    day: {
      ...defaultStyles.noOutline,
      width: size,
      height: size,
      borderRadius: dimensions.maxRadius,
      marginHorizontal: margin,
      alignItems: 'center',
      justifyContent: 'center',
    },
    selected: {borderWidth: 3, borderColor: calendar.text.unfocused},
    focused: {backgroundColor: calendar.button.focused},
    disabled: {opacity: dimensions.opacity.xlow},
    text: {color: calendar.text.unfocused, ...(isBigScreen && {fontSize: 21})},
    focusedText: {color: calendar.text.focused},
  }),
);

interface Props {
  day: Date;
  isSelected: boolean;
  isDisabled: boolean;
  onPress: (day: Date) => void;
}

/**
 * memo compares props by identity, so a new Date for the same day or a new onPress draws the day
 * again.
 */
export const CalendarDay = memo(function CalendarDay({day, isSelected, isDisabled, onPress}: Props) {
  const styles = useStyles(stylesUpdater);
  const [isFocused, setFocused] = useState(false);
  // Selection sets the border and focus the background, so a selected day in focus shows both.
  return (
    <Interactive
      activeOpacity={1}
      disabled={isDisabled}
      focusPriority={isSelected ? 1 : 0}
      onFocusStateChanged={setFocused}
      onPress={() => onPress(day)}
      style={[
        styles.day,
        isSelected && styles.selected,
        isFocused && styles.focused,
        isDisabled && styles.disabled,
      ]}
      testID={`day_${day.getDate()}`}
    >
      <ZelvoText textType={TextType.Calendar} style={[styles.text, isFocused && styles.focusedText]}>
        {day.getDate()}
      </ZelvoText>
    </Interactive>
  );
});
