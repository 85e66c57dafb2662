import {memo} from 'react';
import {Modal} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {useLazyValue, usePropsDependentState} from '@/foundation/hooks';
import type {CalendarProps} from './calendarProps';
import {SystemDatePicker} from './SystemDatePicker';

const styles = createStyles({
  overlay: {alignItems: 'center', justifyContent: 'center'},
  box: {width: 315, minHeight: 285},
});

/** The platform's own way to pick a date. */
export const CalendarModalPiccolo = memo(function CalendarModalPiccolo(props: CalendarProps) {
  const {date: givenDate, minDate, maxDate, onClose, onDateChange} = props;
  const opened = useLazyValue(() => new Date());
  const [date, setDate] = usePropsDependentState(givenDate ?? opened);
  const turnTo = (turned: Date) => {
    setDate(turned);
    onDateChange?.(turned);
  };
  return (
    <Modal visible style={styles.overlay} contentStyle={styles.box} onClose={() => onClose(date)}>
      <SystemDatePicker
        date={date}
        minDate={minDate}
        maxDate={maxDate}
        onPick={picked => onClose(new Date(picked))}
        onDismiss={() => onClose(date)}
        onTurn={turnTo}
      />
    </Modal>
  );
});
