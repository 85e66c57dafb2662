/*
 * Calls the back office once at the start and then at a configured interval, beginning when the
 * back office has its parameters. `uninitialize` both drops the wait for them and stops the timer.
 */
import {DateUtils} from '@/foundation/core/dates';
import {isNotSupportedError} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {Timer} from '@/foundation/events';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {boProxy} from '@/mw/bo-proxy/boProxy';
import {mw} from '@/mw/mw';

const TAG = 'LocationReportingService';

/** Has the back office update the device's location, again and again. */
export class LocationReportingService {
  private readonly locationUpdateTimer = new Timer(true);

  initialize(): void {
    if (mw.bo.parametersSet) this.startLocationUpdating();
    else mw.bo.on(BackOfficeEvent.parametersSet, this.startLocationUpdating);
  }

  uninitialize(): void {
    mw.bo.off(BackOfficeEvent.parametersSet, this.startLocationUpdating);
    this.stopLocationUpdating();
  }

  sendLocation(): void {
    void this.updateLocation();
  }

  /**
   * An arrow function in a field keeps `this` and stays the same reference, which `off` needs to
   * remove what `on` added.
   */
  readonly startLocationUpdating = (): void => {
    const interval = mw.configuration.locationForceUpdateInterval;
    if (!interval) {
      Log.info(TAG, 'No time interval specified for location updating - location reporting will not start');
      return;
    }
    Log.info(TAG, `Starting location updates every ${interval} seconds`);
    // The first report goes out at once because the timer waits a full interval: 600 seconds
    // become 600000 ms.
    this.sendLocation();
    this.locationUpdateTimer.start(() => this.sendLocation(), interval * DateUtils.msInSec);
  };

  stopLocationUpdating(): void {
    this.locationUpdateTimer.stop();
    Log.info(TAG, 'Location updates are stopped');
  }

  private async updateLocation(): Promise<void> {
    try {
      await boProxy.bo.sendLocation();
      Log.info(TAG, 'Location updated successfully');
    } catch (error) {
      // A back office that does not support the call would otherwise log an error at every
      // interval.
      if (!isNotSupportedError(error)) Log.error(TAG, 'Location updating failed', error);
    }
  }
}
