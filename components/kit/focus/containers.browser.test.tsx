/*
 * Checks how containers and layers steer the focus: where it enters, what traps or remembers it,
 * and where it goes when its element or layer disappears. Most tests mount a page with `show`,
 * move with `walk`, redraw with `change` and compare the focused test ID. They share `view`, which
 * is unmounted after each test, so `show` has to come before the other two. The last test works on
 * a `LayerStack` directly, without drawing anything.
 */
import '@/testing/platforms/stbbrowser';
import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest';
import {Direction} from '@/foundation/ui/constants';
import {
  FocusLayer,
  FocusLayerManager,
  FocusLayerPriority,
  FocusParent,
  highestFocusPriority,
  Interactive,
  useFocusability,
  useFocusParent,
  useForceFocus,
  type FocusLayerDescriptor,
  type FocusParentProps,
  type ForceFocus,
  type InteractiveProps,
} from '.';
import {LayerStack} from './FocusLayerManager';
import {getFocusedID, mount, press, settle} from './testing/remoteControl';

const styles = StyleSheet.create({
  row: {flexDirection: 'row'},
  control: {width: 60, height: 30, margin: 3},
});

const Control = ({id, ...props}: InteractiveProps & {id: string}) => (
  <Interactive testID={id} style={styles.control} {...props} />
);

let view: Awaited<ReturnType<typeof mount>>;
const show = async (content: React.ReactNode) => {
  view = await mount(<FocusLayerManager>{content}</FocusLayerManager>);
};
const change = (content: React.ReactNode) => view.render(<FocusLayerManager>{content}</FocusLayerManager>);
/**
 * An empty string presses nothing and just returns the present focus, because the filter removes
 * the empty key.
 */
const walk = (keys: string) => {
  for (const key of keys.split(' ').filter(Boolean)) press(`Arrow${key}`);
  return getFocusedID();
};

// Keeps the log quiet and records its calls; the test of the gates reads the last one.
beforeEach(() => void vi.spyOn(console, 'info').mockReturnValue());
afterEach(() => view.unmount());

