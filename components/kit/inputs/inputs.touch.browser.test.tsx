/*
 * Drives the inputs by touch in a browser set up as a phone, and checks the focus, the texts
 * reported and the icons shown. The platform import comes first, as platform flags are read while
 * modules load. Most tests mount one input through `open`; the last mounts a `BackButton`. Both
 * use the shared `view`, which is unmounted after each test.
 */
import '@/testing/platforms/phonebrowser';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {directionManager} from '@/i18n/direction';
import {installMw} from '@/testing/installMw';
import {BackButton, FocusableTextInput, type FocusableTextInputProps} from '.';
import {find, get, tap} from './testing/tap';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(async () => {
  installMw({system: {isKeyboardFocused: () => false, setInputFocused: () => {}}});
  await page.viewport(390, 844);
});
afterEach(async () => {
  await view.unmount();
  // The direction outlives the mounted view, so without this the right-to-left test would change
  // those after it.
  directionManager.setRtl(false);
});

const open = async (props: FocusableTextInputProps) => {
  view = await mount(<FocusableTextInput {...props} />);
};
/**
 * The test ID is on the area around the field, so the field is looked up inside it, anew at each
 * call. A missing area throws; a missing field gives null.
 */
const getField = () => get('input').querySelector('input');

it('is typed into after a tap, until the arrow before it', async () => {
  const texts: string[] = [];
  await open({displayMobileBackButton: true, initialValue: 'a', onChangeText: text => void texts.push(text)});
  await tap('input');
  expect(document.activeElement).toBe(getField());
  await userEvent.keyboard('b');
  await tap('button_back');
  await settle(50);
  // The body is the active element when nothing on the page has the focus, so this shows that the
  // editing has ended.
  expect(document.activeElement).toBe(document.body);
  expect(find('button_back')).toBeNull();
  // The initial text is reported as well: `a` comes first without being typed, and the `b` behind
  // it makes `ab`.
  expect(texts).toEqual(['a', 'ab']);
});

it('ends the editing by Back', async () => {
  await open({});
  await tap('input');
  press('Escape');
  await settle(50);
  expect(document.activeElement).toBe(document.body);
});

// The last value names the call that the icon must make; undefined means that no icon may be
// there. The last row differs from the first in `validationError` alone, so that is what takes the
// icon away.
it.each<[string, FocusableTextInputProps, string | undefined]>([
  ['is cleared by its icon', {clearIcon: true, initialValue: 'a'}, 'clear'],
  ['has nothing to clear', {clearIcon: true}, undefined],
  ['is edited by its icon', {editIndicatorIcon: true, initialValue: 'a'}, 'edit'],
  ['shows an error instead', {clearIcon: true, initialValue: 'a', validationError: true}, undefined],
])('%s', async (_name, props, expected) => {
  const calls: string[] = [];
  const clearIconAction = () => void calls.push('clear');
  const editIconAction = () => void calls.push('edit');
  await open({...props, clearIconAction, editIconAction});
  if (expected) await tap('input_icon');
  else expect(find('input_icon')).toBeNull();
  expect(calls).toEqual(expected ? [expected] : []);
  // In all four cases the field must stay out of editing, also when its icon has been tapped.
  expect(document.activeElement).not.toBe(getField());
});

it('aligns its text as the language reads', async () => {
  directionManager.setRtl(true);
  await open({});
  expect(getComputedStyle(getField() ?? document.body).textAlign).toBe('right');
});

it.each([
  {name: 'goes back', handled: false, expected: 1},
  {name: 'leaves that to whoever has handled the press', handled: true, expected: 0},
])('the button in the corner $name', async ({handled, expected}) => {
  const goBack = vi.fn();
  // The answer of `onPress` decides: true keeps `goBack` from being called, false lets it run
  // once.
  view = await mount(<BackButton navigation={{goBack}} onPress={() => handled} />);
  await tap('button_back');
  expect(goBack).toHaveBeenCalledTimes(expected);
});
