import {cdp} from 'vitest/browser';
import {settle} from '@/components/kit/focus/testing/remoteControl';

export const find = (id: string): HTMLElement | null => document.querySelector(`[data-testid="${id}"]`);

export const get = (id: string): HTMLElement => {
  const element = find(id);
  if (!element) throw new TypeError(`There is no ${id}`);
  return element;
};

/** The test runner shows the page in a frame that it scales to its own window. */
const getFrame = () => {
  const {left = 0, top = 0, width = innerWidth} = window.frameElement?.getBoundingClientRect() ?? {};
  return {left, top, scale: width / innerWidth};
};

/** A finger on the middle of the element, or on another part of its width. */
export const tap = async (id: string, share = 0.5): Promise<void> => {
  const box = get(id).getBoundingClientRect();
  const {left, top, scale} = getFrame();
  const x = left + scale * (box.left + share * box.width);
  const y = top + scale * (box.top + box.height / 2);
  await cdp().send('Emulation.setTouchEmulationEnabled', {enabled: true});
  await cdp().send('Input.dispatchTouchEvent', {type: 'touchStart', touchPoints: [{x, y}]});
  await cdp().send('Input.dispatchTouchEvent', {type: 'touchEnd', touchPoints: []});
  await settle(50);
};
