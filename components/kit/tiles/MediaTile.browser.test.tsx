/*
 * Mounts media tiles as on a set-top box and works them with the keys of a remote control. The
 * platform import stands first because modules are evaluated in order and the others may read the
 * platform while loading. A test builds its media, mounts the tile inside navigation, parental
 * control, portals and focus layers, moves the focus onto it and then checks what a press, the
 * clock or a failed picture leads to. Navigation and parental control are replaced by small
 * objects whose calls can be counted.
 */
import '@/testing/platforms/stbbrowser';
import {NavigationContext, type NavigationProp, type ParamListBase} from '@react-navigation/native';
import {createRef, type ReactNode} from 'react';
import {View} from 'react-native';
import {afterEach, beforeEach, describe, expect, it, onTestFinished, vi} from 'vitest';
import {installCatalogue} from '@/components/catalogue/installCatalogue';
import {channels, createMedia} from '@/components/catalogue/mediaSamples';
import {samples} from '@/components/catalogue/samples';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {getFocusedID, mount, press, settle} from '@/components/kit/focus/testing/remoteControl';
import {ParentalControlContext} from '@/components/kit/parentalControl/parentalControlContext';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {PortalHost, PortalManager} from '@/components/kit/portals';
import {LiveEventNotification, MediaType, Picture, PictureType, UIEvent} from '@/foundation/domain';
import {outages} from '@/foundation/http/outages';
import {setBoProxy, type BOProxy} from '@/mw/bo-proxy/boProxy';
import {EventObject} from '@/mw/model/media/EventObject';
import {ContentLocation} from '@/mw/playback/ContentLocation';
import {fake} from '@/testing/fake';
import type {MediaTileHandle} from './behaviour/useMediaTileHelpers';
import {ChannelIcon} from './channels/ChannelIcon';
import {ChannelIconSizeType, ChannelIconType} from './channels/channelIconSizes';
import {MediaTile} from './MediaTile';
import {MediaPicture} from './posters/MediaPicture';

const navigate = vi.fn();
const navigation = fake<NavigationProp<ParamListBase>>({
  navigate,
  isFocused: () => true,
  // A listener is answered with a function that removes it, because effects call that function on
  // unmount.
  addListener: () => () => {},
  getParent: () => undefined,
} as object);
const isMediaBlocked = vi.fn();
const control = {
  isMediaBlocked,
  shouldBeCheckedForPC: () => true,
  unlockMedia: async () => true,
  resetUnlockedMedia: () => {},
  unlockedMedia: [],
};

/**
 * The portal host stands beside the focus layer, inside the same managers, so that popups opened
 * by a tile have a place to be drawn and can take the focus.
 */
const onScreen = (content: ReactNode) => (
  <NavigationContext value={navigation}>
    <ParentalControlContext value={control}>
      <PortalManager>
        <FocusLayerManager>
          <FocusLayer>
            <View style={{width: 1920, height: 1000}}>{content}</View>
          </FocusLayer>
          <PortalHost />
        </FocusLayerManager>
      </PortalManager>
    </ParentalControlContext>
  </NavigationContext>
);

let media: ReturnType<typeof createMedia>;
let view: Awaited<ReturnType<typeof mount>>;
/**
 * The arrow key moves the focus onto the tile. Without it a following Enter would not reach the
 * tile.
 */
const show = async (content: ReactNode) => {
  view = await mount(onScreen(content));
  press('ArrowDown');
  await settle();
};
/**
 * Searches the whole document and not just the mounted view, so it does not matter where an
 * element is drawn.
 */
const find = (testID: string) => document.querySelector(`[data-testid="${testID}"]`);

beforeEach(() => {
  installCatalogue();
  media = createMedia(samples.ltr);
  // Clearing forgets the calls but keeps return values that were set. The answer of parental
  // control is therefore set to false again, as one test below leaves it at true.
  vi.clearAllMocks();
  isMediaBlocked.mockReturnValue(false);
});
afterEach(async () => {
  // Real timers return before the unmount, so that its waiting does not hang on a clock that
  // nobody moves.
  vi.useRealTimers();
  await view.unmount();
});

