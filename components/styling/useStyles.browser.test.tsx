/*
 * Measures how fast 500 mounted elements take on a new look, and counts how often they are drawn
 * for it. The components read their styles through useStyles from one updater, and the static
 * StylesUpdater.update call reaches them all without a new render of the root. The last part
 * applies the same look again and expects no drawing at all.
 */
import {Text, View} from 'react-native';
import {createRoot} from 'react-dom/client';
import {expect, it, vi} from 'vitest';
import {installMw} from '@/testing/installMw';
import {createStyles, StylesUpdater, useStyles} from '.';

const frame = () => new Promise(resolve => requestAnimationFrame(resolve));

const updater = new StylesUpdater(({mainMenu, defaultColors}) =>
  createStyles({
    box: {backgroundColor: mainMenu.button.selectionIndicator, padding: 2},
    label: {color: defaultColors.text},
  }),
);

/**
 * Called at every draw of every box, so its call count is the total number of draws.
 */
const rendered = vi.fn();
function Box() {
  rendered();
  const styles = useStyles(updater);
  return (
    <View style={styles.box} testID="box">
      <Text style={styles.label}>Title</Text>
    </View>
  );
}

it('repaints 500 elements in one go when a new look is applied', async () => {
  installMw({cms: {stylingApplied: async () => {}}});
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  root.render(Array.from({length: 500}, (_, index) => <Box key={index} />));
  // The root draws in its own time, so the test waits until every box has been drawn once.
  await vi.waitFor(() => expect(rendered).toHaveBeenCalledTimes(500));
  await frame();
  const boxes = [...host.querySelectorAll<HTMLElement>('[data-testid=box]')];
  const colors = () => new Set(boxes.map(box => getComputedStyle(box).backgroundColor));
  expect([boxes.length, colors()]).toEqual([500, new Set(['rgb(0, 46, 86)'])]);

  // The fastest of the five rounds is the one judged, so a single slow round does not fail the
  // test.
  const durations: number[] = [];
  // Each round raises the revision and uses it as the blue part of the colour as well, so the
  // computed colour proves which look is on the page.
  for (let revision = 10; revision < 15; revision += 1) {
    await frame();
    const start = performance.now();
    StylesUpdater.update({version: '5', revision, styling: {menu: {base: `rgb(0, 0, ${revision})`}}});
    // This is the only wait the update gets: the new colours must be on the page one microtask
    // later, without a frame in between.
    await Promise.resolve();
    // Reading a size makes the browser lay everything out.
    expect(host.offsetHeight).toBeGreaterThan(0);
    durations.push(performance.now() - start);
    expect(colors()).toEqual(new Set([`rgb(0, 0, ${revision})`]));
  }
  console.log('A new look on 500 elements, in ms:', durations.map(Math.round).join(', '));
  // The production build on a quiet machine stays below 50; this one shares it with other tests.
  expect(Math.min(...durations)).toBeLessThan(500);
  // One draw per box at first and one per look: 500 + 500 * 5 = 3000. More would mean that some
  // box is drawn twice for one look.
  expect(rendered).toHaveBeenCalledTimes(500 + 500 * durations.length);

  rendered.mockClear();
  // The revision and the colour are those of the last round, so nothing has changed and no box may
  // be drawn again.
  StylesUpdater.update({version: '5', revision: 14, styling: {menu: {base: 'rgb(0, 0, 14)'}}});
  await frame();
  expect(rendered).not.toHaveBeenCalled();
  root.unmount();
  host.remove();
});
