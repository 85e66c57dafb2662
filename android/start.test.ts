import {execFileSync} from 'node:child_process';
import {readFileSync} from 'node:fs';
import path from 'node:path';
import {Script} from 'node:vm';
import {afterAll, afterEach, beforeAll, expect, it, vi} from 'vitest';
import {KeyState, NativeActions} from '@/foundation/nativeActions/NativeActions';
import {startOperator, type Operator} from '@/operator/startOperator';
import {AndroidDevice} from './AndroidDevice';
import {StoredData} from './libraryModules';

const root = path.resolve(import.meta.dirname, '..');
const read = (file: string) => readFileSync(path.join(root, file));
const patience = 180_000;

let operator: Operator;
let script: Script;
let device: AndroidDevice | undefined;
let runs = 0;

beforeAll(async () => {
  const env = {...process.env, NODE_ENV: 'production'};
  execFileSync('node', ['scripts/bundle-android.mjs'], {cwd: root, env});
  script = new Script(read('dist/android/index.android.js').toString(), {filename: 'index.android.js'});
  operator = await startOperator({port: 0});
}, 600_000);
afterAll(() => operator.close());
afterEach(() => device?.switchOff());

type Options = ConstructorParameters<typeof AndroidDevice>[0];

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
  const until = (check: () => void) =>
    vi.waitFor(
      () => {
        expect([...own.exceptions, ...own.log.filter(line => line.includes('[ErrorBoundary]'))]).toEqual([]);
        check();
      },
      {timeout: 30_000, interval: 100},
    );
  const see = (testID: string) =>
    until(() => expect(own.tree.testIDs.join(' ')).toMatch(new RegExp(`(^| )${testID}( |$)`)));
  const press = async (testID: string) => {
    await see(testID);
    own.tree.call(new RegExp(`^${testID}$`), 'onPress', {preventDefault: () => {}, nativeEvent: {}});
  };
  const pressKey = (action: NativeActions) => {
    for (const keyState of [KeyState.KeyDown, KeyState.KeyUp]) own.emit('nativeAction', {action, keyState});
  };
  const signIn = async () => {
    await see('input_username');
    own.tree.call('input_username', 'onChangeText', 'anna@kavrin.example');
    own.tree.call('input_password', 'onChangeText', 'sunflower');
    await until(() => expect(own.tree.views.some(({props}) => props['text'] === 'sunflower')).toBe(true));
    await press('button_sign_in');
    await chooseProfile();
  };
  const chooseProfile = async () => {
    await see('button_anna\\S*');
    if (options.isTelevision)
      await until(() => {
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
  return {device: own, until, see, press, open, signIn, chooseProfile};
};

const screens = {
  films: 'screen_vod',
  search: 'screen_search',
  watchlist: 'screen_watch\\S*',
  settings: 'screen_settings',
  tv_guide: 'screen_epg',
};

it.each([
  ['phone', false],
  ['television', true],
])(
  'a %s signs in, opens the screens of the menu, and plays a channel',
  async (_, isTelevision) => {
    const sameDevice = {
      isTelevision,
      stored: new StoredData(),
      operatorUrl: operator.runUrl(`menu-${runs++}`),
    };
    let viewer = switchOn(sameDevice);
    await viewer.signIn();
    for (const [item, screen] of Object.entries(screens)) {
      await viewer.open(item);
      await viewer.see(screen);
      // These hide a television's bar, and a hidden bar takes no press.
      if (isTelevision && ['search', 'tv_guide'].includes(item)) {
        viewer = switchOn(sameDevice);
        await viewer.chooseProfile();
      }
    }
    await viewer.open('live_tv');
    await viewer.until(() => expect(viewer.device.streams.join()).toContain('/streams/live/'));
  },
  patience,
);

it(
  'asks for no password at the second start',
  async () => {
    const sameDevice = {stored: new StoredData(), operatorUrl: operator.runUrl('android-twice')};
    await switchOn(sameDevice).signIn();
    await switchOn(sameDevice).see('screen_home');
    expect(JSON.stringify([...sameDevice.stored.databases].map(([, items]) => [...items]))).not.toMatch(
      /sunflower|refreshToken/,
    );
  },
  patience,
);

it(
  'ends in the ordinary error of the player where the host has none',
  async () => {
    const {see, press, signIn} = switchOn({hasPlayer: false});
    await signIn();
    await press('button_live_tv');
    await see('\\S*error\\S*');
  },
  patience,
);

it('is compiled to the bytecode that the engine of React Native reads', () => {
  // The engine's release is named "hermes-v", a date and, in three digits, the version of its bytecode.
  const [, version] =
    /v\d{6}(\d{3})\./.exec(read('node_modules/react-native/sdks/.hermesv1version').toString()) ?? [];
  expect(read('dist/android/index.android.bundle').readUInt32LE(8)).toBe(Number(version));
});
