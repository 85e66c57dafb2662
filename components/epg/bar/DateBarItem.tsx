/*
 * Shows the day of the guide on a button and lets the user pick another one in a calendar. The day
 * belongs to the parent: it comes in as date and goes back through onJumpToDatePress, while only
 * the open state of the calendar lives here.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {Calendar} from '@/components/kit/pickers';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {formatDateWithPrefix} from '@/foundation/dates';
import {useDateFormat} from '@/foundation/hooks/configuredFormats';
import {isBigScreen} from '@/foundation/platform';
import {RADIUS} from '@/foundation/ui/constants';
import {dimensions} from '@/foundation/ui/dimensions';
import {useLocalized} from '@/i18n';
import {getEpgBoundaries} from '../shared/epgDates';
import {useEpgDates} from '../shared/useEpgDates';

const iconSize = dimensions.icon.small;
/**
 * On a big screen the icon is part of the button. Elsewhere the button has none, and the row draws
 * a separate icon before it.
 */
const look = isBigScreen
  ? {
      theme: ZelvoButtonTheme.Primary,
      icon: {type: IconType.Calendar, size: iconSize},
      textType: TextType.Callout,
    }
  : {theme: ZelvoButtonTheme.Secondary};

const stylesUpdater = new StylesUpdater(({epgScreen}) =>
  createStyles({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      columnGap: dimensions.margins.small,
      borderRadius: RADIUS,
    },
    iconColor: epgScreen.icon,
  }),
);

interface Props {
  date: Date;
  /** Also hears the day as it was when the calendar is closed without a choice. */
  onJumpToDatePress: (date: Date) => void;
}

export function DateBarItem({date, onJumpToDatePress}: Props) {
  const styles = useStyles(stylesUpdater);
  const {toUpperCase} = useLocalized();
  // At midnight "today" gets another name.
  useEpgDates();
  // The upper case comes from useLocalized because casing depends on the language, as with the
  // dotted i of Turkish.
  const label = toUpperCase(formatDateWithPrefix(date, useDateFormat()));
  const [isOpen, setOpen] = useState(false);
  // Worked out at each render, not kept in state, so the limits of the calendar are renewed
  // together with the label.
  const [minDate, maxDate] = getEpgBoundaries();
  // The calendar has this one way out, so the parent must be ready for a call with the day it
  // already shows.
  const close = (day: Date) => {
    onJumpToDatePress(day);
    setOpen(false);
  };
  return (
    <View style={styles.row} testID="date_bar">
      {!isBigScreen && <Icon type={IconType.Calendar} size={iconSize} color={styles.iconColor} />}
      <ZelvoButton {...look} text={label} onPress={() => setOpen(true)} testID="button_date_bar_item" />
      <Calendar visible={isOpen} {...{date, minDate, maxDate}} onClose={close} />
    </View>
  );
}
