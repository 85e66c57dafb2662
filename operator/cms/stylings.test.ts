import {processColor} from 'react-native';
import {describe, expect, it} from 'vitest';
import {createBaseColors} from '@/components/kit/styling/baseColors';
import {getColorPaletteFromObject} from '@/components/kit/styling/getColorPaletteFromObject';
import {readableOn} from '@/foundation/ui/colors';
import {stylings} from './stylings';

type Channels = [red: number, green: number, blue: number];

/** As it is seen over an opaque ground. */
const over = (color: string, ground: Channels): Channels => {
  const value = processColor(color.toLowerCase());
  if (typeof value !== 'number') throw new TypeError(`Not a colour: ${color}`);
  const mixed = (channel: number, below: number) => {
    const opacity = (value >>> 24) / 255;
    return channel * opacity + below * (1 - opacity);
  };
  return [
    mixed((value >> 16) & 255, ground[0]),
    mixed((value >> 8) & 255, ground[1]),
    mixed(value & 255, ground[2]),
  ];
};

const luminance = (color: Channels) => {
  const [red, green, blue] = color.map(channel =>
    channel <= 10 ? channel / 255 / 12.92 : ((channel / 255 + 0.055) / 1.055) ** 2.4,
  ) as Channels;
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
};

/** Of letters on grounds that lie one over the other, the lowest first. */
const contrast = (letters: string, ...grounds: string[]) => {
  const ground = grounds.reduce<Channels>((below, color) => over(color, below), [0, 0, 0]);
  const [dark = 0, light = 0] = [luminance(ground), luminance(over(letters, ground))].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
};

/** "button.primary" and the like become records within records, as the client reads them. */
const nested = (colors: object) => {
  const root: Record<string, unknown> = {};
  for (const [path, color] of Object.entries(colors)) {
    const names = path.split('.');
    const last = names.pop() ?? '';
    const parent = names.reduce<Record<string, unknown>>(
      (record, name) => (record[name] ??= {}) as Record<string, unknown>,
      root,
    );
    parent[last] = color;
  }
  return root;
};

describe.each(stylings)('the look of $brand', ({colorSchema}) => {
  const [palette] = getColorPaletteFromObject(nested(colorSchema));
  const colors = createBaseColors(palette);
  const screen = palette.gradient1.start;
  const {button, input, mainMenu, table} = colors;
  const {liveBroadcast, ...tags} = colors.tags;
  const {grid, timeBar} = colors.epgScreen;

  it.each<[string, letters: string, ...grounds: string[]]>([
    ...Object.entries({...tags, ...liveBroadcast}).map(
      ([name, {text, background}]): [string, string, string] => [
        `the tag "${name}"`,
        readableOn(background, text),
        background,
      ],
    ),
    ['a focused menu item', mainMenu.button.text.active, mainMenu.button.background.focused],
    ['a menu item', mainMenu.button.text.active, mainMenu.background],
    ['a focused list item', colors.defaultColors.text, colors.listView.item.focused.background],
    ['a list item', colors.listView.item.label, screen],
    ['a special button', button.primary.text.focused, button.primary.background.special],
    ['a focused row button', button.tertiary.text.focused, button.tertiary.background.focused],
    ['a focused plan', button.quaternary.text.focused, button.quaternary.background.focused.start],
    ['a button that deletes', button.destructive.text.focused, button.destructive.background.focused],
    ['an input', input.text.unfocused, screen, input.background.unfocused],
    ['an example in an input', input.placeholder.unfocused, screen, input.background.unfocused],
    ['an example in a focused input', input.placeholder.focused, input.background.focused],
    ['the mark of a required field', input.required, screen],
    ['the message of the PIN pad', colors.pinKeyboard.message, colors.pinKeyboard.pinPadBackground],
    ['what leads to a whole row', colors.swimlane.headerAction, screen],
    ['an accepted code', colors.focusableTextInput.border.success, screen],
    ['an error', colors.label.error.text, colors.label.error.background],
    ['a settled order', table.text, table.backgroundSuccess],
    ['a failed order', table.text, table.backgroundFailure],
    ['a pending order', table.text, table.backgroundPending],
    ['an unpaid order', table.text, table.backgroundUnpaid],
    ['a discount', colors.subscription.discount.text, colors.subscription.discount.background],
    ['a focused programme', grid.tile.text.focused, screen, grid.tile.focused],
    ['a programme', grid.tile.text.unfocused, screen, grid.tile.unfocused],
    ['a past hour', timeBar.text, screen, timeBar.background.past],
    [
      'the place in a film',
      colors.progressBar.userTimeLabel.text,
      colors.progressBar.userTimeLabel.background,
    ],
    ['a team', colors.sportEventTile.teamName, colors.sportEventTile.background],
  ])('%s can be read', (_name, letters, ...grounds) => {
    expect(contrast(letters, ...grounds)).toBeGreaterThanOrEqual(4.5);
  });
});
