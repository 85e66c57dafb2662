/*
 * Walks at random over a page of layers, rows and controls, and checks along the way that the
 * focus is on a visible control of the top layer. The page is plain data: each step presses an
 * arrow, and now and then a copy of the data is changed, drawn and checked again. Opening and
 * closing layers and late data are also held to the exact element that must have the focus. All
 * choices come from one dice object, so an added or removed draw changes the rest of the walk.
 */
import '@/testing/platforms/stbbrowser';
import {StyleSheet, View} from 'react-native';
import {expect, it} from 'vitest';
import {dice} from '@/operator/catalogue/dice';
import {FocusLayer, FocusLayerManager, FocusLayerPriority, FocusParent, Interactive} from '.';
import {getFocusedID, mount, press, settle} from './testing/remoteControl';

const presses = 2500;

type Control = {id: number; disabled: boolean; hidden: boolean};
type Row = {id: number; active: boolean; shift: number; remembers: boolean; controls: Control[]};
type Layer = {id: number; rows: Row[]};

/**
 * For the layers above the first, lowest first. Three are enough, since the walk opens a new layer
 * only while fewer than four are there.
 */
const priorities = [
  FocusLayerPriority.ModalLow,
  FocusLayerPriority.ModalRegular,
  FocusLayerPriority.ModalHigh,
];

const styles = StyleSheet.create({
  layer: {position: 'absolute', top: 0, left: 0, width: 1200, height: 700},
  row: {flexDirection: 'row'},
  control: {width: 60, height: 30, margin: 3},
  hidden: {display: 'none'},
});

const Rows = ({rows}: {rows: readonly Row[]}) =>
  rows.map(({id, active, shift, remembers, controls}) => (
    <FocusParent key={id} active={active} rememberLastFocused={remembers}>
      <View style={[styles.row, {transform: [{translateX: shift}]}]}>
        {controls.map(control => (
          <Interactive
            key={control.id}
            testID={`${control.id}`}
            disabled={control.disabled}
            style={[styles.control, control.hidden && styles.hidden]}
          />
        ))}
      </View>
    </FocusParent>
  ));

/**
 * The timer starts inside the frame callback, so the promise resolves after the browser has had
 * the chance to lay out and draw that frame.
 */
const nextFrame = (): Promise<void> =>
  new Promise(resolve => void requestAnimationFrame(() => setTimeout(resolve, 8)));

const Page = ({layers}: {layers: readonly Layer[]}) => (
  <FocusLayerManager>
    {layers.map(({id, rows}, index) => (
      <FocusLayer
        key={id}
        priority={index === 0 ? FocusLayerPriority.Screen : priorities[index - 1]}
        style={styles.layer}
        testID={`layer ${id}`}
      >
        <Rows rows={rows} />
      </FocusLayer>
    ))}
  </FocusLayerManager>
);

/**
 * Test IDs are strings and the data holds numbers, hence the conversion. An undefined ID matches
 * nothing.
 */
const findControl = (layers: readonly Layer[], id: string | undefined) => {
  for (const layer of layers)
    for (const row of layer.rows)
      for (const control of row.controls) if (String(control.id) === id) return {layer, row, control};
  return undefined;
};

