import {useState} from 'react';

const read = (text: string) => (text ? Number(text) : undefined);
const getAge = (year: number) => new Date().getFullYear() - year || 0;
const write = (year: number | undefined) => (year !== undefined && year > 0 ? String(year) : '');

/**
 * The text of the year's field: as typed while it means the given year, which may change elsewhere. A text that is no
 * number is the year NaN and the age 0.
 */
export function useYearOfBirth(onChange: (year: number | undefined) => void, year?: number) {
  const [typed, setTyped] = useState(() => write(year));
  const text = Object.is(read(typed), year) ? typed : write(year);
  return {
    text,
    profileAge: year === undefined ? undefined : getAge(year),
    onChangeText: (next: string) => {
      setTyped(next);
      onChange(read(next));
    },
  };
}
