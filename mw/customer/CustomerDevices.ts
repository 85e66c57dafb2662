/*
 * Registers this device with the back office and looks up or unregisters the customer's devices.
 * registerDevice keeps its result in currentDevice and announces it; a later call finds that field
 * set and sends no request, until onDeviceUnregistered clears it.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {DeviceManager} from '@/foundation/device';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {CustomerAccount} from './CustomerAccount';
import {CustomerEvent} from './CustomerEvent';
import {Device} from './Device';

const TAG = 'Customer';

/**
 * Only these two error types have an event of their own. Anything else falls back to
 * FailedToRegisterNewDevice in registerDevice.
 */
const registrationFailures = new Map<unknown, CustomerEvent>([
  [ErrorType.TooManyDevices, CustomerEvent.TooManyDevices],
  [ErrorType.TooManyDeviceSwaps, CustomerEvent.TooManyDeviceSwaps],
]);

/** The devices on which the customer watches; this one has to be among them. */
export abstract class CustomerDevices extends CustomerAccount {
  currentDevice: Device | undefined;

  async registerDevice(): Promise<void> {
    if (this.currentDevice) {
      Log.info(TAG, 'There is no need to register a device');
      // Notified here too, so listeners waiting for the event can go on whether or not a request
      // was needed.
      this.notify(CustomerEvent.DeviceRegistered);
      return;
    }
    Log.info(TAG, 'Registering a device');
    let device: Device;
    try {
      const manager = DeviceManager.getInstance();
      device = new Device(manager.getId(), manager.getDeviceName());
      await boProxy.bo.registerDevice(device);
    } catch (error) {
      Log.error(TAG, 'Register device failed:', error);
      // Error is the imported class, which carries a type. Another thrown value gives undefined,
      // finds no entry in the map and so takes the general event.
      const type = error instanceof Error ? error.type : undefined;
      this.notify(registrationFailures.get(type) ?? CustomerEvent.FailedToRegisterNewDevice);
      throw error;
    }
    // Set only once the back office has accepted the device, so a failed attempt can be repeated,
    // and set before notifying, so listeners already find it.
    this.currentDevice = device;
    this.notify(CustomerEvent.DeviceRegistered);
  }

  async unregisterDevices(devices: Device[], pin?: string): Promise<void> {
    await boProxy.bo.unregisterDevices(devices, pin);
  }

  async getRegisteredDevices(): Promise<Device[]> {
    return boProxy.bo.getDevices();
  }

  /** Nothing when this device is not among the registered ones, or when they cannot be asked for. */
  async getCurrentDevice(): Promise<Device | undefined> {
    // Read outside the try block: a failure here rejects, while a failed request gives undefined.
    // The result is returned without being stored in currentDevice.
    const deviceId = DeviceManager.getInstance().getId();
    try {
      return (await boProxy.bo.getDevices()).find(({id}) => id === deviceId);
    } catch (error) {
      Log.error(TAG, 'Getting device id failed:', error);
      return undefined;
    }
  }

  /**
   * An arrow function keeps its own this, so it can be handed over as a listener without binding.
   */
  protected readonly onDeviceUnregistered = (): void => {
    this.currentDevice = undefined;
    this.notify(CustomerEvent.DeviceUnregistered);
  };
}
