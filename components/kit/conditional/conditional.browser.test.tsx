/*
 * Exercises the conditional and suspending components, and `loadOnDemand`, in a real document.
 * Each test draws into its own host element and React root, and `draw` wraps the rendering in
 * `act`, so that effects and settled promises are applied before the assertions run. The `mounted`
 * mock is shared by all tests, so a test that counts mounts clears it first. Loading states are
 * held open either by a promise that the test resolves itself or by fake timers.
 */
import {act, lazy, useEffect, type ReactNode} from 'react';
import {createRoot} from 'react-dom/client';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {createPromise} from '@/foundation/core/async';
import {Log} from '@/foundation/core/log';
import {renderHook} from '@/foundation/hooks/testing/renderHook';
import {Case, If, InteractionSuspense, Switch, useInteractionSuspenseReadyFor, ZelvoSuspense} from '.';
import {loadOnDemand} from './loadOnDemand';

let host: HTMLElement;
let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  host = document.body.appendChild(document.createElement('div'));
  root = createRoot(host);
});
// The unmount comes before the host is removed, so effect cleanups still run with the elements in
// the document. Real timers come back here even if a test fails halfway.
afterEach(() => {
  act(() => root.unmount());
  host.remove();
  vi.useRealTimers();
  vi.restoreAllMocks();
});
/**
 * The async callback makes `act` await, so promises that settle during the rendering are flushed
 * too.
 */
const draw = (element: ReactNode) => act(async () => root.render(element));

const mounted = vi.fn();
function Content({children = 'content'}: {children?: ReactNode}) {
  // The empty dependency list makes this run once per mount, so the call count tells a remount
  // from a mere redraw. `void` keeps the mock's result from being taken for a cleanup.
  useEffect(() => void mounted(), []);
  return <button>{children}</button>;
}
/**
 * Computed opacity does not include that of the ancestors, so the values are multiplied up the
 * tree: a button of 1 in a wrapper of 0 gives 0. The 1 for null ends the recursion; it also means
 * that a missing element counts as visible.
 */
const opacityOf = (element: Element | null): number =>
  element ? Number(getComputedStyle(element).opacity) * opacityOf(element.parentElement) : 1;

describe('If', () => {
  it.each<[string, ReactNode, boolean, string]>([
    ['its content', 'content', true, 'content'],
    ['nothing when the condition does not hold', 'content', false, ''],
    ['nothing for 0', 0, true, ''],
    ['nothing for an empty text', '', true, ''],
  ])('draws %s', async (_name, children, condition, text) => {
    await draw(<If condition={condition}>{children}</If>);
    expect(host.textContent).toBe(text);
  });

  it('keeps hidden content as it is', async () => {
    mounted.mockClear();
    // The absolutely placed `main` lies under the button, so the hit test below has something to
    // find when the button lets clicks through.
    const element = (condition: boolean) => (
      <>
        <main style={{position: 'absolute', inset: 0}} />
        <If hide condition={condition}>
          <Content />
        </If>
      </>
    );
    // Starting with `false` proves that the content is mounted while still hidden; the single
    // mount counted at the end proves that neither showing nor hiding it mounts it again.
    for (const condition of [false, true, false]) {
      await draw(element(condition));
      const button = host.querySelector('button');
      await vi.waitFor(() => expect(opacityOf(button)).toBe(condition ? 1 : 0));
      // Whoever clicks where it is hidden means what lies below.
      const {x, y} = button?.getBoundingClientRect() ?? {x: 0, y: 0};
      // One pixel inside the corner, so the point is not on the button's edge.
      expect(document.elementFromPoint(x + 1, y + 1)?.tagName).toBe(condition ? 'BUTTON' : 'MAIN');
    }
    expect(mounted).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['a spinner', {}, 1],
    ['nothing', {silent: true}, 0],
    ['nothing', {silent: true, fullScreen: true}, 0],
  ])('shows %s while its content is loading with %o', async (_name, options, spinners) => {
    // Left pending until the test resolves it, which keeps the loading state open for as long as
    // the spinner is being counted.
    const code = createPromise<{default: typeof Content}>();
    const load = vi.fn(() => code.promise);
    const Lazy = lazy(load);
    const element = (condition: boolean) => (
      <If lazy condition={condition} {...options}>
        <Lazy />
      </If>
    );
    await draw(element(false));
    // The `<Lazy />` element has already been created here; its code is requested only once `If`
    // really renders it.
    expect(load).not.toHaveBeenCalled();
    await draw(element(true));
    expect(host.querySelectorAll('[role=progressbar]')).toHaveLength(spinners);
    await act(async () => code.resolve({default: Content}));
    await vi.waitFor(() => expect(host.textContent).toBe('content'));
  });
});

