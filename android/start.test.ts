/*
 * Builds the Android bundle once, then starts it on simulated devices against a local operator and
 * uses it as a viewer would. switchOn makes a device, runs the shared script in it and returns
 * helpers that wait for a state before they act. One device is on at a time: switchOn and
 * afterEach turn the previous one off. The last two tests start no device and inspect the built
 * files instead.
 */
import {execFileSync} from 'node:child_process';
import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {setTimeout as pause} from 'node:timers/promises';
import {Script} from 'node:vm';
import {afterAll, afterEach, beforeAll, expect, it, vi} from 'vitest';
import {KeyState, NativeActions} from '@/foundation/nativeActions/NativeActions';
import {DownloadStatus} from '@/foundation/domain';
import {startOperator, type Operator} from '@/operator/startOperator';
import {AndroidDevice, phoneScreen} from './AndroidDevice';
import {StoredData} from './libraryModules';

/**
 * The project's folder, one level above this one; the build script runs there.
 */
const root = path.resolve(import.meta.dirname, '..');
const folder = mkdtempSync(path.join(tmpdir(), 'android-'));
const read = (file: string) => readFileSync(path.join(folder, file));
const patience = 180_000;
/** Android's televisions ignore a quicker change of row. */
const shortestTimeBetweenRows = 450;

let operator: Operator;
let script: Script;
let device: AndroidDevice | undefined;
/**
 * Numbers the operator's runs, so that no test that relies on the default address meets the data
 * of another.
 */
let runs = 0;

beforeAll(async () => {
  const env = {
    ...process.env,
    NODE_ENV: 'production',
    BRAND: 'demonstration',
    LOCAL_CONFIGURATION: JSON.stringify({
      UI: {HelpURL: 'https://help.built-in.example'},
      Download: {DownloadEnabled: true},
    }),
  };
  // Waits for the build and throws if it fails, so no test runs on a half-written bundle. The
  // environment carries the configuration that is to be built in.
  execFileSync('node', ['scripts/bundle-android.mjs', folder], {cwd: root, env});
  // Compiled once and run anew in the context of each device, which spares the tests a compilation
  // apiece.
  script = new Script(read('index.android.js').toString(), {filename: 'index.android.js'});
  operator = await startOperator({port: 0});
}, 600_000);
afterAll(async () => {
  await operator.close();
  rmSync(folder, {recursive: true});
});
// A second switchOff does no harm, so it doesn't matter that a device may already be off.
afterEach(() => device?.switchOff());

type Options = ConstructorParameters<typeof AndroidDevice>[0];

/**
 * Options given here replace the defaults, and a device gets empty storage unless the caller
 * passes some. The previous device goes off first, so that its timers and events don't run on
 * beside the new one.
 */