it('always has the focus on an element that can be seen, whatever happens to the page', async () => {
  const {whole} = dice(2026);
  // The upper bound is left out: random(4) gives 0 to 3, which fits an array of four.
  const random = (below: number) => whole(0, below - 1);
  const keys = ['ArrowLeft', 'ArrowRight', 'ArrowUp', 'ArrowDown'];
  // Layers, rows and controls draw from one counter, so a new element can never be taken for a
  // removed one, neither by its React key nor by its test ID.
  let nextID = 1;
  const makeControl = (): Control => ({id: nextID++, disabled: false, hidden: false});
  const makeRow = (): Row => ({
    id: nextID++,
    active: true,
    shift: random(200),
    remembers: random(2) === 0,
    controls: Array.from({length: 1 + random(8)}, makeControl),
  });
  const makeLayer = (): Layer => ({id: nextID++, rows: Array.from({length: 2 + random(4)}, makeRow)});

  let layers = [makeLayer()];
  const view = await mount(<Page layers={layers} />);
  // For each layer that got covered, the control that had the focus at that moment.
  const leftAt = new Map<number, string | undefined>();
  const moves = {right: 0, changes: 0, closed: 0, late: 0};

  // Each change edits the copied top layer in place; drawing is left to apply.
  const changes: Record<string, (top: Layer, focusedID: string | undefined) => void> = {
    remove: top => {
      const row = top.rows[random(top.rows.length)];
      row?.controls.splice(random(row.controls.length), 1);
    },
    'remove the focused': (top, id) => {
      const found = findControl([top], id);
      if (found) found.row.controls = found.row.controls.filter(control => control !== found.control);
    },
    'hide the focused': (top, id) => {
      const found = findControl([top], id);
      if (found) found.control.hidden = true;
    },
    'disable and enable': top => {
      for (const row of top.rows) for (const control of row.controls) control.disabled = random(5) === 0;
    },
    'show again': top => {
      for (const row of top.rows) for (const control of row.controls) control.hidden = false;
    },
    'close and open rows': top => {
      for (const row of top.rows) row.active = random(4) > 0;
    },
    'remove a row': top => void top.rows.splice(random(top.rows.length), 1),
    move: top => {
      for (const row of top.rows) row.shift = random(200);
    },
  };

  const hasAble = ({rows}: Layer) =>
    rows.some(({active, controls}) => active && controls.some(({disabled, hidden}) => !disabled && !hidden));

  const apply = async (next: Layer[]) => {
    // A page without anything to focus is no page to walk on.
    const top = next.at(-1);
    if (top && !hasAble(top)) top.rows.push(makeRow());
    // Keeps a copy of what is drawn, because check compares the focus with this data.
    layers = structuredClone(next);
    await view.update(<Page layers={layers} />);
  };

  const check = (what: string) => {
    // Looks through all layers, so a focus left in a covered layer gets its own message instead of
    // passing for a lost one.
    const found = findControl(layers, getFocusedID());
    expect(found, `nothing has the focus after: ${what}`).toBeDefined();
    expect(found?.layer.id, `a covered layer has the focus after: ${what}`).toBe(layers.at(-1)?.id);
    expect([found?.row.active, found?.control.hidden], `hidden after: ${what}`).toEqual([true, false]);
  };

  check('the start');
  for (let step = 0; step < presses; step++) {
    const before = getFocusedID();
    const key = keys[random(4)] ?? '';
    press(key);
    // Counts moves in any of the four directions. A press that moves nothing is allowed, as at an
    // edge.
    if (getFocusedID() !== before) moves.right += 1;
    check(key);
    // Goes on in one case out of twelve, so 2500 presses give about 208 changes.
    if (random(12) > 0) continue;

    moves.changes += 1;
    const focusedID = getFocusedID();
    const next = structuredClone(layers);
    const top = next.at(-1);
    if (!top) throw new Error('No layer');
    // Ranges from 0 to 11, and a case that cannot apply falls through. With four layers, 0 to 3
    // all close one; with a single layer, 2 and 3 bring late data.
    const kind = random(12);
    if (kind < 2 && next.length < 4) {
      leftAt.set(top.id, focusedID);
      await apply([...next, makeLayer()]);
      check('a layer that opens');
    } else if (kind < 4 && next.length > 1) {
      moves.closed += 1;
      next.pop();
      await apply(next);
      check('a layer that closes');
      // Changes touch the top layer only, so the uncovered layer is as it was left and must give
      // the focus back to the same control.
      expect(getFocusedID()).toBe(leftAt.get(next.at(-1)?.id ?? 0));
    } else if (kind < 7) {
      moves.late += 1;
      top.rows.splice(random(top.rows.length + 1), 0, makeRow());
      // Keeps the page from growing without end: above twelve rows, only the one with the focus
      // stays. The row is wrapped as a layer to suit findControl.
      if (top.rows.length > 12)
        top.rows = top.rows.filter(row => findControl([{id: 0, rows: [row]}], focusedID));
      top.rows[0]?.controls.unshift(makeControl());
      await apply(next);
      check('late data');
      expect(getFocusedID(), 'late data moved the focus').toBe(focusedID);
    } else {
      const names = Object.keys(changes);
      const name = names[random(names.length)] ?? '';
      changes[name]?.(top, focusedID);
      await apply(next);
      // The browser itself notices while it draws the next frame.
      if (name === 'hide the focused') await nextFrame();
      check(name);
    }
  }
  // The walk was one.
  expect(moves.right).toBeGreaterThan(presses * 0.3);
  // At least 13 of each, as 2500 / 200 is 12.5; without this the strict checks might hardly have
  // run.
  expect(Math.min(moves.closed, moves.late)).toBeGreaterThan(presses / 200);
  await view.unmount();
  await settle();
}, 120_000);
