import {memo} from 'react';
import {useTranslation} from 'react-i18next';
import {FocusParent} from '@/components/kit/focus';
import {Popup, popupNegativeActions} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {useLazyValue} from '@/foundation/hooks';
import type {CalendarProps} from './calendarProps';
import {MonthCalendar} from './MonthCalendar';

const styles = createStyles({content: {alignItems: 'center'}});

/** A month in a popup, for the remote control. */
export const CalendarModalGrosso = memo(function CalendarModalGrosso(props: CalendarProps) {
  const {date: givenDate, minDate, maxDate, onClose} = props;
  const {t} = useTranslation();
  const opened = useLazyValue(() => new Date());
  const date = givenDate ?? opened;
  const close = () => onClose(date);
  return (
    <Popup
      visible
      menuHasPreferredFocus
      actions={popupNegativeActions}
      negativeLabel={t('common.close')}
      onClose={close}
      onNegative={close}
      childrenContainerStyle={styles.content}
    >
      <FocusParent enterStrategy="byPriority">
        <MonthCalendar date={date} minDate={minDate} maxDate={maxDate} onDayPress={onClose} />
      </FocusParent>
    </Popup>
  );
});
