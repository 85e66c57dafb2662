import {booleanToString, stringToBoolean} from '@/foundation/core/functions';
import {defaultLogLevel, Log, LogLevel, setLimitPerLogEnabled} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {developerInfo} from '@/foundation/buildInfo';
import {isIOS, isTVOS} from '@/foundation/platform';
import {asyncStorage} from '@/foundation/storage';
import {mw} from '@/mw/mw';
import {DefaultPlayerLogLevel, PlayerLogLevel} from '@/mw/playback/PlayerLogLevel';
import {appSettingsManager} from '@/platform/system';

const TAG = 'DeveloperMode';

export enum DeveloperModeEvent {
  Change = 'change',
}

enum Switch {
  Mode = 'developerModeOn',
  VerboseLogging = 'verboseLoggingOn',
  PlayerVerboseLogging = 'playerVerboseLoggingOn',
}

interface Surroundings {
  storage: Pick<typeof asyncStorage, 'getVolatileItem' | 'setVolatileItem'>;
  appSettings: typeof appSettingsManager;
  isIOS: boolean;
  isTVOS: boolean;
}

const surroundings: Surroundings = {storage: asyncStorage, appSettings: appSettingsManager, isIOS, isTVOS};

/** Three switches of this device: developer mode, verbose logging and verbose logging of the player. */
export class DeveloperMode extends EventEmitter<{[DeveloperModeEvent.Change]: undefined}> {
  private readonly switches: Record<Switch, boolean> = {
    [Switch.Mode]: false,
    [Switch.VerboseLogging]: false,
    // As every player starts.
    [Switch.PlayerVerboseLogging]: DefaultPlayerLogLevel === PlayerLogLevel.Debug,
  };

  constructor(private readonly host = surroundings) {
    super();
  }

  get isModeOn(): boolean {
    return this.switches[Switch.Mode];
  }

  get isVerboseLoggingOn(): boolean {
    return this.switches[Switch.VerboseLogging];
  }

  get isPlayerVerboseLoggingOn(): boolean {
    return this.switches[Switch.PlayerVerboseLogging];
  }

  async init(): Promise<void> {
    try {
      await Promise.all(Object.values(Switch).map(name => this.load(name)));
    } catch (error) {
      Log.error(TAG, 'Loading from local storage failed', error);
    }
    Log.info(
      TAG,
      `Mode initialized from local storage: enabled=${this.isModeOn} verbose=${this.isVerboseLoggingOn}` +
        ` playerVerbose=${this.isPlayerVerboseLoggingOn}`,
    );
    this.updateLogLimit();
    if (this.host.isIOS) await this.applySystemSettings();
    this.updateLogLevel();
    this.updatePlayerLogLevel();
    this.updateDeveloperInfo();
  }

  async setMode(on: boolean): Promise<void> {
    if (on === this.isModeOn) return;
    if (!on) {
      Promise.all([this.setVerboseLogging(false), this.setPlayerVerboseLogging(false)]).catch(
        (error: unknown) => {
          Log.error(TAG, 'Switching verbose logging off failed', error);
        },
      );
    }
    await this.store(Switch.Mode, on);
    this.updateLogLevel();
    this.updateDeveloperInfo();
    this.notifyChange();
  }

  async setVerboseLogging(on: boolean): Promise<void> {
    if (on === this.isVerboseLoggingOn) return;
    await this.store(Switch.VerboseLogging, on);
    this.updateLogLimit();
    this.updateDeveloperInfo();
    this.notifyChange();
  }

  async setPlayerVerboseLogging(on: boolean): Promise<void> {
    if (on === this.isPlayerVerboseLoggingOn) return;
    await this.store(Switch.PlayerVerboseLogging, on);
    this.updatePlayerLogLevel();
    this.updateDeveloperInfo();
    this.notifyChange();
  }

  updateLogLimit(): void {
    setLimitPerLogEnabled(!this.isVerboseLoggingOn);
  }

  updateLogLevel(): void {
    Log.setLogLevel(this.isModeOn ? LogLevel.DEBUG : defaultLogLevel);
  }

  updatePlayerLogLevel(): void {
    mw.players.main.setLogLevel(this.isPlayerVerboseLoggingOn ? PlayerLogLevel.Debug : DefaultPlayerLogLevel);
  }

  updateDeveloperInfo(): void {
    if (this.isModeOn) developerInfo.enable();
    else developerInfo.disable();
    for (const name of [Switch.VerboseLogging, Switch.PlayerVerboseLogging]) {
      if (this.switches[name]) developerInfo.addEntry(name, 'true');
      else developerInfo.removeEntry(name);
    }
  }

  notifyChange(): void {
    Log.info(TAG, `Mode changed to ${this.isModeOn}`);
    this.notify(DeveloperModeEvent.Change);
  }

  private async load(name: Switch): Promise<void> {
    this.switches[name] = stringToBoolean(await this.host.storage.getVolatileItem(name));
  }

  private store(name: Switch, on: boolean): Promise<void> {
    this.switches[name] = on;
    return this.host.storage.setVolatileItem(name, booleanToString(on));
  }

  /** The application's page in the system settings may ask for developer mode; for this run only. */
  private async applySystemSettings(): Promise<void> {
    const on = await this.host.appSettings?.shouldEnableDeveloperModeOnStart();
    if (!on) return;
    this.switches[Switch.Mode] = true;
    Log.info(TAG, 'Mode initialized from system app settings:', on);
    if (this.host.isTVOS) developerInfo.addEntry('logs_server', await this.shareLogs());
  }

  private async shareLogs(): Promise<string> {
    try {
      return (await mw.system.shareLogs('')) ?? 'error';
    } catch (error) {
      Log.error(TAG, 'Sharing logs failed', error);
      return 'error';
    }
  }
}

export const developerMode = new DeveloperMode();
