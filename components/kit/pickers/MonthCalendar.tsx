import {useMemo} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {FocusParent} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dateToDateString, DateUtils} from '@/foundation/core/dates';
import {useFunction, usePropsDependentState} from '@/foundation/hooks';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {PostProcessors} from '@/i18n';
import {CalendarDay, dayWidth} from './CalendarDay';
import {getWeeks, months, moveMonth, weekDays} from './months';

const {small, xsmall} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({calendar}) =>
  createStyles({
    calendar: {width: 7 * dayWidth, backgroundColor: calendar.backgroundColor},
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      marginBottom: small,
    },
    // Without a round of its own it would be small for a finger.
    arrow: isMobile ? {paddingHorizontal: small} : {},
    title: {color: calendar.text.unfocused},
    heads: {
      flexDirection: 'row',
      borderTopWidth: 2,
      borderStyle: 'solid',
      borderColor: calendar.separator,
      paddingTop: small,
    },
    head: {width: dayWidth, textAlign: 'center', color: calendar.text.unfocused},
    week: {flexDirection: 'row', marginTop: xsmall},
    place: {width: dayWidth},
  }),
);

interface Props {
  date: Date;
  minDate?: Date | undefined;
  maxDate?: Date | undefined;
  /** Hears the day at its local midnight. */
  onDayPress: (day: Date) => void;
}

/** One month of days to pick from, and the way to the others. */
export function MonthCalendar({date, minDate, maxDate, onDayPress}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const [shownTime, setShownTime] = usePropsDependentState(date.getTime());
  const month = useMemo(() => new Date(shownTime), [shownTime]);
  const weeks = useMemo(() => getWeeks(month), [month]);
  const selectedDay = dateToDateString(date);
  const pick = useFunction(onDayPress);
  const title = t(`calendar.months.${months[month.getMonth()]}`, {
    year: month.getFullYear(),
    postProcess: PostProcessors.Capitalize,
  });

  const renderArrow = (icon: IconType, step: 1 | -1) => (
    <ZelvoButton
      hitSlop={small}
      style={styles.arrow}
      theme={ZelvoButtonTheme.Icon}
      icon={{type: icon, size: 20, overrideSize: true}}
      onPress={() => setShownTime(time => moveMonth(new Date(time), step).getTime())}
    />
  );
  return (
    <View style={styles.calendar}>
      <FocusParent style={styles.header}>
        {renderArrow(IconType.ArrowLeft, -1)}
        <ZelvoText textType={TextType.Title2} style={styles.title} testID="calendar_month">
          {title}
        </ZelvoText>
        {renderArrow(IconType.ArrowRight, 1)}
      </FocusParent>
      <View style={styles.heads}>
        {weekDays.map(day => (
          <ZelvoText key={day} textType={TextType.Calendar} style={styles.head}>
            {t(`calendar.weekDaysShort.${day}`, {postProcess: PostProcessors.ToUpperCase})}
          </ZelvoText>
        ))}
      </View>
      {weeks.map((days, week) => (
        // oxlint-disable-next-line react/no-array-index-key -- the rows of a month have no other name
        <View key={week} style={styles.week}>
          {days.map((day, place) =>
            day ? (
              <CalendarDay
                key={day.getTime()}
                day={day}
                isSelected={dateToDateString(day) === selectedDay}
                isDisabled={!DateUtils.isDateBetween(day, minDate ?? day, maxDate ?? day)}
                onPress={pick}
              />
            ) : (
              <View key={weekDays[place]} style={styles.place} />
            ),
          )}
        </View>
      ))}
    </View>
  );
}
