import {useState} from 'react';

const getAge = (year: number | undefined) =>
  year === undefined ? undefined : new Date().getFullYear() - year || 0;

/** Reads the text of the year's field. A text that is no number is the year NaN and the age 0. */
export function useYearOfBirth(onChange: (year: number | undefined) => void, initialYear?: number) {
  const [profileAge, setAge] = useState(() => getAge(initialYear));
  const onChangeText = (text: string) => {
    const typed = text ? Number(text) : undefined;
    setAge(getAge(typed));
    onChange(typed);
  };
  return {profileAge, onChangeText};
}
