import {doNothing} from '@/foundation/core/functions';
import {pageAddress} from '.';

/** What the page shows; parameters may change under it. */
const readPlace = () => pageAddress?.read().replace(/\?.*/s, '');

/**
 * The browser's Back calls `onBack` in place of leaving the page shown. `isTouched`: the visitor has done something
 * there; else it counts from his first click or text on, since browsers skip what was left untouched. Answers how to
 * let Back go its own way again.
 */
export function guardBack(onBack: () => void, isTouched: boolean): () => void {
  if (!pageAddress) return doNothing;
  const address = pageAddress;
  const place = readPlace();
  let isReturning = false;
  let hasStopped = false;

  const onPopState = () => {
    const isReturn = isReturning;
    isReturning = false;
    if (isReturn || readPlace() !== place) return;
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    onBack();
    if (hasStopped) return;
    isReturning = true;
    history.forward();
  };
  const ignoreTouches = () => {
    removeEventListener('click', start, true);
    removeEventListener('input', start, true);
  };
  function start() {
    ignoreTouches();
    address.push(address.read());
    addEventListener('popstate', onPopState);
  }

  if (isTouched) start();
  else {
    addEventListener('click', start, true);
    addEventListener('input', start, true);
  }
  return () => {
    hasStopped = true;
    ignoreTouches();
    removeEventListener('popstate', onPopState);
  };
}
