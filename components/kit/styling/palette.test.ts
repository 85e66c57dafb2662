/*
 * Checks the way of a colour from a styling document to the screen: the document is merged over
 * the built-in palette, and `createBaseColors` derives the component colours from the result. The
 * first group runs on the modules as imported above, the second loads the base colours anew for a
 * device with mocked platform flags. Expected values are mostly written out, so a change of a
 * built-in colour has to be repeated here.
 */
import {afterEach, describe, expect, it, vi} from 'vitest';
import {createBaseColors} from './baseColors';
import {getColorPaletteFromObject} from './getColorPaletteFromObject';
import {builtInColors} from './palette';
import {transparent} from './colors';

/**
 * Counts whatever is not an object as one, `undefined` included, so the four channel icon colours
 * without a built-in value belong to the total.
 */
const countLeaves = (value: unknown): number =>
  typeof value === 'object' && value !== null
    ? Object.values(value).reduce<number>((sum, inner) => sum + countLeaves(inner), 0)
    : 1;

const baseColorsOf = (styling: unknown) => createBaseColors(getColorPaletteFromObject(styling)[0]);

describe('the palette', () => {
  it('holds every colour that a styling document may name', () => {
    expect(countLeaves(builtInColors)).toBe(110);
    expect(Object.keys(createBaseColors(builtInColors))).toHaveLength(81);
  });

  // None of these may change a colour or set the second result, which tells whether the document
  // had a usable one.
  it.each<[string, unknown]>([
    ['nothing', undefined],
    ['an empty record', {}],
    ['unknown paths', {nonsense: '#123456', menu: {nonsense: '#123456'}}],
    ['what is no text', {white: 1, black: null, menu: ['#123456'], red: {a: 'b'}}],
    ['a text in the place of a group', {gradient1: '#123456'}],
    ['what every record inherits', Object.create({white: '#123456'})],
  ])('stays as it is built in with %s', (_name, styling) => {
    // The merge drops a group that ends up with no colours. `grid` and `list` hold nothing but
    // undefined ones, so they are taken out of the expectation as well.
    const {grid: _grid, list: _list, ...epg} = builtInColors.epg;
    expect(getColorPaletteFromObject(styling)).toEqual([{...builtInColors, epg}, false]);
    // `toEqual` ignores keys whose value is undefined, so the absence of the key needs a check of
    // its own.
    expect('grid' in getColorPaletteFromObject(styling)[0].epg).toBe(false);
  });

  it('takes the colours of a document one by one', () => {
    const [palette, hasOwnColors] = getColorPaletteFromObject({menu: {base: '#123456'}});
    expect(hasOwnColors).toBe(true);
    expect(palette.menu).toEqual({...builtInColors.menu, base: '#123456'});
    // The merge must write into new records: the built-in palette is shared by the whole program.
    expect(builtInColors.menu.base).toBe('#002E56');
    const {mainMenu, listView, settingsScreen} = createBaseColors(palette);
    // One path of the document feeds all four of these places.
    expect([
      mainMenu.button.background.focused,
      mainMenu.button.selectionIndicator,
      listView.item.focused.background,
      settingsScreen.feedback.reasonButton.indicator.selected.border,
    ]).toEqual(Array(4).fill('#123456'));
  });

  it('falls back where a document leaves a colour empty', () => {
    const {subscription} = baseColorsOf({subscriptions: {discount: {background: ''}}});
    expect(subscription.discount.background).toBe(builtInColors.subscriptions.planOptionLabel);
    const {epgScreen} = baseColorsOf({epg: {grid: {channelIcon: {focused: '#123456', unfocused: ''}}}});
    expect(epgScreen.grid.channelTile.active).toBe('#123456');
    expect(epgScreen.grid.channelTile.unfocused).toBe(
      createBaseColors(builtInColors).epgScreen.grid.channelTile.unfocused,
    );
  });

  // The opacity replaces the one a colour has and is not multiplied with it: 0.9 at 0.5 gives 0.5,
  // not 0.45.
  it.each([
    ['transparent', 0.5, 'transparent'],
    ['#FFFFFF', 0.2, 'rgba(255, 255, 255, 0.2)'],
    ['rgba(1, 2, 3, 0.9)', 0.5, 'rgba(1, 2, 3, 0.5)'],
    ['white', 0, 'rgba(255, 255, 255, 0)'],
  ])('%s at opacity %s is %s', (color, opacity, result) => {
    expect(transparent(color, opacity)).toBe(result);
  });
});

describe('base colours by device', () => {
  afterEach(() => {
    vi.doUnmock('@/foundation/platform');
    vi.resetModules();
  });
  // The mock stands in for the whole platform module, so a flag that the base colours import has
  // to be listed here too.
  const flags = {isBigScreen: false, isMobile: false, isTablet: false, isDesktopBrowser: false};
  const load = async (device: Partial<typeof flags>) => {
    // Modules loaded earlier keep the flags they were loaded with. The registry is emptied first,
    // then the mock is set, and only the import after that sees the new device.
    vi.resetModules();
    vi.doMock('@/foundation/platform', () => ({...flags, ...device}));
    return (await import('./baseColors')).createBaseColors(builtInColors);
  };

  it('differ where big screens and phones are drawn differently', async () => {
    const tv = await load({isBigScreen: true});
    const phone = await load({isMobile: true});
    expect(tv.epgScreen.grid.tile.focused).toBe('#002E56');
    expect(phone.epgScreen.grid.tile.focused).toBe('rgba(255, 255, 255, 0.15)');
    // This is `#002E56` at a quarter of its opacity: hexadecimal 2E is 46 and 56 is 86.
    expect(tv.epgScreen.grid.channelTile.active).toBe('rgba(0, 46, 86, 0.25)');
    expect([tv.doubleBackground.top, phone.doubleBackground.top]).toEqual(['transparent', '#002E56']);
    expect([tv.backButton.icon, phone.backButton.icon]).toEqual(['rgba(255, 255, 255, 0.6)', '#FFFFFF']);
    expect(tv.tile).toEqual(phone.tile);
  });
});
