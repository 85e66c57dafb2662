import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {isDesktopBrowser, isTablet, isTV, isWeb} from '@/foundation/platform';
import {deviceInfo} from './deviceInfo';

/** The ids under which others know this device during the current login. */
export class DeviceManager {
  private static instance = new DeviceManager();

  private deviceId: string | null = null;
  private castId: string | null = null;

  public static getInstance(): DeviceManager {
    return DeviceManager.instance;
  }

  public unintialize(): void {
    DeviceManager.instance = new DeviceManager();
  }

  public setId(id: string): void {
    this.deviceId = id;
  }

  /** Of the back office. Throws while none is set. */
  public getId(): string {
    if (this.deviceId === null) {
      Log.error('DeviceManager', 'getId: no deviceId');
      throw new Error(ErrorType.UnknownError);
    }
    return this.deviceId;
  }

  public setCastId(id: string): void {
    this.castId = id;
  }

  /** Of the application when it runs as a cast receiver. */
  public getCastId(): string | null {
    return this.castId;
  }

  /** Browsers have the same names on all kinds of devices. */
  public getDeviceName(): string {
    const name = deviceInfo.getDeviceName();
    return isWeb && !isDesktopBrowser ? `${isTV ? 'TV' : isTablet ? 'Tablet' : 'Phone'} (${name})` : name;
  }
}
