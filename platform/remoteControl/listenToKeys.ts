import {KeyState, type NativeActionPayload} from '@/foundation/nativeActions/NativeActions';
import {actionsByKey, actionsByKeyCode} from './keyMap';

const isTextField = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable ||
    target.matches('textarea, input:not([type=button]):not([type=checkbox]):not([type=radio])'));

const isTyping = ({key, target}: KeyboardEvent): boolean =>
  (key.length === 1 || key === 'Backspace') && isTextField(target);

// These use the arrows and the space bar themselves.
const hasOwnKeys = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('input, textarea, select, button'));

// What a payment provider draws has its own keys; up, down and Escape lead out of its form, but not of its dialog.
const isForeign = ({key, target}: KeyboardEvent): boolean =>
  target instanceof HTMLElement &&
  target.closest(/^(ArrowUp|ArrowDown|Escape)$/.test(key) ? 'dialog' : 'dialog, [data-own-keys]') !== null;

// The page would scroll or leave under the application's own movement.
const keysWithDefaults = /^(Arrow|Page| $|GoBack|BrowserBack)/;

/** Turns the keys of the page into actions; a held key repeats its key-down. */
export const listenToKeys = (
  onAction: (event: NativeActionPayload) => void,
  page: EventTarget = window,
): (() => void) => {
  // The release of a key goes where its press went.
  const foreignKeys = new Set<string>();
  const isLeftAlone = (event: KeyboardEvent, keyState: KeyState): boolean => {
    if (keyState === KeyState.KeyUp) return foreignKeys.delete(event.key);
    if (isForeign(event)) foreignKeys.add(event.key);
    else foreignKeys.delete(event.key);
    return foreignKeys.has(event.key);
  };
  const listenerFor =
    (keyState: KeyState) =>
    (event: Event): void => {
      if (
        !(event instanceof KeyboardEvent) ||
        event.ctrlKey ||
        event.altKey ||
        event.metaKey ||
        isLeftAlone(event, keyState) ||
        isTyping(event)
      )
        return;
      const action = actionsByKey[event.key] ?? actionsByKeyCode[event.keyCode];
      if (action === undefined) return;
      if (keysWithDefaults.test(event.key) && !hasOwnKeys(event.target)) event.preventDefault();
      onAction({action, keyState, sourceEvent: event});
    };
  const onKeyDown = listenerFor(KeyState.KeyDown);
  const onKeyUp = listenerFor(KeyState.KeyUp);
  // On the way down: a pressed element stops the event on its way up.
  page.addEventListener('keydown', onKeyDown, true);
  page.addEventListener('keyup', onKeyUp, true);
  return () => {
    page.removeEventListener('keydown', onKeyDown, true);
    page.removeEventListener('keyup', onKeyUp, true);
  };
};
