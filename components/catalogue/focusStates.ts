/*
 * Turns the palette into a table of controls, each with its named states and the colours of each
 * state. The function keeps nothing between calls, so a changed palette needs a new call. States
 * borrow from one another where the palette has no separate entry: an error or success field keeps
 * the focused text colour.
 */
import type {BaseColors} from '@/components/kit/styling';

/**
 * Only the text colour is required. An unfocused list item, for example, gives no background, so
 * whoever draws a look must cope with its absence.
 */
export interface Look {
  text: string;
  background?: string;
  border?: string;
}

interface Control {
  name: string;
  /**
   * The keys are free text and serve as the names of the states. Their order in the literal is the
   * order in which they are listed, so a new state goes where it should appear.
   */
  states: Record<string, Look>;
}

/** How each kind of control shows where the viewer is. */
export function getFocusStates(colors: BaseColors): Control[] {
  const {epgScreen, input, listView, mainMenu, pinKeyboard} = colors;
  return [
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