describe('a press', () => {
  it('opens the details', async () => {
    await show(<MediaTile media={media.film} contentLocation={ContentLocation.Watchlist} />);
    expect(getFocusedID()).toBe('tile_the_last_orchard');
    press('Enter');
    // The place from which the tile was opened travels along, so the details know that they were
    // reached from the watchlist.
    expect(navigate).toHaveBeenCalledExactlyOnceWith('mediaDetail', {
      mediaId: media.film.id,
      mediaType: MediaType.Title,
      contentLocation: ContentLocation.Watchlist,
      selectedSeasonId: undefined,
      onBackPress: undefined,
    });
  });

  it('is left to the caller, who may open the item after all', async () => {
    const onPress = vi.fn();
    await show(<MediaTile media={media.film} onPress={onPress} />);
    press('Enter');
    expect([onPress.mock.lastCall?.[0], navigate.mock.calls.length]).toEqual([media.film, 0]);
    // The second argument is the tile's own way to open the item. Nothing has been opened until
    // the caller runs it.
    onPress.mock.lastCall?.[1]();
    expect(navigate).toHaveBeenCalledOnce();
  });

  it('selects while things are being selected, and tells of a search result all the same', async () => {
    const handleUIEvent = vi.fn();
    // The proxy holds nothing but the reporting method that this test counts.
    setBoProxy(fake<BOProxy>({reportingManager: {handleUIEvent}}));
    const [onPress, onCheckboxToggle] = [vi.fn(), vi.fn()];
    await show(
      <MediaTile
        checkboxVisible
        checkboxChecked
        media={media.film}
        contentLocation={ContentLocation.Search}
        {...{onPress, onCheckboxToggle}}
      />,
    );
    press('Enter');
    // The box was checked, so the press asks for the opposite value. The tile does not change the
    // box itself.
    expect(onCheckboxToggle).toHaveBeenCalledExactlyOnceWith(false);
    expect(handleUIEvent).toHaveBeenCalledExactlyOnceWith(UIEvent.SearchResultPressed, media.film);
    expect(onPress).not.toHaveBeenCalled();
  });

  it('by a row reaches the tile only while the row focuses it', async () => {
    const handle = createRef<MediaTileHandle>();
    const tile = (staticallyFocused: boolean) => (
      <MediaTile ref={handle} media={media.film} staticallyFocused={staticallyFocused} />
    );
    await show(tile(false));
    // A row hands its press to the tile through the handle. While the row does not focus the tile,
    // the call has no effect.
    handle.current?.onPress?.();
    expect(navigate).not.toHaveBeenCalled();
    await view.update(onScreen(tile(true)));
    // The handle is read again after the update, as the tile may have put a new one into the ref.
    handle.current?.onPress?.();
    expect(navigate).toHaveBeenCalledOnce();
  });

  it('on a programme lets the viewer choose a showing, from the running or next one on', async () => {
    const {events} = media.programme;
    // Taken before the past showing is put in front, so this is the one after the running showing.
    const [, next] = events;
    // This showing ended one millisecond after the epoch and must not be offered. If it were, one
    // step to the right would stop at the running showing and not at the next.
    events.unshift(new EventObject('past', 'Past', undefined, new Date(0), new Date(1)));
    // The array belongs to the media, so the added showing is taken out again even when the test
    // fails.
    onTestFinished(() => void events.shift());
    await show(<MediaTile media={media.programme} />);
    press('Enter');
    await waitFor(() => expect(document.body.textContent).toContain('Select event'));
    // The popup may be drawn before it has the focus. Keys pressed earlier would still go to the
    // tile.
    await waitFor(() =>
      expect(document.activeElement?.querySelector('[data-testid=channel_icon]')).toBeTruthy(),
    );
    await settle(150);
    press('ArrowRight');
    await settle(150);
    press('Enter');
    await waitFor(() => expect(navigate).toHaveBeenCalledOnce());
    expect(navigate.mock.lastCall?.[1]).toMatchObject({
      mediaId: next?.id,
      mediaType: MediaType.Event,
    });
    await waitFor(() => expect(document.body.textContent).not.toContain('Select event'));
  });
});

it('shows no picture of what parental control blocks', async () => {
  const countPictures = () => view.host.querySelectorAll('img').length;
  await show(<MediaTile media={media.film} />);
  expect([countPictures(), find('icon_icon_parental_control')]).toEqual([1, null]);
  // The first view has to go before the second is mounted: the lookup by test ID covers the whole
  // document, and afterEach unmounts only the latest view.
  await view.unmount();
  isMediaBlocked.mockReturnValue(true);
  await show(<MediaTile media={media.film} />);
  // Null does not match expect.anything(), so this demands that the lock icon is there.
  expect([countPictures(), find('icon_icon_parental_control')]).toEqual([0, expect.anything()]);
});

