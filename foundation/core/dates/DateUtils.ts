import {extendedMoment} from './extendedMoment';

const msInSec = 1000;
const sInMin = 60;
const minInHour = 60;
const hoursInDay = 24;
const sInHour = sInMin * minInHour;
const msInMin = msInSec * sInMin;
const msInHour = msInMin * minInHour;
const msInDay = msInHour * hoursInDay;

/** Moves by whole calendar units, so that a day keeps its hour across a change of daylight-saving time. */
function moveCalendar(date: Date, move: (moved: Date) => void): Date {
  const moved = new Date(date);
  move(moved);
  return moved;
}

const addMilliseconds = (date: Date, milliseconds: number) => new Date(date.getTime() + milliseconds);
const formatDate = (date: Date, format: string) => extendedMoment(date).format(format);

export const DateUtils = {
  msInSec,
  msInMin,
  msInHour,
  msInDay,
  sInMin,
  sInHour,
  minInHour,
  hoursInDay,

  addMilliseconds,
  addSeconds: (date: Date, seconds: number) => addMilliseconds(date, seconds * msInSec),
  subtractSeconds: (date: Date, seconds: number) => addMilliseconds(date, -seconds * msInSec),
  addMinutes: (date: Date, minutes: number) => addMilliseconds(date, minutes * msInMin),
  addHours: (date: Date, hours: number) => addMilliseconds(date, hours * msInHour),
  addDays: (date: Date, days: number) => moveCalendar(date, moved => moved.setDate(moved.getDate() + days)),
  addYears: (date: Date, years: number) => extendedMoment(date).add(years, 'years').toDate(),

  startOfDay: (date: Date) => moveCalendar(date, moved => moved.setHours(0, 0, 0, 0)),
  /** By elapsed time: setting the minutes would leave the hour that the clocks repeat. */
  startOfHalfHour: (date: Date) =>
    addMilliseconds(date, -((date.getMinutes() % 30) * msInMin + (date.getTime() % msInMin))),

  areEqual: (a: Date, b: Date) => a.getTime() === b.getTime(),
  isSameDay: (a: Date, b: Date) => a.toDateString() === b.toDateString(),
  /** Both ends count as inside. */
  isDateBetween: (date: Date, start: Date, end: Date) => start <= date && date <= end,

  /** Milliseconds since then. A clock that was put back makes nothing new again. */
  getAge: (since: number) => Math.abs(Date.now() - since),

  /** Seconds since the epoch, with their fraction. */
  getSeconds: (date: Date) => date.getTime() / msInSec,

  formatDate,
  formatSimpleDate: (date: Date) => formatDate(date, 'YYYY-MM-DD HH:mm:ss'),
  /** Clock text of a duration under two days: "47:05:09", "05:09". */
  msToDuration: (milliseconds: number) =>
    extendedMoment
      .duration(Math.floor(milliseconds / msInSec), 'seconds')
      .format(milliseconds < msInHour ? 'mm:ss' : 'hh:mm:ss', {trim: false}),
};
