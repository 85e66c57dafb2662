import type {Box} from './boxes';

/** The part of a native view that the engine works with. */
export type NativeElement = {
  focus: () => void;
  blur: () => void;
  getBoundingClientRect: () => {left: number; top: number; right: number; bottom: number};
  isConnected?: boolean;
};

let activeElement: NativeElement | null = null;

const isNativeElement = (view: unknown): view is NativeElement =>
  typeof view === 'object' && view !== null && 'focus' in view && 'getBoundingClientRect' in view;

export const toNativeElement = (view: unknown): NativeElement | undefined =>
  isNativeElement(view) ? view : undefined;

/** The host also moves the focus by itself. */
export const noteFocus = (element: NativeElement | undefined): void => {
  activeElement = element ?? null;
};

export const noteBlur = (element: NativeElement | undefined): void => {
  if (activeElement === element) activeElement = null;
};

export const getActiveElement = (): NativeElement | null =>
  activeElement?.isConnected === false ? null : activeElement;

export const findAround = <T>(
  element: NativeElement | null,
  find: (element: NativeElement) => T | undefined,
): T | undefined => (element ? find(element) : undefined);

export const measureBox = (element: NativeElement): Box => element.getBoundingClientRect();

export const isDropped = (element: NativeElement): boolean => element.isConnected === false;

export const isVisible = (element: NativeElement): boolean => element.isConnected !== false;

/** The host's own keyboard takes the arrows while a text is edited. */
export const isTextField = (): boolean => false;

/** The host scrolls to what it focuses. */
export const focusElement = (element: NativeElement, _scrollOnFocus: boolean): void => {
  element.focus();
  noteFocus(element);
};

export const blurElement = (element: NativeElement): void => {
  element.blur();
  noteBlur(element);
};
