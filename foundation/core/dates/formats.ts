export const DateFormat = {
  Default: 'dddd, D MMMM',
  Medium: 'ddd D MMM',
  Short: 'ddd D',
} as const;

export const DateTimeFormats = {
  /** Template of a duration: leading hours go when they are zero, the minutes never. */
  Time12: 'h:*mm:ss',
  Time24: 'HH:mm:ss',
  Time60: 'mm:ss',
  EmptyTime: '--:--',
} as const;

/** Date pattern of the ids that test automation looks for; it names days and hours. */
export const getTADateFormat = () => 'YYYY-MM-DD_HH-mm';
