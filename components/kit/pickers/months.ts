/** Sunday first. */
export const weekDays = [
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
] as const;

export const months = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
] as const;

/** The days of the month in rows of a week, each at its local midnight; places of other months are empty. */
export function getWeeks(month: Date): (Date | undefined)[][] {
  const [year, index] = [month.getFullYear(), month.getMonth()];
  const before = new Date(year, index, 1).getDay();
  const length = new Date(year, index + 1, 0).getDate();
  return Array.from({length: Math.ceil((before + length) / 7)}, (_row, week) =>
    weekDays.map((_name, place) => {
      const day = 7 * week + place - before + 1;
      return day >= 1 && day <= length ? new Date(year, index, day) : undefined;
    }),
  );
}

/** Its second day: whatever the time zone makes of it, it stays in the month. */
export const moveMonth = (month: Date, step: 1 | -1): Date =>
  new Date(month.getFullYear(), month.getMonth() + step, 2);
