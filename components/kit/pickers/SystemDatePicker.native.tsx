import DateTimePicker from '@react-native-community/datetimepicker';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {isIOS} from '@/foundation/platform';
import type {SystemDatePickerProps} from './SystemDatePickerProps';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    spinner: {width: '100%', flexGrow: 1, backgroundColor: popup.background},
    textColor: popup.text,
  }),
);

/** Android opens its own dialog; Apple's spinner stands in the place of the component. */
export function SystemDatePicker(props: SystemDatePickerProps) {
  const {date, minDate, maxDate, onPick, onDismiss, onTurn} = props;
  const {spinner, textColor} = useStyles(stylesUpdater);
  return (
    <DateTimePicker
      mode="date"
      value={date}
      {...(minDate && {minimumDate: minDate})}
      {...(maxDate && {maximumDate: maxDate})}
      {...(isIOS && {display: 'spinner', textColor, style: spinner})}
      onValueChange={(_event, picked) => (isIOS ? onTurn(picked) : onPick(picked))}
      onDismiss={onDismiss}
    />
  );
}