describe('Switch', () => {
  // The first and the third case share the value "a", so a match on "a" has two candidates and
  // only the order decides.
  const cases = [
    <Case key={1} value="a">
      first
    </Case>,
    <Case key={2} value="b">
      <Content>second</Content>
    </Case>,
    <Case key={3} value="a">
      third
    </Case>,
  ];

  it('draws the first case that matches', async () => {
    for (const [expression, text] of [
      ['a', 'first'],
      ['b', 'second'],
      ['c', ''],
    ]) {
      await draw(<Switch expression={expression}>{cases}</Switch>);
      expect(host.textContent).toBe(text);
    }
    // `match` gets the value of the case first and the expression second: "a" is not in the list,
    // "b" is, so the second case is drawn.
    await draw(
      <Switch expression={['b', 'c']} match={(value: string, list: string[]) => list.includes(value)}>
        {cases}
      </Switch>,
    );
    expect(host.textContent).toBe('second');
  });

  // Both texts stay in the document whichever case is shown, hence "firstsecond". Only the second
  // case holds a `Content`, and it mounts once although it starts hidden.
  it('keeps every case when it only hides them', async () => {
    mounted.mockClear();
    for (const expression of ['a', 'b', 'a']) {
      await draw(
        <Switch hide expression={expression}>
          {cases.slice(0, 2)}
        </Switch>,
      );
      await vi.waitFor(() =>
        expect(opacityOf(host.querySelector('button'))).toBe(expression === 'b' ? 1 : 0),
      );
    }
    expect([host.textContent, mounted.mock.calls.length]).toEqual(['firstsecond', 1]);
  });
});

it('a suspense boundary can be held on its spinner, and tells for how long', async () => {
  vi.useFakeTimers();
  const log = vi.spyOn(Log, 'debug').mockImplementation(() => {});
  await draw(
    <ZelvoSuspense debug debugName="list" debugDelay={2000}>
      content
    </ZelvoSuspense>,
  );
  // One millisecond short of `debugDelay`, so the spinner must still be there.
  await act(() => vi.advanceTimersByTimeAsync(1999));
  expect(host.querySelectorAll('[role=progressbar]')).toHaveLength(1);
  // The clock now stands at 2999 ms, past the delay and with time left for React to replace the
  // fallback. That is why the logged duration may be anything from 2000 to 2999.
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect([host.textContent, host.querySelector('[role=progressbar]')]).toEqual(['content', null]);
  const label = '[debugName=list]';
  expect(log.mock.calls).toEqual([
    ['ZelvoSuspense', label, 'Suspending render started'],
    ['ZelvoSuspense', label, expect.stringMatching(/^Suspending render ended after 2\d\d\dms$/)],
  ]);
});

it('code that does not come leaves its place to another try, and comes by itself', async () => {
  vi.useFakeTimers();
  vi.spyOn(Log, 'error').mockImplementation(() => {});
  const load = vi.fn(() => Promise.reject<typeof Content>(new TypeError('offline')));
  const Part = loadOnDemand(load, (_props, retry) =>
    retry ? <button onClick={retry}>again</button> : 'wait',
  );
  await draw(<Part />);
  expect(host.textContent).toBe('again');
  // `retry` clears the outcome and loads at once. The loader rejects again, so the button returns
  // and the count is 2: one call from the mount and one from the click.
  await act(async () => host.querySelector('button')?.click());
  expect([host.textContent, load.mock.calls.length]).toEqual(['again', 2]);
  // Nobody clicks from here on, so the third call can only come from the scheduled reattempt. The
  // timer count of 0 shows that no further attempt is left waiting after the success.
  load.mockResolvedValue(Content);
  await act(() => vi.advanceTimersByTimeAsync(6000));
  expect([host.textContent, load.mock.calls.length, vi.getTimerCount()]).toEqual(['content', 3, 0]);
});

describe('after interactions', () => {
  it('content is made and drawn', async () => {
    const renderChildren = vi.fn(() => 'content');
    // A synchronous `act` instead of `draw`, which would await and could let the interactions end
    // before the fallback is checked.
    act(() =>
      root.render(<InteractionSuspense renderFallback={() => 'wait'} renderChildren={renderChildren} />),
    );
    expect([host.textContent, renderChildren.mock.calls.length]).toEqual(['wait', 0]);
    await vi.waitFor(() => expect(host.textContent).toBe('content'));
  });

  it('the latest value counts', async () => {
    const hook = renderHook(useInteractionSuspenseReadyFor<string>, 'a');
    expect(hook.current).toEqual({});
    // The value changes while the wait for "a" may still be running; what counts is that
    // `readyFor` ends up at "b".
    hook.rerender('b');
    await vi.waitFor(() => expect(hook.current.readyFor).toBe('b'));
    hook.unmount();
  });
});
