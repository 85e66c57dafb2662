/*
 * Shows a date range as two buttons, each opening a calendar of its own. The range belongs to the
 * parent: a picked date goes through `withStart` or `withEnd`, and the resulting range is handed
 * up whole, so the two ends cannot cross.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ButtonSize} from '@/components/kit/buttons';
import {FilterButton} from '@/components/kit/buttons/FilterButton';
import {Calendar} from '@/components/kit/pickers';
import {createStyles} from '@/components/kit/styling';
import {DateUtils} from '@/foundation/core/dates';
import {useToggle} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {withEnd, withStart, type DateRange} from './dateRange';

const {margins} = dimensions;

/**
 * The mobile row may shrink and wrap within narrow screens; elsewhere it stays on one line and
 * gets its spacing from outer margins.
 */
const styles = createStyles({
  row: isMobile
    ? {flexDirection: 'row', flexShrink: 1, flexWrap: 'wrap', alignItems: 'center', gap: margins.medium}
    : // The team filter stands at the far end: a wide gap before it would only cost the title its room.
      {
        flexDirection: 'row',
        alignItems: 'center',
        marginStart: margins.xxxxLarge,
        marginEnd: margins.xLarge,
      },
  filter: isMobile ? {marginStart: 0} : {},
});

interface DateFilterProps {
  label: string;
  date: Date | undefined;
  minDate: Date;
  maxDate: Date;
  onChange: (date: Date) => void;
}

/**
 * One end of the range. It keeps only whether its calendar is open; the date itself comes from the
 * parent.
 */
const DateFilter = ({label, date, minDate, maxDate, onChange}: DateFilterProps) => {
  const {t} = useTranslation();
  const [isOpen, calendar] = useToggle();
  const text = date
    ? DateUtils.formatDate(date, mw.configuration.dateFormat)
    : t('filter.date.noDateSelected');
  // With no date chosen the calendar starts at `minDate`, while the button still says that none is
  // selected.
  return (
    <>
      <FilterButton
        label={label}
        buttonText={text}
        size={isMobile ? ButtonSize.S : undefined}
        onPress={calendar.on}
        style={styles.filter}
      />
      <Calendar
        {...{minDate, maxDate}}
        visible={isOpen}
        date={date ?? minDate}
        onClose={picked => {
          // Closing hands over a date, so each close is also reported as a change.
          calendar.off();
          onChange(picked);
        }}
      />
    </>
  );
};

/**
 * Each end has limits of its own. They do not keep the ends in order; that is left to `withStart`
 * and `withEnd`.
 */
interface Props {
  dateFilter: DateRange;
  onDateFilterChange: (range: DateRange) => void;
  startMinDate: Date;
  startMaxDate: Date;
  endMinDate: Date;
  endMaxDate: Date;
}

export const DateRangeFilter = ({dateFilter, onDateFilterChange, ...limits}: Props) => {
  const {t} = useTranslation();
  // With a range of 1 to 3 May, picking 10 May as the start moves the end to 10 May too, and the
  // parent gets both in one call.
  return (
    <View style={styles.row}>
      <DateFilter
        label={t('filter.date.from')}
        date={dateFilter.start}
        minDate={limits.startMinDate}
        maxDate={limits.startMaxDate}
        onChange={start => onDateFilterChange(withStart(dateFilter, start))}
      />
      <DateFilter
        label={t('filter.date.to')}
        date={dateFilter.end}
        minDate={limits.endMinDate}
        maxDate={limits.endMaxDate}
        onChange={end => onDateFilterChange(withEnd(dateFilter, end))}
      />
    </View>
  );
};