describe('a container', () => {
  // `a` and `b` stand in one row, `c` and `d` in the next. Without props, Down goes through `a`
  // and `c` to `below`, and Up returns to `c`, the nearest. With `topLeft` the same keys end on
  // `a`, since re-entry ignores where the focus came from. In the last case Up is refused on `a`,
  // and the two Downs after it pass `c` and leave over the open edge.
  const cases: {name: string; props: FocusParentProps; keys: string; end: string}[] = [
    {name: 'is entered where the eye goes', props: {}, keys: 'Down Down Down Up', end: 'c'},
    {name: 'is entered top left', props: {enterStrategy: 'topLeft'}, keys: 'Down Down Down Up', end: 'a'},
    {name: 'is entered by priority', props: {enterStrategy: 'byPriority'}, keys: 'Down', end: 'd'},
    {
      name: 'remembers its last element',
      props: {rememberLastFocused: true, enterStrategy: 'topLeft'},
      keys: 'Down Right Up Down',
      end: 'b',
    },
    {name: 'is passed over while not active', props: {active: false}, keys: 'Down', end: 'below'},
    {name: 'keeps the focus that it traps', props: {trapFocus: true}, keys: 'Down Down Down Down', end: 'c'},
    {
      name: 'lets it out over its exit edges',
      props: {trapFocus: true, trapExitEdges: [Direction.Down]},
      keys: 'Down Up Down Down',
      end: 'below',
    },
  ];
  // The first child is a container of the highest priority with nothing in it. Entering by
  // priority has to pass over it and find `d`, whose priority is 1.
  it.each(cases)('$name', async ({props, keys, end}) => {
    await show(
      <FocusLayer>
        <Control id="above" hasTVPreferredFocus />
        <FocusParent {...props}>
          <FocusParent focusPriority={highestFocusPriority} />
          <View style={styles.row}>
            <Control id="a" />
            <Control id="b" />
          </View>
          <View style={styles.row}>
            <Control id="c" />
            <Control id="d" focusPriority={1} />
          </View>
        </FocusParent>
        <Control id="below" />
      </FocusLayer>,
    );
    expect(getFocusedID()).toBe('above');
    expect(walk(keys)).toBe(end);
  });

  it('tells of the focus that comes, moves inside, goes and is trapped', async () => {
    const log: string[] = [];
    const events = (name: string): FocusParentProps => ({
      onFocusEnter: () => log.push(`${name} enter`),
      onFocusEscape: () => log.push(`${name} escape`),
      onInternalFocusUpdate: () => log.push(`${name} update`),
    });
    await show(
      <FocusLayer>
        <FocusParent {...events('outer')} trapFocus onFocusTrapped={edge => log.push(Direction[edge])}>
          <Control id="a" />
          <FocusParent {...events('inner')}>
            <Control id="b" />
          </FocusParent>
        </FocusParent>
      </FocusLayer>,
    );
    // Waits until the log holds exactly these entries in this order, then empties it for the next
    // step.
    const hear = async (...events: string[]) => {
      await vi.waitFor(() => expect(log).toEqual(events));
      log.length = 0;
    };
    await hear('outer enter');
    // The step from `a` to `b` stays within `outer`, which therefore tells of an update, while
    // `inner` is entered.
    walk('Down');
    await hear('outer update', 'inner enter');
    walk('Up');
    await hear('outer update', 'inner escape');
    // Nothing lies to the left, so the trap reports the edge and neither container tells of an
    // enter, an escape or an update.
    walk('Left');
    await hear('Left');
  });

  it('takes the focus when asked, also when asked before it was there', async () => {
    const asked: {focus?: ReturnType<typeof useFocusParent>[1]} = {};
    const Page = ({isOpen}: {isOpen: boolean}) => {
      const [onReady, focus] = useFocusParent();
      // Carries the hook's function out of the component, so that the test can call it between
      // renders.
      useEffect(() => void Object.assign(asked, {focus}), [focus]);
      return (
        <FocusLayer>
          <Control id="first" />
          {isOpen && (
            <FocusParent onReady={onReady}>
              <Control id="a" />
              <Control id="b" focusPriority={1} />
            </FocusParent>
          )}
        </FocusLayer>
      );
    };
    await show(<Page isOpen={false} />);
    // The container isn't mounted yet. The request moves nothing now, but is kept and met when the
    // container appears.
    asked.focus?.();
    expect(getFocusedID()).toBe('first');
    await change(<Page isOpen />);
    // The kept request has no strategy and lands on `b`, which has the higher priority. Asking for
    // `topLeft` afterwards gives `a`.
    expect(getFocusedID()).toBe('b');
    asked.focus?.({enterStrategy: 'topLeft'});
    expect(getFocusedID()).toBe('a');
  });

  it('that holds the focus waits for what comes instead of the element that went', async () => {
    // The `key` makes `old` and `new` separate elements, so the first really unmounts and the
    // second mounts with a claim of its own.
    const draw = (id?: string) => (
      <FocusLayer>
        <Control id="outside" />
        <FocusParent holdFocus>{id && <Control key={id} id={id} hasTVPreferredFocus />}</FocusParent>
      </FocusLayer>
    );
    await show(draw('old'));
    expect(getFocusedID()).toBe('old');
    await change(draw());
    // `outside` could take the focus at once, but the container holds it open for its next
    // content.
    expect(getFocusedID()).toBeUndefined();
    await change(draw('new'));
    expect(getFocusedID()).toBe('new');
    // This time nothing follows, and after a while the focus falls to `outside`. The wait covers
    // the time for which it is held.
    await change(draw());
    await vi.waitFor(() => expect(getFocusedID()).toBe('outside'));
  });

  // `left` was the last to have the focus in the list, so it gets it back and not `nearest`, which
  // comes first there.
  it('that stays empty gives it back to what the list beside it remembers', async () => {
    const draw = (isPaneFilled: boolean) => (
      <FocusLayer style={styles.row}>
        <FocusParent rememberLastFocused>
          <Control id="nearest" />
          <Control id="left" hasTVPreferredFocus />
        </FocusParent>
        <FocusParent holdFocus>{isPaneFilled && <Control id="in the pane" />}</FocusParent>
      </FocusLayer>
    );
    await show(draw(true));
    expect(walk('Right')).toBe('in the pane');
    await change(draw(false));
    await vi.waitFor(() => expect(getFocusedID()).toBe('left'));
  });
});

