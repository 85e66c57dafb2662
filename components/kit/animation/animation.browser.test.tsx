/*
 * Checks the animation toolkit in a real browser, by measured positions, computed styles and the
 * calls that reach the handlers. The hook tests read animated values directly; the others mount
 * components into a frame at the page's origin, so that the measured left edges can be compared
 * with plain numbers. Animations take real time, hence the polling with `waitFor` wherever a value
 * has to arrive.
 */
import '@/testing/platforms/stbbrowser';
import {act, createRef, Suspense} from 'react';
import {Animated, StyleSheet, View} from 'react-native';
import {makeMutable} from 'react-native-reanimated';
import {afterEach, describe, expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {directionManager} from '@/i18n/direction';
import {Interactive} from '../focus';
import {mount, press, settle} from '../focus/testing/remoteControl';
import {
  AnimatedScrollContainer,
  commonAnimationConfig,
  FadingView,
  ReanimatedScrollContainer,
  ScrollDirection,
  SuspendingElement,
  useAnimateValue,
  useAnimation,
  useAnimationInterpolation,
  useParallelAnimate,
  ZelvoScrollView,
  type ScrollViewCell,
  type ScrollViewRect,
  type ZelvoScrollViewHandle,
} from '.';

/**
 * The frame sits at the top left corner, which makes page coordinates equal to frame coordinates.
 */
const styles = StyleSheet.create({
  cell: {width: 100, height: 50},
  frame: {position: 'absolute', top: 0, left: 0, width: 200, height: 100},
});

let view: Awaited<ReturnType<typeof mount>>;
// Direction is global state; without the reset, the right-to-left case would mirror the tests
// after it. The optional call covers the hook tests, which run before any view is mounted.
afterEach(async () => {
  await view?.unmount();
  directionManager.setRtl(false);
  document.documentElement.dir = 'ltr';
});
/**
 * Gives NaN for an element that does not exist, which lets a test state its absence in the same
 * list as positions.
 */
const leftOf = (id: string) =>
  Math.round(view.host.querySelector(`[data-testid="${id}"]`)?.getBoundingClientRect().left ?? NaN);

describe('values', () => {
  const config = {...commonAnimationConfig, duration: 30};
  // An animated value serialises to its current number, which spares the test a listener.
  const read = (value: Animated.Value) => Number(JSON.stringify(value));

  it('run to their target, while active', async () => {
    const hook = renderHook(
      ({target, active}: {target: number | boolean; active: boolean}) => {
        const value = useAnimation(target, config, active);
        return {value, half: useAnimationInterpolation([0, 10], value, [0, 5])};
      },
      {target: 0, active: true},
    );
    // The target changes while the animation is inactive. Waiting 80 ms, well beyond the duration
    // of 30, shows that the value stays put rather than being late.
    hook.rerender({target: 10, active: false});
    await settle(80);
    expect(read(hook.current.value)).toBe(0);
    hook.rerender({target: 10, active: true});
    await vi.waitFor(() => expect(read(hook.current.value)).toBe(10));
    // Halfway scaling: 10 in the range 0 to 10 maps to 5 in the range 0 to 5.
    expect(Number(JSON.stringify(hook.current.half))).toBe(5);
  });

  it('tell when they have arrived', async () => {
    const hook = renderHook(
      () => ({one: useAnimateValue(1, config), all: useParallelAnimate({x: config, y: config})}),
      null,
    );
    const {one, all} = hook.current;
    // Both promises must resolve on arrival, or the test would hang here; the values are read
    // straight after, without polling.
    await act(() => Promise.all([one.startAnimation(4), all.startAnimation({x: 2, y: 3})]));
    expect([one.animatedValue, all.animatedValues.x, all.animatedValues.y].map(read)).toEqual([4, 2, 3]);
  });
});

// Left to right, an offset of 30 puts the cell at -30. Mirrored, the cell of 100 starts at the
// right edge of the 200 wide frame, at 100, and moves right to 130.
it.each([
  {dir: 'ltr', left: -30},
  {dir: 'rtl', left: 130},
])('shows the content from its offset on, $dir', async ({dir, left}) => {
  directionManager.setRtl(dir === 'rtl');
  // The manager alone is not enough: the browser mirrors the layout by the document's own
  // direction.
  document.documentElement.dir = dir;
  const content = (id: string) => <View testID={id} style={styles.cell} />;
  // The two containers count in opposite senses, so 30 for one and -30 for the other have to show
  // the same place.
  view = await mount(
    <View style={styles.frame}>
      <AnimatedScrollContainer size={{width: 200, height: 50}} offsetX={new Animated.Value(30)}>
        {content('a')}
      </AnimatedScrollContainer>
      <ReanimatedScrollContainer size={{width: 200, height: 50}} positionX={makeMutable(-30)}>
        {content('b')}
      </ReanimatedScrollContainer>
    </View>,
  );
  await vi.waitFor(() => expect([leftOf('a'), leftOf('b')]).toEqual([left, left]));
});

it('tells the point of the content that is tapped, and the wheel', async () => {
  const onTap = vi.fn();
  const onWheel = vi.fn();
  const onHoverChange = vi.fn();
  view = await mount(
    <View style={styles.frame} testID="frame">
      <ReanimatedScrollContainer
        size={{width: 1000, height: 100}}
        positionX={makeMutable(-300)}
        {...{onTap, onWheel, onHoverChange}}
      />
    </View>,
  );
  await settle(50);
  // The content is moved by -300, so a click at 40 in the frame hits its point 340.
  await userEvent.click(page.getByTestId('frame'), {position: {x: 40, y: 10}});
  const {x, y} = onTap.mock.calls[0]?.[0].offset ?? {};
  // Leaves room for rounding of the pointer's position.
  expect(Math.hypot(x - 340, y - 10)).toBeLessThan(2);
  expect(onHoverChange).toHaveBeenCalledWith(true);
  // The wheel handler sits on the container's outer view, the frame's direct child. The event must
  // bubble, because React listens at the root.
  view.host
    .querySelector('[data-testid=frame] > div')
    ?.dispatchEvent(new WheelEvent('wheel', {bubbles: true}));
  expect(onWheel).toHaveBeenCalledTimes(1);
});

it('fades, and shows the fallback as long as it is told to', async () => {
  // The condition keeps the boundary on its fallback; the fade around it runs independently.
  const draw = (opacity: number, duration: number, condition: boolean) => (
    <FadingView opacity={opacity} duration={duration}>
      <Suspense fallback="loading">
        <SuspendingElement condition={condition} />
        ready
      </Suspense>
    </FadingView>
  );
  view = await mount(draw(1, 200, true));
  // The computed style gives the value in the middle of a transition, not its target.
  const getOpacity = () => Number(getComputedStyle(view.host.firstElementChild as Element).opacity);
  expect(view.host.textContent).toBe('loading');
  // A full second leaves time to catch the opacity on its way before it reaches 0.
  await view.render(draw(0, 1000, false));
  expect(getOpacity()).toBeGreaterThan(0);
  expect(view.host.textContent).toBe('ready');
  await vi.waitFor(() => expect(getOpacity()).toBe(0));
  // With no duration the new opacity has to be there at once, so nothing is polled.
  await view.render(draw(1, 0, false));
  expect(getOpacity()).toBe(1);
});

describe('the scroll view that asks for its cells', () => {
  // Cells are 100 wide and numbered by position: the area from 800 to 1200 holds 8 to 11. Numbers
  // stop at 29, so later areas come back empty.
  const layout = ({x, width}: ScrollViewRect): ScrollViewCell<number>[] =>
    Array.from({length: width / 100}, (_, index) => x / 100 + index)
      .filter(data => data < 30)
      .map(data => ({x: data * 100, y: 0, width: 100, height: 50, data}));

  // The kind of cell decides whether focus takes part: interactive cells can receive it and
  // thereby scroll the view, plain views cannot.
  const show = async (Cell: typeof Interactive | typeof View) => {
    const layoutItemsForRect = vi.fn(async (rect: ScrollViewRect) => layout(rect));
    const onScrollHorizontal = vi.fn();
    const handle = createRef<ZelvoScrollViewHandle>();
    view = await mount(
      <View style={styles.frame}>
        <ZelvoScrollView
          ref={handle}
          direction={ScrollDirection.Horizontal}
          viewSize={{width: 400, height: 50}}
          contentHeight={50}
          leftInset={20}
          fixedHorizontalFocusPosition
          {...{layoutItemsForRect, onScrollHorizontal}}
          renderItem={data => <Cell testID={`${data}`} style={styles.cell} />}
        />
      </View>,
    );
    // Area -1 is refused before it reaches the owner, which leaves the first three areas.
    expect(layoutItemsForRect.mock.calls.map(([{x}]) => x)).toEqual([0, 400, 800]);
    // Cell 11 stands at 1100 plus the inset of 20; cell 12 belongs to an area not yet requested.
    await vi.waitFor(() => expect([leftOf('0'), leftOf('11'), leftOf('12')]).toEqual([20, 1120, NaN]));
    return {layoutItemsForRect, onScrollHorizontal, handle};
  };

  it('keeps the focused cell at the inset', async () => {
    const {onScrollHorizontal} = await show(Interactive);
    // The keys move the focus from where it is, so the first cell must have it beforehand.
    await vi.waitFor(() => expect(document.activeElement?.getAttribute('data-testid')).toBe('0'));
    press('ArrowRight');
    press('ArrowRight');
    // Two steps focus cell 2 at 200. Scrolling by 200 leaves it at the inset of 20.
    await vi.waitFor(() => expect(leftOf('2')).toBe(20));
    await vi.waitFor(() => expect(onScrollHorizontal).toHaveBeenLastCalledWith({relativeOffset: {x: 200}}));
  });

  it('draws what it is scrolled to', async () => {
    // A cell with the focus would be brought back into sight.
    const {layoutItemsForRect, onScrollHorizontal, handle} = await show(View);
    handle.current?.scrollToXPosition(800, false);
    // Cell 19 is drawn at 1920 and appears at 1120 after scrolling by 800. Its area, 1600 to 2000,
    // is requested only because of that scroll.
    await vi.waitFor(() => expect(leftOf('19')).toBe(1120));
    // The vertical call must have no effect in a horizontal view; the next one goes from 800 back
    // to 700, which brings cell 7 to the inset.
    handle.current?.scrollByOffset(ScrollDirection.Vertical, 100);
    handle.current?.scrollByOffset(ScrollDirection.Horizontal, -100);
    await vi.waitFor(() => expect(leftOf('7')).toBe(20));
    await vi.waitFor(() => expect(onScrollHorizontal).toHaveBeenLastCalledWith({relativeOffset: {x: 700}}));

    const asked = layoutItemsForRect.mock.calls.length;
    handle.current?.invalidateLayout();
    // At offset 700 the first area is 1, so areas 1, 2, 3 and 0 are all valid and requested again.
    // The calls happen synchronously, so the count can be read at once.
    expect(layoutItemsForRect.mock.calls.length).toBe(asked + 4);
  });
});
