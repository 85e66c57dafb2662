/*
 * Checks that overriding one list element stores its whole list, that removing the override drops
 * the field but leaves its section, and that keys with a secret ending are masked.
 */
import {expect, it} from 'vitest';
import {describeValue, withoutOverride, withOverride} from './configEntries';

it('an override of one element keeps the rest of its list, and is removed as a whole', () => {
  const path = ['UI', 'Languages', 1];
  const stored = withOverride({}, {UI: {Languages: ['en', 'de'], Other: 1}}, path, 'he');
  expect(stored).toEqual({UI: {Languages: ['en', 'he']}});
  expect(withoutOverride(stored, path)).toEqual({UI: {}});
});

it.each(['UI.DiagnosticsOptionsPin', 'Environment.password', 'Drm.SecurityKey'])('%s is masked', key =>
  expect(describeValue(key, '6083')).toBe('••••'),
);
