import {transparent, type BaseColors} from '@/components/styling';
import {dimensions} from '@/foundation/ui/dimensions';

export interface Look {
  text: string;
  background?: string;
  border?: string;
}

interface Control {
  name: string;
  isRound?: boolean;
  states: Record<string, Look>;
}

/** How each kind of control shows where the viewer is. */
export function getFocusStates(colors: BaseColors): Control[] {
  const {epgScreen, input, listView, mainMenu, pinKeyboard} = colors;
  const {primary, secondary, tertiary, quaternary, destructive} = colors.button;
  const faint = (color: string) => transparent(color, dimensions.opacity.xxxxlow);
  return [
    {
      name: 'Primary button',
      isRound: true,
      states: {
        Focused: {text: primary.text.focused, background: primary.background.focused},
        Unfocused: {text: primary.text.unfocused, border: primary.background.unfocused},
        Selected: {text: primary.text.selected, border: primary.background.selected},
        Special: {text: primary.text.focused, background: primary.background.special},
      },
    },
    {
      name: 'Secondary button',
      isRound: true,
      states: {
        Focused: {text: secondary.text.focused, background: secondary.background.focused},
        Unfocused: {text: secondary.text.unfocused, background: faint(secondary.background.unfocused)},
      },
    },
    {
      name: 'Tertiary button',
      isRound: true,
      states: {
        Focused: {text: tertiary.text.focused, background: tertiary.background.focused},
        Unfocused: {text: transparent(tertiary.text.unfocused, dimensions.opacity.medium)},
        Selected: {text: tertiary.text.unfocused, border: tertiary.background.unfocused},
      },
    },
    {
      name: 'Quaternary button',
      isRound: true,
      states: {
        Focused: {text: quaternary.text.focused, background: quaternary.background.focused.start},
        Unfocused: {text: quaternary.text.unfocused, background: faint(quaternary.background.unfocused)},
        Selected: {text: quaternary.text.unfocused, border: quaternary.background.focused.start},
      },
    },
    {
      name: 'Destructive button',
      isRound: true,
      states: {
        Focused: {text: destructive.text.focused, background: destructive.background.focused},
        Unfocused: {text: destructive.text.unfocused, background: destructive.background.unfocused},
      },
    },
    {
      name: 'Text field',
      states: {
        Focused: {text: input.text.focused, background: input.background.focused},
        Unfocused: {text: input.text.unfocused, background: input.background.unfocused},
        Error: {text: input.text.focused, background: input.background.error},
        Success: {text: input.text.focused, background: input.background.success},
      },
    },
    {
      name: 'List item',
      states: {
        Focused: {text: listView.item.selected.leftIcon, background: listView.item.focused.background},
        Unfocused: {text: listView.item.label},
      },
    },
    {
      name: 'Main menu',
      states: {
        Focused: {text: mainMenu.button.text.active, background: mainMenu.button.background.focused},
        Unfocused: {text: mainMenu.button.text.active, background: mainMenu.background},
      },
    },
    {
      name: 'Programme guide',
      states: {
        Focused: {text: epgScreen.grid.tile.text.focused, background: epgScreen.grid.tile.focused},
        Unfocused: {text: epgScreen.grid.tile.text.unfocused, background: epgScreen.grid.tile.unfocused},
        'On now': {text: epgScreen.grid.tile.text.focused, background: epgScreen.grid.tile.active},
      },
    },
    {
      name: 'PIN keyboard',
      states: {
        Focused: {text: pinKeyboard.button.focused.text, background: pinKeyboard.button.focused.background},
        Unfocused: {text: pinKeyboard.button.text, background: pinKeyboard.pinPadBackground},
      },
    },
  ];
}
