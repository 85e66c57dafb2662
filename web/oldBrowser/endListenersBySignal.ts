/** A browser reads only those options that it knows. */
const knowsSignals = (): boolean => {
  let isKnown = false;
  const options = Object.defineProperty({}, 'signal', {get: () => void (isKnown = true)});
  window.addEventListener('none', () => {}, options);
  return isKnown;
};

/** Chromium 90 brought the signal that ends a listener. Without it a player would go on hearing of later streams. */
export function endListenersBySignal(): void {
  if (knowsSignals()) return;
  const {addEventListener} = EventTarget.prototype;
  EventTarget.prototype.addEventListener = function (
    type,
    listener: EventListenerOrEventListenerObject,
    options,
  ) {
    const signal = options instanceof Object ? options.signal : undefined;
    if (signal?.aborted) return;
    addEventListener.call(this, type, listener, options);
    // Who calls it without an object means the window.
    const end = () => (this ?? window).removeEventListener(type, listener, options);
    signal?.addEventListener('abort', end, {once: true});
  };
}
