import type {Box} from './boxes';

/** What the engine needs of the page. The native element of a view is its DOM element. */
export type NativeElement = HTMLElement;

export const toNativeElement = (view: unknown): NativeElement | undefined =>
  view instanceof HTMLElement ? view : undefined;

/** The document itself knows what is focused. */
export const noteFocus = (_element: NativeElement | undefined): void => {};
export const noteBlur = noteFocus;

export const getActiveElement = (): Element | null => document.activeElement;

/** The first answer for the element itself or what holds it. */
export const findAround = <T>(
  element: Element | null,
  find: (element: NativeElement) => T | undefined,
): T | undefined => {
  for (let around = element; around; around = around.parentElement) {
    const found = around instanceof HTMLElement ? find(around) : undefined;
    if (found !== undefined) return found;
  }
  return undefined;
};

/** The box on screen, transforms and scrolling included. */
export const measureBox = (element: NativeElement): Box => element.getBoundingClientRect();

/** Nothing of it or of what it holds can be on screen. */
export const isDropped = (element: NativeElement): boolean => element.getClientRects().length === 0;

export const isVisible = (element: NativeElement): boolean =>
  element.isConnected && getComputedStyle(element).visibility === 'visible';

const edits = 'textarea, select, [contenteditable=""], [contenteditable="true"]';
const keepsArrows = 'input:not([type=button]):not([type=checkbox]):not([type=radio]):not([type=submit])';

export const isTextField = (element: Element | null): element is HTMLElement =>
  element instanceof HTMLElement && element.matches(`${edits}, ${keepsArrows}`);

type Axis = {overflow: 'overflowX' | 'overflowY'; size: 'Width' | 'Height'; start: 'left' | 'top'};
const axes: readonly Axis[] = [
  {overflow: 'overflowX', size: 'Width', start: 'left'},
  {overflow: 'overflowY', size: 'Height', start: 'top'},
];

const scrolls = (element: Element, {overflow, size}: Axis): boolean =>
  element[`scroll${size}`] > element[`client${size}`] &&
  /auto|scroll/.test(getComputedStyle(element)[overflow]);

/** Moves only real scroll views, the nearest on each axis: clipped containers would stay shifted for good. */
const scrollIntoView = (element: HTMLElement): void => {
  for (const axis of axes) {
    let view = element.parentElement;
    while (view && !scrolls(view, axis)) view = view.parentElement;
    if (!view) continue;
    const target = element.getBoundingClientRect();
    const frame = view === document.scrollingElement ? null : view.getBoundingClientRect();
    // The page may be drawn larger or smaller than it is laid out.
    const scale = (frame && view instanceof HTMLElement && frame.width / view.offsetWidth) || 1;
    const start = frame ? frame[axis.start] : 0;
    const end = start + view[`client${axis.size}`] * scale;
    const targetStart = target[axis.start];
    const targetEnd = targetStart + (axis.size === 'Width' ? target.width : target.height);
    const isTooLong = targetEnd - targetStart > end - start;
    const offset =
      targetStart < start || isTooLong ? targetStart - start : targetEnd > end ? targetEnd - end : 0;
    if (offset !== 0) view.scrollBy({[axis.start]: offset / scale, behavior: 'instant'});
  }
};

export const focusElement = (element: NativeElement, scrollOnFocus: boolean): void => {
  // Measured first: once the focus has changed, the browser has to compute its styles again.
  if (scrollOnFocus) scrollIntoView(element);
  element.focus({preventScroll: true});
};

export const blurElement = (element: NativeElement): void => element.blur();
