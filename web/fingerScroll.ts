/**
 * On a desktop's touch screen a finger moves all that the mouse wheel moves. What scrolls by itself the browser moves, and
 * hears no such event.
 */
export function scrollByFinger(): void {
  let last: Touch | undefined;
  const follow = ({touches}: TouchEvent) => {
    last = touches.length === 1 ? touches[0] : undefined;
  };
  addEventListener('touchstart', follow, {passive: true});
  addEventListener(
    'touchmove',
    event => {
      const from = last;
      follow(event);
      if (!from || !last) return;
      const {clientX, clientY} = last;
      const [deltaX, deltaY] = [from.clientX - clientX, from.clientY - clientY];
      const place = {clientX, clientY, bubbles: true, cancelable: true};
      event.target?.dispatchEvent(new WheelEvent('wheel', {...place, deltaX, deltaY}));
    },
    {passive: true},
  );
}
