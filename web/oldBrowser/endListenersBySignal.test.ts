import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {endListenersBySignal} from './endListenersBySignal';

const {addEventListener} = EventTarget.prototype;

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget());
  // As before Chromium 90: it reads the options that it knows.
  EventTarget.prototype.addEventListener = function (type, listener, options) {
    const known = options instanceof Object ? {capture: !!options.capture, once: !!options.once} : options;
    addEventListener.call(this, type, listener, known);
  };
});

afterEach(() => {
  EventTarget.prototype.addEventListener = addEventListener;
  vi.unstubAllGlobals();
});

it('ends a listener when its signal comes, and adds none after that', () => {
  endListenersBySignal();
  const element = new EventTarget();
  const life = new AbortController();
  const heard: string[] = [];
  const hear = (name: string, options?: AddEventListenerOptions | boolean) =>
    element.addEventListener('play', () => heard.push(name), options);
  hear('always');
  hear('captured', {capture: true, signal: life.signal});
  hear('while it lives', {signal: life.signal});
  element.dispatchEvent(new Event('play'));
  expect(heard.splice(0).sort()).toEqual(['always', 'captured', 'while it lives']);

  life.abort();
  hear('too late', {signal: life.signal});
  element.dispatchEvent(new Event('play'));
  expect(heard).toEqual(['always']);
});

it('leaves a browser alone that knows signals', () => {
  EventTarget.prototype.addEventListener = addEventListener;
  endListenersBySignal();
  expect(EventTarget.prototype.addEventListener).toBe(addEventListener);
});
