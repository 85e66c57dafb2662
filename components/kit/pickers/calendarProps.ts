export interface CalendarProps {
  /** The selected day; its month is shown first. */
  date?: Date | undefined;
  minDate?: Date | undefined;
  maxDate?: Date | undefined;
  /** Called with the picked day or, without a choice, the date as it was. */
  onClose: (date: Date) => void;
  /** Hears each date on the way, where there are any. */
  onDateChange?: ((date: Date) => void) | undefined;
}
