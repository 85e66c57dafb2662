/*
 * Runs useOmniScroll in a browser page, feeding it pointer events made by hand and reading the
 * shared positions back. The positions live outside the component, so a test reads them without a
 * render; they are set back before each test, which then mounts its area in a root of its own.
 */
import {act} from 'react';
import {createRoot, type Root} from 'react-dom/client';
import {View} from 'react-native';
import {GestureDetector, GestureHandlerRootView} from 'react-native-gesture-handler';
import {makeMutable} from 'react-native-reanimated';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Axis} from '@/foundation/ui/constants';
import {useOmniScroll} from './useOmniScroll';

Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

const position = {x: makeMutable(-100), y: makeMutable(-100)};
const minX = makeMutable(-300);
const isGestureActive = makeMutable(false);
let root: Root;

const Area = (options: {axis?: Axis; snapToIntervalX?: number}) => {
  const gesture = useOmniScroll({
    positionX: position.x,
    positionY: position.y,
    minX,
    minY: -800,
    isGestureActive,
    ...options,
  });
  return (
    <GestureHandlerRootView>
      <GestureDetector gesture={gesture}>
        <View testID="area" style={{width: 400, height: 400}} />
      </GestureDetector>
    </GestureHandlerRootView>
  );
};

const point = (type: string, x: number, y: number) => {
  const area = document.querySelector('[data-testid=area]');
  const init = {clientX: x, clientY: y, pointerId: 1, pointerType: 'touch', isPrimary: true, bubbles: true};
  area?.dispatchEvent(new PointerEvent(type, {...init, button: 0, buttons: type === 'pointerup' ? 0 : 1}));
};

/**
 * Leaves the finger down, so that a test can look or move on before it sends the pointerup.
 * drag(-100, 50) ends at 100, 250.
 */
const drag = (dx: number, dy: number) => {
  point('pointerdown', 200, 200);
  for (let step = 1; step <= 10; step++) point('pointermove', 200 + (dx * step) / 10, 200 + (dy * step) / 10);
};

beforeEach(() => {
  position.x.set(-100);
  position.y.set(-100);
  root = createRoot(document.body.appendChild(document.createElement('div')));
});
afterEach(() => {
  // Lifts a finger that a failed test may have left down.
  point('pointerup', 200, 200);
  act(() => root.unmount());
});

it('moves both positions with the finger, within bounds that may change meanwhile', async () => {
  act(() => root.render(<Area />));
  drag(-100, 50);
  expect(isGestureActive.get()).toBe(true);
  // The full travel would give -200 and -50; the limits leave room for the part spent on
  // activating the gesture.
  expect(position.x.get()).toBeLessThan(-150);
  expect(position.y.get()).toBeGreaterThan(-80);
  minX.set(-180);
  // Another 50 to the left would carry x past -180, so the new bound must hold it.
  point('pointermove', 50, 250);
  expect(position.x.get()).toBe(-180);
  point('pointerup', 50, 250);
  expect(isGestureActive.get()).toBe(false);
});

it('moves along its one axis only and comes to rest on a multiple of the interval', async () => {
  act(() => root.render(<Area axis={Axis.Y} snapToIntervalX={80} />));
  drag(0, -100);
  point('pointerup', 200, 100);
  expect(position.x.get()).toBe(-100);
  // The snap is a timed animation, hence the wait. The bounds -800 and 0 are multiples of 80 too,
  // so a clamped target also passes.
  await vi.waitFor(() => expect(position.y.get() % 80).toBeCloseTo(0));
});
