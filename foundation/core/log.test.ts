/*
 * Tests which log entries reach the console, how long texts are cut and how any value becomes
 * text. The console methods are replaced by spies, so the tests read the written values from them.
 */
import {afterEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from './errors';
import {defaultLogLevel, Log, LogLevel, setLimitPerLogEnabled, stringify} from './log';

// Level and limit belong to the module, so a change would otherwise leak into the next test.
afterEach(() => {
  Log.setLogLevel(defaultLogLevel);
  setLimitPerLogEnabled(true);
});

it('writes entries of the current level and above, under their tag', () => {
  const written: unknown[][] = [];
  for (const method of ['debug', 'info', 'warn', 'error'] as const) {
    vi.spyOn(console, method).mockImplementation((...values) => void written.push(values));
  }
  // The default level is INFO, which drops this entry and lets the warning through.
  Log.debug('MW', 'hidden');
  Log.warn('MW', 'shown', {a: 1});
  Log.setLogLevel(LogLevel.DEBUG);
  Log.debug('MW', 'now');
  // TA is the highest level, so even errors are held back.
  Log.setLogLevel(LogLevel.TA);
  Log.error('MW', 'hidden');
  Log.ta('Test', 'step');
  expect(written).toEqual([
    ['[MW]', 'shown', {a: 1}],
    ['[MW]', 'now'],
    ['[Test]', 'step'],
  ]);
});

it('cuts long texts unless told otherwise', () => {
  const info = vi.spyOn(console, 'info').mockReturnValue();
  const text = 'x'.repeat(50_000);
  Log.info('Http', text);
  // What remains is 10,000 characters and a short note of the full length; index 0 would be the
  // tag.
  expect(String(info.mock.lastCall?.[1]).length).toBeLessThan(11_000);
  setLimitPerLogEnabled(false);
  Log.info('Http', text);
  expect(info.mock.lastCall?.[1]).toBe(text);
});

it('finds a text for any value', () => {
  // `JSON.stringify` throws on a cycle and on a BigInt, so both fall back to the object tag.
  const cycle: Record<string, unknown> = {};
  cycle['self'] = cycle;
  const cases: [unknown, string][] = [
    ['text', 'text'],
    [{a: [1, null]}, '{"a":[1,null]}'],
    [undefined, 'undefined'],
    [7n, '[object BigInt]'],
    [cycle, '[object Object]'],
    [new Error(ErrorType.HttpNotFound, 'gone'), 'HttpNotFound(404): gone'],
    [new TypeError('bad'), 'TypeError: bad'],
  ];
  for (const [value, text] of cases) expect(stringify(value)).toBe(text);
});
