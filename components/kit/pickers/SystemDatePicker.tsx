import {View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';
import {MonthCalendar} from './MonthCalendar';
import type {SystemDatePickerProps} from './SystemDatePickerProps';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    box: {
      alignItems: 'center',
      alignSelf: 'stretch',
      paddingVertical: dimensions.margins.medium,
      borderRadius: dimensions.popup.radius,
      backgroundColor: popup.background,
    },
  }),
);

/** Browsers open their picker only from a field of their own. */
export function SystemDatePicker({date, minDate, maxDate, onPick}: SystemDatePickerProps) {
  const {box} = useStyles(stylesUpdater);
  return (
    <View style={box}>
      <MonthCalendar date={date} minDate={minDate} maxDate={maxDate} onDayPress={onPick} />
    </View>
  );
}
