/*
 * Taps media tiles on a phone-sized page and checks where their parts lie and what a tap opens.
 * The functions that open details are replaced by mocks, so a tap ends in a recorded call and no
 * screen changes. Positions are compared through the boxes that the browser reports, in both
 * layout directions where that matters.
 */
import '@/testing/platforms/phonebrowser';
import {View} from 'react-native';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {page} from 'vitest/browser';
import {channels, createMedia} from '@/components/catalogue/mediaSamples';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {samples} from '@/components/catalogue/samples';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {mount, settle} from '@/components/kit/focus/testing/remoteControl';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {PortalHost, PortalManager} from '@/components/kit/portals';
import {directionManager} from '@/i18n/direction';
import {MediaTile, type MediaTileProps} from './MediaTile';
import {MediaTileType} from './MediaTileType';

/**
 * Hoisted together with the mock below, whose factory returns this object before the rest of the
 * module has run.
 */
const open = vi.hoisted(() => ({openMediaDetails: vi.fn(), openChannelDetails: vi.fn()}));
vi.mock(import('@/components/kit/navigation/openDetails'), () => open);

let view: Awaited<ReturnType<typeof mount>>;
/**
 * No navigation is provided around the tile, which is why the opening functions receive undefined
 * as their first argument in the tests below.
 */
const show = async (props: MediaTileProps) => {
  view = await mount(
    <PortalManager>
      <ParentalControlProvider>
        <FocusLayerManager>
          <FocusLayer>
            <View {...{dir: directionManager.isRtl ? 'rtl' : 'ltr'}} style={{height: 800}}>
              <MediaTile {...props} />
            </View>
          </FocusLayer>
          <PortalHost />
        </FocusLayerManager>
      </ParentalControlProvider>
    </PortalManager>,
  );
};
/**
 * Looks through the whole document, because the list of showings is drawn through a portal.
 */
const find = (testID: string) => document.querySelector<HTMLElement>(`[data-testid="${testID}"]`);
/**
 * A missing element gives a box of zeros, so the comparisons need no check for null.
 */
const boxOf = (element: Element | null | undefined) => element?.getBoundingClientRect() ?? new DOMRect();

let media: ReturnType<typeof createMedia>;
beforeEach(async () => {
  // The page takes the size of a phone before anything is mounted, so the first layout already
  // uses it.
  await page.viewport(390, 844);
  installCatalogue();
  media = createMedia(samples.ltr);
  vi.clearAllMocks();
});
afterEach(async () => {
  directionManager.setRtl(false);
  await view.unmount();
});

it.each([
  {name: 'on the poster', tileType: MediaTileType.Default, isOver: true},
  {name: 'under the title', tileType: MediaTileType.Search, isOver: false},
])('says $name that something is on now', async ({tileType, isOver}) => {
  await show({media: media.onNow, tileType});
  // The tag lies over the poster when its lower edge is above the upper edge of the title; in a
  // search tile it comes further down.
  expect(boxOf(find('tag_now')).bottom < boxOf(find('title')).top).toBe(isOver);
});

it.each([false, true])('progress grows from the left edge of the poster, right to left: %s', async isRtl => {
  directionManager.setRtl(isRtl);
  await show({media: media.film});
  const tile = boxOf(find('tile_the_last_orchard'));
  // The bar has no test ID. It is recognised by its inline width, which is given in percent.
  const bar = [...view.host.querySelectorAll('div')].find(({style}) => style.width.endsWith('%'));
  const {left, width} = boxOf(bar);
  // The bar starts exactly at the left edge and covers 45 percent of the tile, and both hold in a
  // right-to-left layout too.
  expect([left - tile.left, Math.round((100 * width) / tile.width)]).toEqual([0, 45]);
});

it('a channel is an item like all others', async () => {
  // The film only satisfies the type. With it the tile looked up next would not exist and the
  // expectation would fail.
  await show({media: channels[0] ?? media.film});
  find('tile_channel_1')?.click();
  expect(open.openChannelDetails).toHaveBeenCalledExactlyOnceWith(undefined, 'channel-0', undefined);
});

it('a programme lets the viewer choose a showing from a list', async () => {
  await show({media: media.programme});
  find('tile_northern_coast')?.click();
  // Each showing in the list has one channel icon, so three icons mean that its three rows are
  // there.
  await waitFor(() => expect(document.querySelectorAll('[data-testid=channel_icon]').length).toBe(3));
  await settle(300);
  const [, second] = media.programme.events;
  const rows = [...document.querySelectorAll<HTMLElement>('[data-testid^="button_"]')];
  // The row is chosen by its text, and the one that says "Tomorrow" has to open the second
  // showing.
  rows.find(row => row.textContent?.includes('Tomorrow'))?.click();
  expect(open.openMediaDetails).toHaveBeenCalledExactlyOnceWith(undefined, second?.id, 'Event', undefined);
  // The tile has no channel icon of its own, so the list has closed once none is found.
  await waitFor(() => expect(find('channel_icon')).toBeNull());
});
