import '@/testing/platforms/stbbrowser';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {userEvent} from 'vitest/browser';
import {ZelvoButton} from '@/components/kit/buttons';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {DialogPage} from '@/components/kit/popups/testing/DialogPage';
import {EventEmitter} from '@/foundation/events';
import {ZelvoBackHandler} from '@/foundation/nativeActions';
import {installMw} from '@/testing/installMw';
import {ChangeTextEvents, FocusableTextInput, type FocusableTextInputProps} from '.';

let view: Awaited<ReturnType<typeof mount>>;
let isKeyboardShown = false;
const focusedInputs: boolean[] = [];
beforeEach(() => {
  isKeyboardShown = false;
  focusedInputs.splice(0);
  installMw({
    system: {
      isKeyboardFocused: () => isKeyboardShown,
      setInputFocused: (focused: boolean) => void focusedInputs.push(focused),
    },
  });
});
afterEach(() => view.unmount());

const getField = (): HTMLInputElement => {
  const field = document.querySelector('input');
  if (!field) throw new TypeError('There is no text field');
  return field;
};
const isEditing = () => document.activeElement === getField();

const calls: [string, string?][] = [];
const open = async (props: FocusableTextInputProps = {}) => {
  calls.splice(0);
  view = await mount(
    <DialogPage>
      <ZelvoButton text="above" hasTvPreferredFocus />
      <FocusableTextInput
        onChangeText={text => void calls.push(['change', text])}
        onSubmitEditing={text => void calls.push(['submit', text])}
        onFocus={() => void calls.push(['focus'])}
        onBlur={() => void calls.push(['blur'])}
        {...props}
      />
      <ZelvoButton text="below" />
    </DialogPage>,
  );
  press('ArrowDown');
  await settle();
};

it('is typed into after OK and has the focus again after it', async () => {
  await open();
  expect([getFocusedID(), isEditing()]).toEqual(['input', false]);
  await userEvent.keyboard('{Enter}');
  expect(isEditing()).toBe(true);
  await userEvent.keyboard('ab{Enter}');
  await settle(50);
  expect(getFocusedID()).toBe('input');
  expect(calls).toEqual([
    ['focus'],
    ['change', 'a'],
    ['change', 'ab'],
    ['submit', 'ab'],
    ['blur'],
    ['focus'],
  ]);
  expect(focusedInputs).toEqual([true, false]);
});

it('lets an arrow leave it for good while it is being edited', async () => {
  await open();
  await userEvent.keyboard('{Enter}a');
  press('ArrowLeft');
  expect(isEditing()).toBe(true);
  press('ArrowDown');
  await settle(50);
  expect(getFocusedID()).toBe('button_below');
  press('ArrowUp');
  expect(getFocusedID()).toBe('input');
});

it('starts by the focus alone where asked to, but not when that comes back from it', async () => {
  await open({enterEditModeOnFocus: true});
  expect(isEditing()).toBe(true);
  await userEvent.keyboard('{Enter}');
  await settle(50);
  expect([getFocusedID(), isEditing()]).toEqual(['input', false]);
  for (const key of ['ArrowDown', 'ArrowUp']) press(key);
  await settle(50);
  expect(isEditing()).toBe(true);
  // Passed by on the way.
  for (const key of ['ArrowDown', 'ArrowUp', 'ArrowUp']) press(key);
  await settle(50);
  expect(getFocusedID()).toBe('button_above');
});

it('submits late where asked to, once', async () => {
  await open({delaySubmitEditing: true});
  await userEvent.keyboard('{Enter}a{Enter}');
  await settle(50);
  for (const key of ['ArrowDown', 'ArrowUp']) press(key);
  const names = calls.map(([name]) => name);
  expect(names).toEqual(['focus', 'change', 'blur', 'focus', 'submit', 'focus']);
});

it('gives Back to the keyboard of the host, then ends the editing by it', async () => {
  const onBack = vi.fn(() => true);
  const {remove} = ZelvoBackHandler.addEventListener('hardwareBackPress', onBack);
  await open();
  await userEvent.keyboard('{Enter}');
  isKeyboardShown = true;
  press('Escape');
  expect(isEditing()).toBe(true);
  isKeyboardShown = false;
  press('Escape');
  await settle(50);
  expect([getFocusedID(), isEditing()]).toEqual(['input', false]);
  press('Escape');
  remove();
  expect(onBack).toHaveBeenCalledTimes(2);
});

it('puts the text in order after the typing', async () => {
  await open({onBlurTextProcessor: text => text.replaceAll(' ', '')});
  await userEvent.keyboard('{Enter}A 1{Enter}');
  await settle(50);
  expect([getField().value, calls.findLast(([name]) => name === 'change')]).toEqual(['A1', ['change', 'A1']]);
});

it('leaves the focus where its owner has put it', async () => {
  await open({
    onInputBlurCapture: () => {
      document.querySelector<HTMLElement>('[data-testid=button_above]')?.focus();
      return true;
    },
  });
  await userEvent.keyboard('{Enter}{Enter}');
  await settle(50);
  expect(getFocusedID()).toBe('button_above');
});

it('shows what its owner sends', async () => {
  const changeTextEventEmitter = new EventEmitter<{
    [ChangeTextEvents.Change]: string;
    [ChangeTextEvents.Clear]: void;
    [ChangeTextEvents.Blur]: void;
  }>();
  await open({changeTextEventEmitter, initialValue: 'first'});
  const shown = [getField().value];
  changeTextEventEmitter.notify(ChangeTextEvents.Change, '<b>second</b>');
  await settle();
  shown.push(getField().value);
  changeTextEventEmitter.notify(ChangeTextEvents.Clear);
  await settle();
  expect([...shown, getField().value]).toEqual(['first', '<b>second</b>', '']);
});

describe('a value that its owner rules', () => {
  it('stays when the owner keeps it', async () => {
    await open({inputProps: {value: 'kept'}});
    await userEvent.keyboard('{Enter}x{Enter}');
    await settle(50);
    expect([getField().value, calls[1]]).toEqual(['kept', ['change', 'keptx']]);
  });
});

it('hides the characters without giving them to spelling and saving', async () => {
  await open({fakeSecureTextEntry: true, initialValue: '1234'});
  const field = getField();
  expect(getComputedStyle(field).getPropertyValue('-webkit-text-security')).toBe('disc');
  expect([field.type, field.autocomplete, field.spellcheck]).toEqual(['text', 'off', false]);
});

it('takes no focus while it is disabled', async () => {
  await open({disabled: true});
  expect([getFocusedID(), getField().readOnly]).toEqual(['button_below', true]);
});

it('calls the handlers that are given for the field itself', async () => {
  const heard: string[] = [];
  const hear = (name: string) => () => void heard.push(name);
  const [onFocus, onChangeText, onSubmitEditing, onBlur] = [
    hear('focus'),
    hear('change'),
    hear('submit'),
    hear('blur'),
  ];
  await open({inputProps: {onFocus, onChangeText, onSubmitEditing, onBlur}});
  await userEvent.keyboard('{Enter}a{Enter}');
  await vi.waitFor(() => expect(heard).toEqual(['focus', 'change', 'submit', 'blur']));
});