it('moves the progress on while an event is on the air', async () => {
  // Only the date and intervals are faked. Timeouts stay real, so that mounting and settling still
  // finish. The month counts from 0, so 6 is July.
  vi.useFakeTimers({toFake: ['Date', 'setInterval', 'clearInterval'], now: new Date(2026, 6, 10, 12)});
  // Made again under the fixed clock, since the media of beforeEach were created while the real
  // one was running.
  const {onNow} = createMedia(samples.ltr);
  view = await mount(onScreen(<MediaTile media={onNow} />));
  const getShare = () => {
    // The bar is the last child beside the title, and its first child is the part already past.
    // Their widths give the share in percent.
    const bar = find('title')?.parentElement?.lastElementChild;
    const [past, all] = [bar?.firstElementChild, bar].map(part => part?.getBoundingClientRect().width ?? 0);
    return Math.round((100 * (past ?? 0)) / (all ?? 1));
  };
  expect(getShare()).toBe(42);
  const pass = async (minutes: number) => {
    // Setting the time fires no timers, so the interval is then run forward by 30 seconds. That
    // moves the faked date as well: pass(15) adds 15.5 minutes. An event of one hour that began 25
    // minutes ago would go from 42 percent to 40.5 / 60, rounded to 68.
    vi.setSystemTime(Date.now() + minutes * 60_000);
    vi.advanceTimersByTime(30_000);
    await settle(50);
  };
  await pass(15);
  expect(getShare()).toBe(68);
  // After its end the event keeps what it had, and nobody asks any more.
  await pass(30);
  // Only faked timers are counted, so zero means that the interval has been cleared.
  expect([getShare(), vi.getTimerCount()]).toEqual([68, 0]);
});

it('a live event that is over asks once to be left out', async () => {
  // Here the date alone is faked; the tile learns of the change through the notifier and not
  // through an interval.
  vi.useFakeTimers({toFake: ['Date'], now: new Date(2026, 6, 10, 12)});
  const {concert} = createMedia(samples.ltr);
  const onVisibilityChangeRequest = vi.fn();
  const tile = <MediaTile media={concert} {...{onVisibilityChangeRequest}} />;
  await show(tile);
  expect(onVisibilityChangeRequest).not.toHaveBeenCalled();
  vi.setSystemTime(new Date(2026, 6, 11, 12));
  // Moving the clock tells the tile nothing. It looks at the time again when the live status is
  // announced.
  concert.liveStatusNotifier.notify(LiveEventNotification.LiveStatusUpdate as never);
  await settle();
  // Another prop forces a new render, which must not repeat the request to be left out.
  await view.render(onScreen(<MediaTile media={concert} {...{onVisibilityChangeRequest}} vertical />));
  expect(find('tile_empty')).not.toBeNull();
  expect(onVisibilityChangeRequest).toHaveBeenCalledExactlyOnceWith(false);
});

it('a picture that cannot be loaded gives way to a placeholder, and is asked for again after an outage', async () => {
  const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="320" height="180"/>';
  // The drawing is carried in the address itself, so no network is needed, and its own size of 320
  // by 180 is what onLoad must report.
  const good = {uri: `data:image/svg+xml,${encodeURIComponent(drawing)}`};
  const [onError, onLoad] = [vi.fn(), vi.fn()];
  const bad = {uri: 'data:image/png,broken'};
  const picture = (source: {uri: string}) => (
    <MediaPicture source={source} mediaType={MediaType.Event} {...{onError, onLoad}} />
  );
  view = await mount(picture(bad));
  await waitFor(() => expect(find('icon_icon_noposter_livetv')).not.toBeNull());
  // Rendering the same source again must not start another attempt: the error count stays at 1 and
  // no image element returns.
  await view.render(picture(bad));
  expect([onError.mock.calls.length, view.host.querySelector('img')]).toEqual([1, null]);
  outages.notify('over');
  // The end of an outage starts a second attempt. The source is still broken, so a second error
  // proves that it was made.
  await waitFor(() => expect(onError).toHaveBeenCalledTimes(2));
  // A new source replaces the placeholder without waiting for an outage.
  await view.render(picture(good));
  await waitFor(() => expect(onLoad).toHaveBeenCalledExactlyOnceWith({width: 320, height: 180}));
});

it('a match shows its teams unless the caller has another poster', async () => {
  const {teams} = samples.ltr;
  // The prop is given but undefined, which must count as having no poster of the caller's.
  await show(<MediaTile media={media.match} renderMediaPoster={undefined} />);
  for (const team of teams) expect(document.body.textContent).toContain(team);
  await view.unmount();
  await show(<MediaTile media={media.match} renderMediaPoster={() => <View testID="own_poster" />} />);
  expect(find('own_poster')).not.toBeNull();
  // The teams belong to the default poster, so none of their names may remain beside the caller's
  // own.
  for (const team of teams) expect(document.body.textContent).not.toContain(team);
});

it('names a channel whose logo does not come', async () => {
  const [channel] = channels;
  const logo = channel?.pictures[0];
  if (!channel || !logo) throw new TypeError('No channel with a logo');
  // The channels are shared by the whole module, so the true logo is put back when the test
  // finishes, whether or not it passes.
  channel.pictures = [new Picture(PictureType.Logo, 'data:image/png,broken')];
  onTestFinished(() => void (channel.pictures = [logo]));
  await show(
    <ChannelIcon channelId={channel.id} type={ChannelIconType.Primary} size={ChannelIconSizeType.L} />,
  );
  // The name appears only after the picture has failed to load, hence the wait.
  await waitFor(() => expect(find('channel_icon')?.textContent).toBe(channel.name));
});
