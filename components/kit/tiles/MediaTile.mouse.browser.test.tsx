/*
 * Checks in a desktop browser how a tile reacts when it gains or loses the focus: it grows, lays
 * its texts over the poster and starts a preview. The focus is given by a prop and not by keys, so
 * each test renders the same page again with other props and compares the two states. Sizes come
 * from the browser's own layout.
 */
import '@/testing/platforms/web';
import {Text, View} from 'react-native';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {createMedia} from '@/components/catalogue/mediaSamples';
import {samples} from '@/components/catalogue/samples';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import {directionManager} from '@/i18n/direction';
import {mw} from '@/mw/mw';
import {MediaTile, type MediaTileProps} from './MediaTile';
import {TilePreviewContext} from './preview/TilePreviewContext';

const preview = {
  // Writes the state as a word, so that a test can read from the page whether playback has been
  // allowed.
  renderPreview: ({playbackEnabled}: {playbackEnabled: boolean}) => (
    <Text testID="preview">{playbackEnabled ? 'plays' : 'rests'}</Text>
  ),
};
const page = (props: Omit<MediaTileProps, 'media'>) => (
  <ParentalControlProvider>
    <TilePreviewContext value={preview}>
      <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={{width: 1000, padding: 100}}>
        <MediaTile {...props} media={media.film} enlargementDelay={20} />
      </View>
    </TilePreviewContext>
  </ParentalControlProvider>
);

let media: ReturnType<typeof createMedia>;
let view: Awaited<ReturnType<typeof mount>>;
beforeEach(() => {
  installCatalogue();
  media = createMedia(samples.ltr);
});
afterEach(async () => {
  directionManager.setRtl(false);
  await view.unmount();
});
const find = (selector: string) => {
  const element = view.host.querySelector(selector);
  // Throwing names the missing selector, and inside vi.waitFor it simply leads to another try.
  if (!element) throw new TypeError(`There is no ${selector}`);
  return element;
};

it.each([false, true])('the texts of an enlarged tile lie on its poster, right to left: %s', async isRtl => {
  directionManager.setRtl(isRtl);
  view = await mount(page({enlargementEnabled: true, staticallyFocused: false}));
  const middle = ({left, right}: DOMRect) => (left + right) / 2;
  // Measured before the focus arrives, as the base for the growth. A poster 300 wide would have to
  // reach 1.2 * 300 + 16 = 376.
  const resting = find('img').getBoundingClientRect();
  await view.render(page({enlargementEnabled: true, staticallyFocused: true}));
  // A fifth larger, and as wide as the frame that it then fills.
  await vi.waitFor(() =>
    expect(find('img').getBoundingClientRect().width).toBeCloseTo(1.2 * resting.width + 16),
  );
  const poster = find('img').getBoundingClientRect();
  const title = find('[data-testid=title]').getBoundingClientRect();
  // Growth must spread to both sides. The middle may move by less than 8, which is half of the 16
  // added for the frame.
  expect(Math.abs(middle(poster) - middle(resting))).toBeLessThan(8);
  expect([title.left > poster.left, title.right < poster.right, title.bottom < poster.bottom]).toEqual([
    true,
    true,
    true,
  ]);
});

it('plays a preview while the focus rests on the tile', async () => {
  // Playback in tiles is enabled in the shared configuration before the tile is mounted.
  Object.assign(mw.configuration, {isTilePlaybackEnabled: true});
  const props = {previewPlaybackSupported: true, previewPlaybackEnabled: true};
  view = await mount(page({...props, staticallyFocused: false}));
  expect(find('[data-testid=preview]').textContent).toBe('rests');
  await view.render(page({...props, staticallyFocused: true}));
  await vi.waitFor(() => expect(find('[data-testid=preview]').textContent).toBe('plays'));
  // Blocking stops the preview at once, although the focus is still on the tile.
  await view.render(page({...props, staticallyFocused: true, config: {isBlocked: true}}));
  expect(find('[data-testid=preview]').textContent).toBe('rests');
  await view.render(page({...props, staticallyFocused: false}));
  // The pause would reveal a preview that starts late, after the focus has gone.
  await settle(100);
  expect(find('[data-testid=preview]').textContent).toBe('rests');
});
