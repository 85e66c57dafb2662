import type {Ref} from 'react';

/** The element that a provider's kit draws into. */
export const KitContainer = ({ref}: {ref: Ref<HTMLDivElement>}) => (
  <div ref={ref} data-own-keys="" style={{width: '100%'}} />
);

/** For those who come with the keys. */
export function focusFirstField(container: HTMLElement | null): void {
  if (!container || container.contains(document.activeElement)) return;
  container.querySelector<HTMLElement>('iframe, input:not([aria-hidden]), button')?.focus();
}
