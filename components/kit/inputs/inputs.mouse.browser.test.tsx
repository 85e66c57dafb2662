/*
 * Drives the inputs in a browser by mouse and keyboard, and checks where the DOM focus is and what
 * has been typed. The platform import stands first because modules such as
 * `focusableTextInputStyles` read the platform flags while they load. Each test installs its own
 * `mw`, then mounts a page into the shared `view`.
 */
import '@/testing/platforms/web';
import {afterEach, expect, it} from 'vitest';
import {userEvent} from 'vitest/browser';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {installMw} from '@/testing/installMw';
import {FocusableTextInput, LabeledTextInput} from '.';
import {get} from './testing/tap';

/**
 * Has to be set by each test, since the hook below unmounts whatever is in it.
 */
let view: Awaited<ReturnType<typeof mount>>;
afterEach(() => view.unmount());

it('is typed into after a click, wherever the mouse goes, until the next click', async () => {
  // `TextInputField` reports its focus to `mw.system`, so `setInputFocused` must exist even though
  // nothing is checked through it.
  installMw({system: {isKeyboardFocused: () => false, setInputFocused: () => {}}});
  view = await mount(
    <DialogPage>
      <FocusableTextInput testID="first" enterEditModeOnFocus />
      <FocusableTextInput testID="second" />
      <ZelvoButton text="button" />
    </DialogPage>,
  );
  const [first, second] = document.querySelectorAll('input');
  // Even with `enterEditModeOnFocus` the mouse passing over must not start the editing. The wait
  // gives a late change of focus time to show before the check.
  await userEvent.hover(get('first'));
  await settle(50);
  expect(document.activeElement).not.toBe(first);
  await userEvent.click(get('first'));
  await userEvent.keyboard('a');
  // Between the two letters the pointer moves within the field and then onto the button; `ab`
  // shows that the second key still reached the first field.
  await userEvent.hover(get('first'), {position: {x: 30, y: 20}});
  await userEvent.hover(get('button_button'));
  await userEvent.keyboard('b');
  expect(first?.value).toBe('ab');

  await userEvent.click(get('second'));
  await settle(50);
  expect(document.activeElement).toBe(second);
});

it('leads by Tab from one text straight into the next, and tells screen readers which it is', async () => {
  installMw({system: {isKeyboardFocused: () => false, setInputFocused: () => {}}});
  view = await mount(
    <DialogPage>
      <LabeledTextInput testID="first" label="Username" />
      <FocusableTextInput testID="second" />
    </DialogPage>,
  );
  await userEvent.click(get('first'));
  // `a` goes into the first field, Tab leads to the second for `b`, and Shift+Tab leads back. End
  // puts the caret behind the `a`, so `c` makes `ac`; a browser may select the text on the way in,
  // and `c` would then replace it.
  await userEvent.keyboard('a{Tab}b{Shift>}{Tab}{/Shift}{End}c');
  expect(document.activeElement?.ariaLabel).toBe('Username');
  expect([...document.querySelectorAll('input')].map(({value}) => value)).toEqual(['ac', 'b']);
});

it('hands the focus on when the page goes that the viewer has typed into by keys', async () => {
  installMw({system: {isKeyboardFocused: () => false, setInputFocused: () => {}}});
  view = await mount(
    <DialogPage>
      <FocusableTextInput testID="first" />
    </DialogPage>,
  );
  press('ArrowDown');
  await userEvent.keyboard('{Enter}a');
  expect(document.querySelector('input')?.value).toBe('a');
  // Swaps the field for a button while it is still being edited, with no blur by the viewer first.
  await view.render(
    <DialogPage>
      <ZelvoButton text="next" />
    </DialogPage>,
  );
  await settle(50);
  expect(getFocusedID()).toBe('button_next');
});