const switchOn = (options: Partial<Options>) => {
  device?.switchOff();
  const operatorUrl = operator.runUrl(`android-${runs++}`);
  const own = new AndroidDevice({
    isTelevision: false,
    hasPlayer: true,
    stored: new StoredData(),
    operatorUrl,
    ...options,
  });
  device = own;
  own.start(script);
  // Repeats the check every 100 ms until it passes. Exceptions and reports of an error boundary
  // are looked at first; since they never leave their lists, a crash makes the wait fail with its
  // text instead of a mere "not found".
  const until = (check: () => unknown, timeout = 30_000) =>
    vi.waitFor(
      async () => {
        expect([...own.exceptions, ...own.log.filter(line => line.includes('[ErrorBoundary]'))]).toEqual([]);
        await check();
      },
      {timeout, interval: 100},
    );
  // The ID is a piece of a regular expression and has to match a whole entry of the joined list:
  // "reel_0" doesn't accept "reel_01". Patterns use \S so as not to run on into the next ID.
  const see = (testID: string) =>
    until(() => expect(own.tree.testIDs.join(' ')).toMatch(new RegExp(`(^| )${testID}( |$)`)));
  // Waits first, since call throws at once when the ID isn't drawn. It reaches the handler
  // directly and needs no focus, on a television either.
  const press = async (testID: string) => {
    await see(testID);
    own.tree.call(new RegExp(`^${testID}$`), 'onPress', {preventDefault: () => {}, nativeEvent: {}});
  };
  // OK is the exception: its key-down is followed by a click on the focused view, as Android does
  // it, and no key-up is sent.
  const pressKey = (action: NativeActions) => {
    own.emit('nativeAction', {action, keyState: KeyState.KeyDown});
    if (action === NativeActions.Ok) own.tree.clickFocused();
    else own.emit('nativeAction', {action, keyState: KeyState.KeyUp});
  };
  const signIn = async () => {
    await see('input_username');
    own.tree.call('input_username', 'onChangeText', 'anna@kavrin.example');
    own.tree.call('input_password', 'onChangeText', 'sunflower');
    // The press must wait until the password has been drawn back into the field; before that, the
    // form may still hold its old state.
    await until(() => expect(own.tree.views.some(({props}) => props['text'] === 'sunflower')).toBe(true));
    await press('button_sign_in');
    await chooseProfile();
  };
  // A phone presses the profile. A television has to confirm it with OK, which works only once the
  // button has the focus.
  const chooseProfile = async () => {
    await see('button_anna\\S*');
    if (options.isTelevision)
      await until(() => {
        // Pressed again at each check, because an early OK may find nothing focused. It stops when
        // the button is gone, so that OK doesn't hit the next screen.
        if (own.tree.testIDs.includes('button_anna')) pressKey(NativeActions.Ok);
        expect(own.tree.testIDs).toContain('app_ready');
      });
    else await press('button_anna\\S*');
    await see('screen_home');
  };
  const open = async (item: string) => {
    // A phone keeps what has no tab in its last one.
    if (!own.tree.testIDs.includes(`button_${item}`)) await press('button_menu');
    await press(`button_${item}`);
  };
  /** Screens that were left stay mounted, and several items show the same kind. */
  const openScreen = async (item: string, testID: string) => {
    const tags = () => own.tree.views.filter(({props}) => props['testID'] === testID).map(({tag}) => tag);
    // Has to be read before opening. If Films left a "screen_vod" with tag 40, Kids counts as open
    // only when one with another tag appears.
    const known = tags();
    await open(item);
    await until(() =>
      expect(
        tags().filter(tag => !known.includes(tag)),
        item,
      ).not.toEqual([]),
    );
  };
  return {device: own, openScreen, until, see, press, pressKey, open, signIn, chooseProfile};
};

/**
 * Items of the menu and the screen that each opens. Films, kids and sport share one ID, which is
 * why openScreen compares tags.
 */
const screens = {
  films: 'screen_vod',
  kids: 'screen_vod',
  sport: 'screen_vod',
  search: 'screen_search',
  watchlist: 'screen_watchlist',
  settings: 'screen_settings',
  tv_guide: 'screen_epg',
};

it(
  "a phone signs in, opens a film's details and the screens of the menu, and plays a channel",
  async () => {
    const {signIn, press, see, open, openScreen, until, device: phone} = switchOn({});
    await signIn();
    await press('tile_colony_awake');
    await see('screen_media_details');
    await see('button_watch');
    await press('button_back');
    // The library is added for the phone only; the television's test goes through the list as it
    // stands.
    for (const [item, screen] of Object.entries({...screens, library: 'screen_library'})) {
      await openScreen(item, screen);
    }
    await open('reels');
    await see('reel_0');
    await press('button_back');
    await open('live_tv');
    // Looks at what the native player was given, so it proves a live address was handed over, not
    // just that a screen opened.
    await until(() => expect(JSON.stringify(phone.streams)).toContain('/streams/live/'));
  },
  patience,
);

