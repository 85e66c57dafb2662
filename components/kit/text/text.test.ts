/*
 * Checks the numbers behind the text styles and the cutting of long texts, without drawing
 * anything. The styles depend on the device, so their module is loaded afresh for each device
 * after the platform flags have been replaced. The ellipsis is tested with a measuring function
 * that counts characters, which makes the expected cut easy to work out by hand.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {ellipsize} from './ellipsize';
import type {getFontStyle as GetFontStyle, getTextStyle as GetTextStyle} from './getTextStyle';
import {TextType} from './TextType';

/**
 * The common ground with no device chosen. An entry of the devices below is spread over it and
 * turns on one flag.
 */
const flags = {
  isAndroid: false,
  isBigScreen: false,
  isPhone: false,
  isTablet: false,
  isDesktopBrowser: false,
};
const devices = {
  tv: {isBigScreen: true},
  tablet: {isTablet: true},
  phone: {isPhone: true},
};

// After the device come the body measures, the line heights of the PIN button and of the settings
// label, the font variant of the event subtitle, and the letter spacing and line height of a tile
// title.
describe.each([
  ['tv', {fontSize: 26, lineHeight: 38}, 77, 30, ['small-caps'], [1, 30]],
  ['tablet', {fontSize: 18, lineHeight: 24}, 77, undefined, ['small-caps'], [0, 21]],
  ['phone', {fontSize: 15, lineHeight: 20}, 46, undefined, [], [0, 18]],
] as const)('texts on a %s', (device, body, pinLineHeight, settingsLineHeight, fontVariant, tileTitle) => {
  let getTextStyle: typeof GetTextStyle;
  let getFontStyle: typeof GetFontStyle;
  beforeEach(async () => {
    // A module already loaded would keep the flags it was loaded with. The registry is emptied
    // first, then the mock is set, and only then is the module imported; doMock has no effect on
    // imports made earlier.
    vi.resetModules();
    vi.doMock('@/foundation/platform', async importOriginal => ({
      ...(await importOriginal<object>()),
      ...flags,
      isWeb: true,
      ...devices[device],
    }));
    ({getTextStyle, getFontStyle} = await import('./getTextStyle'));
  });
  afterEach(() => {
    vi.doUnmock('@/foundation/platform');
  });

  it('have the measures of the device', () => {
    const style = (textType: TextType) => getTextStyle({textType});
    expect(style(TextType.Body)).toEqual({...body, fontFamily: "'FiraSans-Regular'", letterSpacing: 0});
    expect(style(TextType.PinPadNumberButton).lineHeight).toBe(pinLineHeight);
    expect(style(TextType.SettingsLabel).lineHeight).toBe(settingsLineHeight);
    expect(style(TextType.EventSelectorSubtitle).fontVariant).toEqual(fontVariant);
    const {letterSpacing, lineHeight} = style(TextType.TileTitle);
    expect([letterSpacing, lineHeight]).toEqual(tileTitle);
    // The key itself must be absent, since a key holding undefined would also fail here.
    expect(style(TextType.Input)).not.toHaveProperty('lineHeight');
  });

  it('are drawn from the left, in the direction given', () => {
    expect(getFontStyle()).toEqual({...getTextStyle({textType: TextType.Body}), textAlign: 'left'});
    // Trimming the line makes its height equal to the font size. The alignment stays left even
    // when the writing direction is rtl.
    expect(getFontStyle(TextType.Input, {direction: 'rtl', trimLine: true})).toMatchObject({
      lineHeight: getTextStyle({textType: TextType.Input}).fontSize,
      textAlign: 'left',
      writingDirection: 'rtl',
    });
  });
});

it('a style made after a change of language has the new face', async () => {
  // Both imports follow the same reset, so the style and the test share one font manager. A
  // manager from an earlier registry would be another object, and changing it would not reach the
  // style.
  vi.resetModules();
  const {getTextStyle} = await import('./getTextStyle');
  const {fontManager} = await import('@/components/kit/fonts');
  const before = getTextStyle({textType: TextType.Body});
  fontManager.setFontFamily('he');
  expect(getTextStyle({textType: TextType.Body}).fontFamily).toBe("'Rubik-Regular'");
  // A style is a plain result of its moment: one made earlier keeps the old face.
  expect(before.fontFamily).toBe("'FiraSans-Regular'");
});

describe('the measured ellipsis', () => {
  const lineLength = 10;
  // Ten characters fill a line and two lines are allowed, so the second ends at 20. "much longer
  // than two lines" has 26 and needs three. With the dots, "much longer than two..." would still
  // have 23, while "much longer than..." has 19 and fits.
  const measure = vi.fn(async (text: string) => ({
    lineCount: Math.ceil(text.length / lineLength),
    lineInfo: {end: 2 * lineLength},
  }));
  const cut = (text: string, isCurrent = () => true) => ellipsize(text, 2, measure, isCurrent);

  it.each([
    ['fits on its lines', 'fits on its lines'],
    ['much longer than two lines', 'much longer than...'],
    ['A storm at sea,  - ? and then calm', 'A storm at sea...'],
    ['. , - ! ? . , - ! ? . , - ! ?', '...'],
    ['sixteen letters,🎬🎬🎬🎬', 'sixteen letters...'],
  ])('makes of "%s" "%s"', async (text, shown) => {
    expect(await cut(text)).toBe(shown);
  });

  it('stops when a newer text is measured', async () => {
    // A result that is no longer current comes back as undefined, so the caller can tell it from
    // an empty text.
    expect(await cut('much longer than two lines', () => false)).toBeUndefined();
  });

  it('ends where not even the dots fit', async () => {
    // This measure reports three lines whatever it is given. Shortening must therefore come to an
    // end by itself, with the dots alone as the last answer.
    const neverFits = async () => ({lineCount: 3, lineInfo: {end: 5}});
    expect(await ellipsize('long text', 2, neverFits, () => true)).toBe('...');
  });
});
