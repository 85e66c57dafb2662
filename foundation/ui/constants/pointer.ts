import {isJsonObject} from '@/foundation/utils/json';

/** Presses and native actions carry the browser's event inside; the event itself serves as well. */
function browserEvent(event: unknown): Record<string, unknown> {
  if (!isJsonObject(event)) return {};
  const inner = event.sourceEvent ?? event.nativeEvent;
  return isJsonObject(inner) ? inner : event;
}

/** A click of the mouse: no touch, key or remote control, although browsers turn those into clicks too. */
export function isMousePressEvent(event: unknown): boolean {
  const {type, pointerType, detail} = browserEvent(event);
  if (typeof pointerType === 'string' && pointerType) return pointerType === 'mouse';
  return typeof type === 'string' && /^(mouse|click$)/.test(type) && detail !== 0;
}

export const isMouseWheelEvent = (event: unknown): boolean => browserEvent(event).type === 'wheel';