it('is not kept busy by a page that takes no focus', async () => {
  await show(
    <FocusLayer>
      <Control id="a" />
    </FocusLayer>,
  );
  // The browser takes the focus away from an inert tree and refuses to give it back. The key press
  // must then come to an end without success, which the pause gives it time to do.
  view.host.inert = true;
  await vi.waitFor(() => expect(getFocusedID()).toBeUndefined());
  press('ArrowDown');
  await settle(50);
  expect(getFocusedID()).toBeUndefined();
  view.host.inert = false;
  // The first key after that brings the focus back to the page's single control.
  press('ArrowDown');
  expect(getFocusedID()).toBe('a');
});

describe('layers', () => {
  // Filled by each `Gate` under its name, so that the test can question a layer's gate from
  // outside.
  const gates: Record<string, ForceFocus & {focusable: boolean}> = {};
  const Gate = ({name}: {name: string}) => {
    const gate = useForceFocus();
    const focusable = useFocusability();
    return (
      <View
        ref={() => {
          // The ref callback is a new function on each render, so React calls it again and
          // `focusable` is brought up to date. Assigning onto the gate itself leaves its functions
          // the same objects, which the comparison with `before` needs.
          gates[name] = Object.assign(gate, {focusable});
        }}
      >
        <Control id={name} />
      </View>
    );
  };
  // The first value is asked at this moment, the second dates from the gate's last render. Both
  // have to agree.
  const isOpen = (name: string) => [gates[name]?.canForceFocus(), gates[name]?.focusable];

  it('open their gates to the one on top, and to the menu beside a screen', async () => {
    const draw = (isModalOpen: boolean) => (
      <>
        <FocusLayer priority={FocusLayerPriority.Static} debugName="Menu">
          <Gate name="menu" />
        </FocusLayer>
        <FocusLayer debugName="Page" allowStaticLayerFocus>
          <Gate name="page" />
        </FocusLayer>
        {isModalOpen && (
          <FocusLayer priority={FocusLayerPriority.ModalLow} debugName="Dialog">
            <Gate name="dialog" />
          </FocusLayer>
        )}
      </>
    );
    await show(draw(false));
    // The page allows the static layer beside it, so Up crosses into the menu and Down comes back,
    // and both gates are open at once.
    expect([getFocusedID(), walk('Up'), walk('Down')]).toEqual(['page', 'menu', 'page']);
    expect(['menu', 'page'].map(isOpen)).toEqual([
      [true, true],
      [true, true],
    ]);
    // Kept to show that the function stays the same while a dialog opens and closes; effects that
    // depend on it don't run again.
    const before = gates['page']?.forceFocus;
    await change(draw(true));
    // The dialog's layer doesn't allow the static one, so Up finds nothing outside it.
    expect([getFocusedID(), walk('Up')]).toEqual(['dialog', 'dialog']);
    expect(['menu', 'page', 'dialog'].map(isOpen)).toEqual([
      [false, false],
      [false, false],
      [true, true],
    ]);
    // An empty object will do as the node, because a closed gate refuses the request.
    const node = {} as Parameters<ForceFocus['forceFocus']>[0];
    expect(await gates['menu']?.forceFocus(node)).toEqual({success: false});
    expect(vi.mocked(console.info).mock.lastCall?.join(' ')).toContain(
      'Force focus ignored. Layer=Menu TopLayer=Dialog',
    );
    await change(draw(false));
    expect([getFocusedID(), isOpen('page'), gates['page']?.forceFocus]).toEqual([
      'page',
      [true, true],
      before,
    ]);
  });

  it('give the focus back to the menu when a dialog took it from there', async () => {
    const draw = (isModalOpen: boolean) => (
      <>
        <FocusLayer priority={FocusLayerPriority.Static}>
          <Control id="menu" />
        </FocusLayer>
        <FocusLayer allowStaticLayerFocus>
          <Control id="page" />
        </FocusLayer>
        {isModalOpen && (
          <FocusLayer priority={FocusLayerPriority.ModalLow}>
            <Control id="dialog" />
          </FocusLayer>
        )}
      </>
    );
    // Opens and closes the dialog and returns the focus during it and after it.
    const passDialog = async () => {
      await change(draw(true));
      const during = getFocusedID();
      await change(draw(false));
      return [during, getFocusedID()];
    };
    await show(draw(false));
    // The elements are evaluated in order: the walk to the menu comes first, and the dialog then
    // takes the focus from there. The next line does the same from the page.
    expect([walk('Up'), ...(await passDialog())]).toEqual(['menu', 'dialog', 'menu']);
    expect([walk('Down'), ...(await passDialog())]).toEqual(['page', 'dialog', 'page']);
  });

  it('give it back to the film whose details were left before they had come', async () => {
    // The details are a second layer over the page with nothing focusable in it, as they are while
    // loading.
    const draw = (isLoadingDetails: boolean) => (
      <>
        <FocusLayer priority={FocusLayerPriority.Static}>
          <Control id="menu" />
        </FocusLayer>
        <FocusLayer allowStaticLayerFocus>
          <Control id="other" />
          <Control id="film" />
        </FocusLayer>
        {isLoadingDetails && <FocusLayer allowStaticLayerFocus>{null}</FocusLayer>}
      </>
    );
    await show(draw(false));
    expect(walk('Down')).toBe('film');
    await change(draw(true));
    // The empty layer on top has nothing to offer but allows the static one, so the menu gets the
    // focus for the time being.
    await expect.poll(getFocusedID).toBe('menu');
    await change(draw(false));
    // The menu was just a stopgap: when the empty layer goes, the focus returns to `film`, where
    // it was before, and not to `other` or `menu`.
    await expect.poll(getFocusedID).toBe('film');
  });

  it('give the focus to the nearest control when the one that opened a dialog is disabled below it', async () => {
    // `opener` sits alone in an inner container, so once it is disabled the search has to go on in
    // the container around it.
    const draw = (isModalOpen: boolean, isDisabled = false) => (
      <>
        <FocusLayer>
          <Control id="list" />
          <FocusParent holdFocus>
            <Control id="far" />
            <Control id="near" />
            <FocusParent>
              <Control id="opener" disabled={isDisabled} />
            </FocusParent>
          </FocusParent>
        </FocusLayer>
        {isModalOpen && (
          <FocusLayer priority={FocusLayerPriority.ModalLow}>
            <Control id="dialog" />
          </FocusLayer>
        )}
      </>
    );
    await show(draw(false));
    expect(walk('Down Down Down')).toBe('opener');
    await change(draw(true));
    // The opener is disabled while the dialog still covers it, so the place to return to is
    // already unusable when the dialog closes.
    await change(draw(true, true));
    await change(draw(false, true));
    // `near` stands directly above the opener and wins over `far` and `list`.
    expect(getFocusedID()).toBe('near');
  });

  it('of one screen stay in order when it comes back', () => {
    // `around` names the layer that encloses this one; the stack keeps the enclosed layer above
    // it.
    const makeLayer = (debugName: string, around?: FocusLayerDescriptor): FocusLayerDescriptor => ({
      debugName,
      priority: FocusLayerPriority.Screen,
      allowStaticLayerFocus: true,
      around,
    });
    const page = makeLayer('page');
    const consents = makeLayer('consents', page);
    const next = makeLayer('next');
    const tops: (string | undefined)[] = [];
    const stack = new LayerStack(top => tops.push(top?.debugName));
    for (const layer of [page, consents, next]) stack.insertLayer(layer);
    // A layer inserted behind leaves the top as it was, but the listener is told again, hence the
    // second `next`.
    stack.insertLayer(makeLayer('preloaded'), {isBehind: true});
    // Effects run from the inside out.
    stack.moveLayerToTop(consents);
    // Moving the page brings it above `next`, yet `consents` stays on top because the page is
    // around it. In the other order the page would cover its own content.
    stack.moveLayerToTop(page);
    expect(tops).toEqual(['page', 'consents', 'next', 'next', 'consents', 'consents']);
    stack.removeLayer(consents);
    // A removed layer isn't brought back by a late move, so the page remains on top.
    stack.moveLayerToTop(consents);
    expect(stack.topLayer).toBe(page);
  });
});