it(
  "a phone keeps its header and its tabs clear of the system's bars",
  async () => {
    const {signIn, device: phone} = switchOn({});
    await signIn();
    const {top, bottom} = phoneScreen.insets;
    expect(phone.tree.propsOf('screen_home')).toMatchObject({paddingTop: top, paddingBottom: bottom});
    // With a bottom inset of 48, the bar has to be taller than 96: its own content and the covered
    // strip.
    expect(phone.tree.propsOf('menubar')?.['height']).toBeGreaterThan(bottom + 48);
  },
  patience,
);

it(
  'a phone plays a film that it has downloaded without network, from where it was left',
  async () => {
    const {signIn, press, see, open, until, device: phone} = switchOn({});
    const {downloads, streams} = phone;
    // Compares the starting positions of all streams so far, so a start too many fails as well as
    // a wrong position.
    const plays = (...places: (number | undefined)[]) =>
      until(() => expect(streams.map(({position}) => position)).toEqual(places), 10_000);
    const leavePlayer = async () => {
      await press('button_back');
      await until(() => expect(phone.tree.testIDs).not.toContain('screen_vod_player'));
    };
    await signIn();
    await press('tile_colony_awake');
    await press('button_download');
    await until(async () => expect(await downloads.getDownloads()).toHaveLength(1));
    const id = (await downloads.getDownloads())[0]?.id ?? '';
    // The fake finishes a download only when told to; the button for a downloaded film follows
    // from this event.
    downloads.change({id, progress: 100, status: DownloadStatus.Downloaded});
    await see('button_downloaded');

    // From here on requests fail, so the film can come only from the download.
    phone.setOnline(false);
    await press('button_watch');
    await plays(0);
    phone.playTo(600);
    // Going to the background and back makes the application start a second stream, which has to
    // take up the 600 seconds reached by the first.
    phone.setShown(false);
    phone.setShown(true);
    await plays(0, 600);
    phone.playTo(1200);
    await leavePlayer();
    await press('button_watch');
    // After a film was left midway, the application asks before it plays; the yes makes it go on
    // from 1200.
    await press('button_yes');
    await plays(0, 600, 1200);
    phone.playTo(1800);
    await leavePlayer();
    await press('button_back');

    await open('library');
    await press('tab_downloaded');
    await press('button_icon_play_trailer');
    await press('button_yes');
    await plays(0, 600, 1200, 1800);
    // A set of one: the four streams, those from the details and the one from the library, used
    // the downloaded copy.
    expect(new Set(streams.map(({url}) => url))).toEqual(new Set([`download://${id}`]));
    await leavePlayer();

    await press('button_icon_circled_trash');
    await press('button_select_all');
    await press('button_delete');
    // The dialog has a button with the same ID as the one that opened it. Waiting for the dialog
    // lets the second press find its button, which is drawn last.
    await see('modal');
    await press('button_delete');
    await until(() => expect(phone.tree.testIDs).not.toContain('wide_tile'));
    expect(await downloads.getDownloads()).toEqual([]);
  },
  patience,
);

it(
  "a television signs in, opens a film's details and the screens of the menu, and plays a channel",
  async () => {
    const {
      signIn,
      press,
      pressKey,
      see,
      openScreen,
      until,
      device: television,
    } = switchOn({isTelevision: true});
    // A string given to toMatch may be just a part of the ID. While nothing is focused the check
    // fails and is tried again.
    const focusIsOn = (testID: string) => until(() => expect(television.tree.focusedID).toMatch(testID));
    // Presses Back at each check until the focus is in the menu, and not once more, because a Back
    // in the menu can close the application.
    const backToMenu = () =>
      until(() => {
        if (!television.tree.holdsFocus('menubar')) pressKey(NativeActions.Back);
        expect(television.tree.holdsFocus('menubar')).toBe(true);
      });
    await signIn();
    await focusIsOn('promotional_banner_strip');
    await see('tile_colony_awake');
    pressKey(NativeActions.Down);
    await focusIsOn('vertical_stack');
    for (const key of [NativeActions.Down, NativeActions.Down, NativeActions.Ok]) {
      // Each key gets its own pause, the OK included, so that the row has settled before it is
      // opened.
      await pause(shortestTimeBetweenRows);
      pressKey(key);
    }
    await see('screen_new_media_details');
    await see('button_watch');
    for (const [item, screen] of Object.entries(screens)) {
      await backToMenu();
      await openScreen(item, screen);
    }
    await backToMenu();
    await press('button_live_tv');
    await until(() => expect(JSON.stringify(television.streams)).toContain('/streams/live/'));
  },
  patience,
);

