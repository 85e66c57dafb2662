/*
 * Mounts 500 components that share one `StylesUpdater` and checks in a real browser that a new
 * styling document recolours all of them together, and that a repeated one draws nothing. The path
 * runs from `StylesUpdater.update` through `useStyles` to the computed style of the elements.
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

it('repaints every element in one go when a new look is applied', async () => {
  installMw({cms: {stylingApplied: async () => {}}});
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  root.render(Array.from({length: 500}, (_, index) => <Box key={index} />));
  await vi.waitFor(() => expect(rendered).toHaveBeenCalledTimes(500));
  await frame();
  const boxes = [...host.querySelectorAll<HTMLElement>('[data-testid=box]')];
  const colors = () => new Set(boxes.map(box => getComputedStyle(box).backgroundColor));
  // `rgb(0, 46, 86)` is the built-in `menu.base`, `#002E56`. A set with one entry means that no
  // box differs.
  expect([boxes.length, colors()]).toEqual([500, new Set(['rgb(0, 46, 86)'])]);

  for (const revision of [10, 11]) {
    StylesUpdater.update({version: '5', revision, styling: {menu: {base: `rgb(0, 0, ${revision})`}}});
    // Waits for a microtask only, not for a frame: the new colour must be there before the browser
    // can paint a mixture.
    await Promise.resolve();
    expect(colors()).toEqual(new Set([`rgb(0, 0, ${revision})`]));
  }
  // 500 first renders and 500 for each of the two revisions make 1500.
  expect(rendered).toHaveBeenCalledTimes(500 + 2 * 500);

  rendered.mockClear();
  StylesUpdater.update({version: '5', revision: 11, styling: {menu: {base: 'rgb(0, 0, 11)'}}});
  await frame();
  expect(rendered).not.toHaveBeenCalled();
  root.unmount();
  host.remove();
});
