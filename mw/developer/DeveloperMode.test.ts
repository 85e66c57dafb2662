import {beforeEach, describe, expect, it, vi} from 'vitest';
import {developerInfo} from '@/foundation/buildInfo';
import {defaultLogLevel, Log, LogLevel} from '@/foundation/core/log';
import {DefaultPlayerLogLevel, PlayerLogLevel} from '@/mw/playback/PlayerLogLevel';
import {installMw} from '@/testing/installMw';
import {DeveloperMode, DeveloperModeEvent} from './DeveloperMode';

let stored: Record<string, string>;
const setPlayerLogLevel = vi.fn();
const storage = {
  getVolatileItem: async (key: string) => stored[key] ?? null,
  setVolatileItem: async (key: string, value: string) => {
    stored[key] = value;
  },
};
const appSettings = {
  shouldEnableDeveloperModeOnStart: async () => true,
  shouldClearCacheOnStart: async () => false,
};
const onAppleTV = {storage, appSettings, isIOS: true, isTVOS: true};
const elsewhere = {storage, appSettings: undefined, isIOS: false, isTVOS: false};

const infoKeys = () => developerInfo.getEntries().map(({key}) => key);

beforeEach(() => {
  stored = {};
  setPlayerLogLevel.mockReset();
  vi.spyOn(Log, 'info').mockImplementation(() => {});
  vi.spyOn(Log, 'error').mockImplementation(() => {});
  installMw({
    players: {main: {setLogLevel: setPlayerLogLevel}},
    system: {shareLogs: async () => '10.0.0.2:32500/logs'},
  });
});

describe('DeveloperMode', () => {
  it('applies the stored switches without an event', async () => {
    stored = {developerModeOn: 'true', playerVerboseLoggingOn: 'true'};
    const mode = new DeveloperMode(elsewhere);
    const onChange = vi.fn();
    mode.on(DeveloperModeEvent.Change, onChange);
    await mode.init();
    expect(mode).toMatchObject({isModeOn: true, isVerboseLoggingOn: false, isPlayerVerboseLoggingOn: true});
    expect(Log.level).toBe(LogLevel.DEBUG);
    expect(setPlayerLogLevel).toHaveBeenLastCalledWith(PlayerLogLevel.Debug);
    expect(infoKeys()).toEqual(['build_info', 'playerVerboseLoggingOn']);
    expect(onChange).not.toHaveBeenCalled();
  });

  it('switches the verbose logs off with the mode', async () => {
    stored = {developerModeOn: 'true', verboseLoggingOn: 'true', playerVerboseLoggingOn: 'true'};
    const mode = new DeveloperMode(elsewhere);
    await mode.init();
    const onChange = vi.fn();
    mode.on(DeveloperModeEvent.Change, onChange);
    await mode.setMode(false);
    await vi.waitFor(() => expect(onChange).toHaveBeenCalledTimes(3));
    expect(stored).toEqual({
      developerModeOn: 'false',
      verboseLoggingOn: 'false',
      playerVerboseLoggingOn: 'false',
    });
    expect(Log.level).toBe(defaultLogLevel);
    expect(setPlayerLogLevel).toHaveBeenLastCalledWith(DefaultPlayerLogLevel);
    expect(infoKeys()).toEqual([]);

    await mode.setMode(false);
    expect(onChange).toHaveBeenCalledTimes(3);
  });

  it('is turned on for one run by the system settings of Apple devices', async () => {
    const mode = new DeveloperMode(onAppleTV);
    await mode.init();
    expect(mode.isModeOn).toBe(true);
    expect(stored).toEqual({});
    expect(developerInfo.getEntries()).toContainEqual({key: 'logs_server', body: '10.0.0.2:32500/logs'});
  });

  it('goes on with its switches when they cannot be read', async () => {
    const broken = {
      ...elsewhere,
      storage: {...storage, getVolatileItem: () => Promise.reject(new Error('gone'))},
    };
    const mode = new DeveloperMode(broken);
    await mode.init();
    expect(mode.isModeOn).toBe(false);
  });
});