it(
  'a television does not close by a Back while Home is loading, but by the next one',
  async () => {
    const {signIn, pressKey, until, device: television} = switchOn({isTelevision: true});
    const isLeft = () => television.log.some(line => line.includes('Back was not handled'));
    // Not awaited here: the servers have to fall silent between the choice of the profile and the
    // loading of Home, while signIn is still under way.
    const arrival = signIn();
    await until(() => expect(television.tree.testIDs).toContain('app_ready'));
    // Home's requests now stay open, which keeps it loading for the rest of the test.
    television.silenceServers();
    await arrival;
    await until(() => expect(television.tree.holdsFocus('menubar')).toBe(true));
    // The bar has yet to draw that it has the focus: nobody presses in that very moment.
    await pause(shortestTimeBetweenRows);
    pressKey(NativeActions.Back);
    // Can be checked without waiting, since emit runs the script's listeners before it returns.
    expect(isLeft()).toBe(false);
    pressKey(NativeActions.Back);
    expect(isLeft()).toBe(true);
  },
  patience,
);

it(
  'asks for no password at the second start',
  async () => {
    // Both starts share the storage and the operator's run, so the second meets the session that
    // the first one left.
    const sameDevice = {stored: new StoredData(), operatorUrl: operator.runUrl('android-twice')};
    await switchOn(sameDevice).signIn();
    await switchOn(sameDevice).see('screen_home');
    // Flattens the databases to text and searches keys and values alike. The keychain isn't part
    // of it: that is where credentials may lie.
    expect(JSON.stringify([...sameDevice.stored.databases].map(([, items]) => [...items]))).not.toMatch(
      /sunflower|refreshToken/,
    );
  },
  patience,
);

it(
  'ends in the ordinary error of the player where the host has none',
  async () => {
    // Without the player, the script finds neither its view nor its module, yet must still start
    // and sign in.
    const {see, press, signIn} = switchOn({hasPlayer: false});
    await signIn();
    await press('button_live_tv');
    await see('\\S*error\\S*');
  },
  patience,
);

it('is compiled to the bytecode that the engine of React Native reads', () => {
  // The engine's release is named "hermes-v", a date and, in three digits, the version of its bytecode.
  const release = path.join(root, 'node_modules/react-native/sdks/.hermesv1version');
  // The group takes the three digits before the dot; "098" becomes 98 as a number. If the name had
  // another form, version would be undefined and the comparison with NaN would fail.
  const [, version] = /v\d{6}(\d{3})\./.exec(readFileSync(release, 'utf8')) ?? [];
  // The header of the bytecode holds its version as a 32-bit little-endian number, right after the
  // eight bytes of its signature.
  expect(read('index.android.bundle').readUInt32LE(8)).toBe(Number(version));
});

it("has its brand's files, the configuration that was built in, and its pictures beside it", () => {
  const code = read('index.android.js').toString();
  expect(code).toContain('https://uxm.staging.kavrintv.example');
  // This address was passed to the build in LOCAL_CONFIGURATION, so finding it shows that the
  // Babel plugin put that layer into the script.
  expect(code).toContain('https://help.built-in.example');
  expect(read('res/drawable-mdpi/packages_brand_current_web_storeappicon.png').length).toBeGreaterThan(0);
});
