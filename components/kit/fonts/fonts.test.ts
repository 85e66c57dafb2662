/*
 * Checks the choice of font family, the face names and the direction helpers through the folder's
 * index. Some tests build their own manager, while others go through the shared one or the shared
 * direction manager. Those that switch shared state set it back as their last step, since later
 * tests expect a left-to-right start.
 */
import {describe, expect, it, vi} from 'vitest';
import {Direction} from '@/foundation/ui/constants';
import {directionManager} from '@/i18n/direction';
import {upperLayers} from '@/i18n/upperLayers';
import {
  addDirectionalUnicode,
  addForceLTRUnicode,
  FontFamily,
  FontManager,
  fontManager,
  FontManagerEvent,
  FontStyle,
  getFont,
  reverseHorizontalDirection,
  reverseInsetsDirection,
  reverseTextAlign,
} from '.';

describe('the font family', () => {
  it('follows the language and is announced when it changes', () => {
    const manager = new FontManager('en');
    const listener = vi.fn();
    manager.on(FontManagerEvent.FontFamilyChanged, listener);
    expect(manager.setFontFamily('he')).toBe(FontFamily.RTLFont);
    // Asking for the family already in use must stay silent, which is why one call is expected
    // after two requests.
    manager.setFontFamily('he');
    expect(listener.mock.calls).toEqual([[{fontFamily: FontFamily.RTLFont}]]);
    for (const language of ['en', 'de', 'el', 'es', 'fr', 'it', 'nl', 'pt', 'ru']) {
      expect(manager.setFontFamily(language)).toBe(FontFamily.LTRFont);
    }
    // Of the nine languages only 'en', the first, changes the family, so the total is one call for
    // 'he' and one for 'en'.
    expect(listener).toHaveBeenCalledTimes(2);
  });

  it('names the file on Android and the face elsewhere', () => {
    const [android, other] = [new FontManager('en', true), new FontManager('en', false)];
    expect(android.getFontStyles()[FontStyle.ExtraBold]).toBe('LTRFont-ExtraBold');
    expect(other.getFontStyles()[FontStyle.ExtraBold]).toBe('FiraSans-Bold');
    other.setFontFamily('he');
    // No family is passed, so the one in use counts, and that is RTLFont since the line before.
    expect(other.getFontFaceName(FontStyle.ExtraCondensed)).toBe('Rubik-Regular');
  });

  it('fails for a style that does not exist', () => {
    // The cast gets past the type checker, so that the check at run time is reached.
    const unknown = 'heavy' as FontStyle;
    expect(() => fontManager.getFontMapping(FontFamily.LTRFont, unknown)).toThrow(
      'No font mapping for family LTRFont, style: heavy',
    );
  });

  it('changes with the language of the application', () => {
    // This setter was provided when the font manager's module loaded, so the call reaches the
    // shared manager that getFont reads.
    upperLayers.setFontFamily('he');
    expect(getFont(FontStyle.Bold)).toBe("'Rubik-Bold'");
    upperLayers.setFontFamily('en');
    expect(getFont(FontStyle.ExtraBold)).toBe("'FiraSans-Bold'");
  });
});

describe('direction', () => {
  it('marks texts in right-to-left layouts only', () => {
    expect([addDirectionalUnicode('a'), addForceLTRUnicode('a')]).toEqual(['a', 'a']);
    directionManager.setRtl(true);
    expect([addDirectionalUnicode('a'), addForceLTRUnicode('a')]).toEqual(['\u200Fa', '\u202Aa']);
    directionManager.setRtl(false);
  });

  it('turns round what is horizontal', () => {
    const {Left, Right, Up} = Direction;
    expect([Left, Right, Up].map(reverseHorizontalDirection)).toEqual([Right, Left, Up]);
    expect((['left', 'right', 'center'] as const).map(reverseTextAlign)).toEqual(['right', 'left', 'center']);
    expect(reverseInsetsDirection({left: 10, right: 0, top: 5})).toEqual({left: 0, right: 10, top: 5});
  });
});
