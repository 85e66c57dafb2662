/*
 * Exercises StylesUpdater against a mocked CMS module: documents go in through the static update,
 * and the resulting colours, version and sheets are read back. The palette in force is static, so
 * it would leak from test to test without the reset before each one. The creator paints a box with
 * the menu's selection indicator, which makes a palette change visible as one colour.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {installMw} from '@/testing/installMw';
import {createStyles} from './createStyles';
import {StylesUpdater} from './StylesUpdater';

const stylingApplied = vi.fn(async () => {});
const document = (revision: number, styling = {}) => ({version: '5', revision, styling});
const make = () => {
  const creator = vi.fn(({mainMenu}: typeof StylesUpdater.baseColors) =>
    createStyles({box: {backgroundColor: mainMenu.button.selectionIndicator}}),
  );
  return {creator, updater: new StylesUpdater(creator)};
};

// The fake CMS must be installed before the reset, which reports null to stylingApplied at once if
// the last test left a palette in force. Clearing the mock last drops that call from the counts.
beforeEach(() => {
  installMw({cms: {stylingApplied}});
  StylesUpdater.reset();
  stylingApplied.mockClear();
});
afterEach(() => void vi.restoreAllMocks());

it('builds a sheet once for each palette, when it is next read', () => {
  const {creator, updater} = make();
  expect(updater.getStyles().box.backgroundColor).toBe('#002E56');
  StylesUpdater.update(document(12, {menu: {base: '#123456'}}));
  expect(StylesUpdater.baseColorsVersion).toBe('5|12');
  expect([updater.objectNeedsUpdate(), creator.mock.calls.length]).toEqual([true, 1]);
  expect(updater.getStyles().box.backgroundColor).toBe('#123456');
  expect(make().updater.getStyles().box.backgroundColor).toBe('#123456');

  const sheet = updater.getStyles();
  // Version and revision give '5|12' again, so the cached sheet stays the same object, although
  // the CMS is told a second time.
  StylesUpdater.update(document(12, {menu: {base: '#123456'}}));
  expect(updater.getStyles()).toBe(sheet);
  StylesUpdater.update(undefined);
  expect(updater.getStyles().box.backgroundColor).toBe('#002E56');
  // One call in the constructor, one for '5|12' and one after the return to the built-in colours.
  expect(creator).toHaveBeenCalledTimes(3);
  // The built-in version is already in force, so this returns early and adds no fourth
  // confirmation.
  StylesUpdater.reset();
  expect(stylingApplied.mock.calls).toEqual([
    [12, true],
    [12, true],
    [null, true],
  ]);
});

it('keeps the built-in colours for a document without any', () => {
  const builtIn = StylesUpdater.baseColors;
  StylesUpdater.update(document(3));
  expect(StylesUpdater.baseColors).toBe(builtIn);
  expect(make().updater.cachedStyleVersion).toBe('5|3');
  expect(stylingApplied).toHaveBeenCalledWith(3, true);
});

it('replaces only the colours that are none', () => {
  const log = vi.spyOn(Log, 'error').mockImplementation(() => {});
  StylesUpdater.update(document(4, {white: 'whitish', label1: '', menu: {base: '#123456'}}));
  const {checkbox, defaultColors, mainMenu} = StylesUpdater.baseColors;
  // checkbox.background reads white and defaultColors.text reads label1, so both rejected values
  // are seen replaced.
  expect([checkbox.background, defaultColors.text]).toEqual(['#FFFFFF', '#FFFFFF']);
  expect(mainMenu.button.selectionIndicator).toBe('#123456');
  expect(log.mock.calls.map(([, message]) => message)).toEqual([
    expect.stringContaining('no colour at white,'),
    expect.stringContaining('no colour at label1,'),
  ]);
});

it('keeps the new palette when the CMS cannot be told', async () => {
  const log = vi.spyOn(Log, 'error').mockImplementation(() => {});
  const failure = new Error('no storage');
  stylingApplied.mockRejectedValueOnce(failure);
  StylesUpdater.update(document(5));
  // update does not wait for the confirmation, so the rejection is logged only after it has
  // returned.
  await vi.waitFor(() =>
    expect(log).toHaveBeenCalledWith('StylesUpdater', 'confirm applying styling failed:', failure),
  );
  expect(StylesUpdater.baseColorsVersion).toBe('5|5');
});
