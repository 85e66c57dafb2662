/*
 * Sets, removes and queries the host's focus. Each method first resolves the view to its native
 * element; without one the commands do nothing.
 */
import {blurElement, focusElement, getActiveElement, toNativeElement} from '@/foundation/focus';

/** The host's own focus, for one native view. */
export class PlatformFocus {
  public static readonly instance = new PlatformFocus();

  public forceFocus(view: unknown, {scrollOnFocus = true}: {scrollOnFocus?: boolean | undefined} = {}): void {
    const element = toNativeElement(view);
    if (element) focusElement(element, scrollOnFocus);
  }

  public forceBlur(view: unknown): void {
    const element = toNativeElement(view);
    if (element) blurElement(element);
  }

  public isNativelyFocused(view: unknown): boolean {
    const element = toNativeElement(view);
    // A view without an element counts as unfocused, whatever `getActiveElement` answers.
    return element !== undefined && getActiveElement() === element;
  }
}
