/*
 * Checks the order of the steps in bootstrap and what becomes of the start when one fails. The
 * stubbed steps push a word onto one shared list, and the tests compare that list as a whole, so a
 * missing, additional or misplaced step is noticed. The platform flag and the reload state are
 * read from a mutable host object, which a test changes before it starts.
 */
import {AppRegistry} from 'react-native';
import {beforeEach, describe, expect, it, vi} from 'vitest';
import {Log} from '@/foundation/core/log';
import {asyncStorage} from '@/foundation/storage';
import {upperLayers} from '@/i18n/upperLayers';
import {bootstrap} from './bootstrap';

/**
 * The factories of `vi.mock` are moved above the imports, so what they use has to be made by
 * `vi.hoisted`.
 */
const host = vi.hoisted(() => ({
  isIOS: false,
  reloaded: false,
  shouldClearCacheOnStart: vi.fn<() => Promise<boolean>>(),
  steps: [] as string[],
  reload: vi.fn(),
  initDeveloperMode: async () => {},
}));

vi.mock('@/mw', () => ({}));
vi.mock('@/foundation/platform', async importOriginal => ({
  ...(await importOriginal<object>()),
  // A getter, because the module is imported once while the tests switch the flag afterwards; a
  // copied value would stay false.
  get isIOS() {
    return host.isIOS;
  },
}));
vi.mock('@/platform/system', async importOriginal => ({
  ...(await importOriginal<object>()),
  appSettingsManager: host,
}));
vi.mock('@/mw/developer/bundleReload', () => ({
  get bundleReloadState() {
    return Promise.resolve({reloaded: host.reloaded});
  },
  reload: host.reload,
}));
vi.mock('@/mw/developer/DeveloperMode', () => ({
  developerMode: {
    init: () => {
      host.steps.push('developer mode');
      return host.initDeveloperMode();
    },
  },
}));
vi.mock('@/i18n/language', () => ({
  initLastLanguage: async () => {
    host.steps.push('language');
    // As a language of the other direction does.
    upperLayers.reload({profileSelected: false, unmountApp: async () => {}});
  },
}));
vi.mock('@/foundation/device', () => ({populateDeviceInfo: async () => host.steps.push('device')}));

const App = () => null;
const runParameters = {rootTag: 1};
const start = () => bootstrap(App, {appName: 'tv', runParameters});
const {steps} = host;

beforeEach(() => {
  vi.restoreAllMocks();
  // Emptied in place: the stubs push to `host.steps`, which is this same array.
  steps.length = 0;
  Object.assign(host, {isIOS: false, reloaded: false, initDeveloperMode: async () => {}});
  host.shouldClearCacheOnStart.mockReset().mockResolvedValue(true);
  vi.spyOn(asyncStorage, 'initialize').mockImplementation(async () => void steps.push('storage'));
  vi.spyOn(asyncStorage, 'clear').mockImplementation(async () => void steps.push('clear'));
  vi.spyOn(AppRegistry, 'registerComponent').mockImplementation(name => {
    steps.push(`register ${name}`);
    return name;
  });
  vi.spyOn(AppRegistry, 'runApplication').mockImplementation(name => void steps.push(`run ${name}`));
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(Log, 'warn').mockImplementation(() => {});
  vi.spyOn(Log, 'error').mockImplementation(() => {});
});

/**
 * Language and device start together, yet their order is fixed, since both stubs push before they
 * first wait.
 */
const ready = ['developer mode', 'language', 'device', 'register tv', 'run tv'];

describe('bootstrap', () => {
  it('readies storage, developer mode, language and device before it runs the application', async () => {
    await start();
    expect(steps).toEqual(['storage', ...ready]);
    // The stubbed language asked the upper layers for a reload; that it arrives here shows that
    // bootstrap had provided them with its own.
    expect(host.reload).toHaveBeenCalledOnce();
    expect(AppRegistry.runApplication).toHaveBeenCalledWith('tv', runParameters);
    expect(host.shouldClearCacheOnStart).not.toHaveBeenCalled();
  });

  it.each([
    {asked: true, reloaded: false, cleared: ['clear']},
    {asked: true, reloaded: true, cleared: []},
    {asked: false, reloaded: false, cleared: []},
  ])(
    'clears $cleared on Apple devices: asked $asked, reloaded $reloaded',
    async ({asked, reloaded, cleared}) => {
      Object.assign(host, {isIOS: true, reloaded});
      host.shouldClearCacheOnStart.mockResolvedValue(asked);
      await start();
      expect(steps).toEqual(['storage', ...cleared, ...ready]);
    },
  );

  // The clearing step catches its own error, so the remaining steps run as if nothing had been
  // asked.
  it('starts also when the system settings cannot be asked', async () => {
    host.isIOS = true;
    host.shouldClearCacheOnStart.mockRejectedValue(new Error('no settings'));
    await start();
    expect(steps).toEqual(['storage', ...ready]);
    expect(Log.error).toHaveBeenCalledOnce();
  });

  // Bootstrap logs the error and resolves, so `start` can be awaited here; language, device and
  // the run are absent from the list.
  it('does not start the application when a step fails, and says so once', async () => {
    const failure = new Error('broken');
    host.initDeveloperMode = () => Promise.reject(failure);
    await start();
    expect(steps).toEqual(['storage', 'developer mode']);
    expect(Log.error).toHaveBeenCalledExactlyOnceWith('boostrap', 'fail:', failure);
  });
});
