export interface DurationFormatOptions {
  /** Where units of zero are left out: in front, at both ends or nowhere. One unit always stays. */
  trim?: 'large' | 'both' | false;
}

const secondsIn: Record<string, number> = {h: 3600, m: 60, s: 1};

/** A separator, "*" on the unit that trimming never takes, the unit and its label in brackets. */
const unitPattern = /([^hms[\]*]*)(\*?)(hh?|mm?|ss?)(?:\[([^\]]*)\])?/g;

/**
 * Fills templates like "hh:mm:ss" and "h[h] m[min]". The last unit shown is rounded and the first one holds all that is
 * above it; a doubled letter gives two digits. The library's own extension for this slows every start.
 */
export function formatDuration(
  seconds: number,
  template: string,
  {trim = 'large'}: DurationFormatOptions = {},
): string {
  const units = [...template.matchAll(unitPattern)].map(
    ([, separator = '', stop, token = '', label = '']) => ({
      separator,
      isKept: stop === '*',
      digits: token.length,
      size: secondsIn[token.charAt(0)] ?? 1,
      label,
    }),
  );
  const split = (total: number) => {
    let left = total;
    return units.map(({size}) => {
      const value = Math.floor(left / size);
      left %= size;
      return value;
    });
  };
  const findLast = (values: number[]) => {
    let last = units.length - 1;
    while (trim === 'both' && last > 0 && !values[last]) last--;
    return values[last] ? last : units.length - 1;
  };

  const smallest = units.at(-1)?.size ?? 1;
  const total = Math.round(Math.abs(seconds) / smallest) * smallest;
  const values = split(total);
  const last = findLast(values);
  let first = 0;
  while (trim && first < last && !values[first] && !units[first]?.isKept) first++;

  const texts = units.slice(first, last + 1).map(({separator, digits, label}, index) => {
    // What has moved to the front is written as the unit that stood there.
    const width = index === 0 ? (units[0]?.digits ?? digits) : digits;
    return `${index === 0 ? '' : separator}${String(values[first + index]).padStart(width, '0')}${label}`;
  });
  return (seconds < 0 && total > 0 ? '-' : '') + texts.join('');
}
