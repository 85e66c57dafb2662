const tell = (target: EventTarget | null | undefined, type: string, place: MouseEventInit = {}) =>
  target?.dispatchEvent(new MouseEvent(type, {...place, bubbles: true}));

/**
 * On a desktop's touch screen a finger moves all that the mouse wheel moves. What scrolls by itself the browser moves, and
 * hears no such event.
 */
export function scrollByFinger(): void {
  let last: Touch | undefined;
  /** The wheel moves what the mouse is over; a finger that only taps the browser itself takes for a mouse. */
  let hovered: EventTarget | null = null;
  const follow = ({touches}: TouchEvent) => {
    last = touches.length === 1 ? touches[0] : undefined;
  };
  const leave = () => {
    tell(hovered, 'mouseout');
    hovered = null;
  };
  addEventListener('touchstart', follow, {passive: true});
  addEventListener('touchend', leave);
  addEventListener('touchcancel', leave);
  addEventListener(
    'touchmove',
    event => {
      const from = last;
      follow(event);
      if (!from || !last) return;
      const {clientX, clientY} = last;
      const [deltaX, deltaY] = [from.clientX - clientX, from.clientY - clientY];
      const place = {clientX, clientY, bubbles: true, cancelable: true};
      if (!hovered) {
        hovered = event.target;
        tell(hovered, 'mouseover', place);
        tell(hovered, 'mousemove', {...place, movementX: -deltaX, movementY: -deltaY});
      }
      event.target?.dispatchEvent(new WheelEvent('wheel', {...place, deltaX, deltaY}));
    },
    {passive: true},
  );
}
