/*
 * Checks the phone layout of the media grid in a browser: what the rows open, that they show up on
 * a phone held sideways, and that a locked item asks before it plays. Navigation is a mock shared
 * by the tests, so its calls are cleared before each one, and the tests judge taps by what it
 * received.
 */
import '@/testing/platforms/phonebrowser';
import {View} from 'react-native';
import {SafeAreaInsetsContext} from 'react-native-safe-area-context';
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {page, userEvent} from 'vitest/browser';
import {createMedia, channels} from '@/components/catalogue/mediaSamples';
import {samples} from '@/components/catalogue/samples';
import {mount} from '@/components/kit/focus/testing/remoteControl';
import {ParentalControlContext} from '@/components/kit/parentalControl/parentalControlContext';
import {ErrorType} from '@/foundation/core/errors';
import {MediaGrid, MobileMediaTile, MoreActionsContext} from '..';
import {installFilms, navigate, onScreen} from '../testing/films';

let view: Awaited<ReturnType<typeof mount>>;
beforeEach(async () => {
  vi.clearAllMocks();
  await page.viewport(390, 844);
  installFilms();
});
afterEach(() => view.unmount());

/**
 * Takes the first match, as rows share ids such as `button_more_actions`.
 */
const tap = (id: string) => userEvent.click(page.getByTestId(id).first());

it('lists everything in rows, with more to do', async () => {
  const renderMoreActions = vi.fn(() => null);
  const media = createMedia(samples.ltr);
  // The film leads the list because the first button for more must be its own. `slice` adds no
  // undefined entry if there are no channels.
  const list = [media.film, media.onNow, ...channels.slice(0, 1), media.match, media.series];
  view = await mount(
    onScreen(
      <MoreActionsContext value={renderMoreActions}>
        <MediaGrid dataSource={list} style={{flex: 1}} />
      </MoreActionsContext>,
    ),
  );
  await tap('tile_the_last_orchard');
  expect(navigate.mock.lastCall).toEqual(['mediaDetail', expect.objectContaining({mediaId: media.film.id})]);
  await tap('button_more_actions');
  expect(renderMoreActions).toHaveBeenLastCalledWith(expect.objectContaining({media: media.film}));
  await tap('tile_1');
  // Two calls in all, for the film and for the channel: the button for more, tapped in between,
  // must not navigate.
  expect(navigate.mock.calls).toEqual([
    [expect.anything(), expect.anything()],
    [
      'zapper',
      {screen: 'zapper', params: expect.objectContaining({viewMode: 1, channelId: channels[0]?.id})},
    ],
  ]);
});

// The insets of 47 on both sides are given twice, as context and as real padding, which leaves 844
// - 2 * 47 = 750 for the grid.
it('lists them also beside the notch of a phone that is held sideways', async () => {
  await page.viewport(844, 390);
  view = await mount(
    onScreen(
      <SafeAreaInsetsContext value={{top: 0, left: 47, right: 47, bottom: 21}}>
        <View style={{flex: 1, paddingHorizontal: 47}}>
          <MediaGrid dataSource={[createMedia(samples.ltr).film]} style={{flex: 1}} />
        </View>
      </SafeAreaInsetsContext>,
    ),
  );
  await expect.element(page.getByTestId('tile_the_last_orchard').first()).toBeVisible();
});

it('plays a locked item only with a PIN', async () => {
  const onStartPlayback = vi.fn();
  const unlockMedia = vi.fn(async () => true);
  const {film} = createMedia(samples.ltr);
  // Lets the sample count as playable, since the row shows its play mark just for playable
  // content.
  film.isPlayAllowed = () => true;
  const control = {
    isMediaBlocked: () => true,
    shouldBeCheckedForPC: () => true,
    unlockMedia,
    resetUnlockedMedia: () => {},
    unlockedMedia: [],
  };
  view = await mount(
    onScreen(
      <ParentalControlContext value={control}>
        <MobileMediaTile media={film} onStartPlayback={onStartPlayback} />
      </ParentalControlContext>,
    ),
  );
  vi.spyOn(console, 'error').mockReturnValue();
  // Applies to the first call alone; the second falls back to the mock's own answer, true.
  unlockMedia.mockRejectedValueOnce(ErrorType.IncorrectPin);
  await tap('button_icon_play_trailer');
  // After the wrong PIN the film was asked for once and nothing has started.
  expect([unlockMedia.mock.calls, onStartPlayback.mock.calls]).toEqual([[[film]], []]);
  await tap('button_icon_play_trailer');
  await vi.waitFor(() => expect(onStartPlayback).toHaveBeenCalledExactlyOnceWith(film));
  // The play mark lies inside the row, so this also proves that a tap on it does not open the
  // details.
  expect(navigate).not.toHaveBeenCalled();
});
