import {doNothingAsync} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {EventEmitter} from '@/foundation/events';
import {isWeb} from '@/foundation/platform';
import {layoutDirection} from './layoutDirection';
import {upperLayers, type ReloadOptions} from './upperLayers';

export enum DirectionManagerEvent {
  DirectionChanged,
}

type DirectionManagerEvents = {[DirectionManagerEvent.DirectionChanged]: {rtl: boolean}};

const TAG = 'i18n';

let isFocusRtl = false;

/** The direction for whatever moves the focus of the remote control. */
export const FocusRtlHandler = {
  setRtl: (rtl: boolean): void => {
    isFocusRtl = rtl;
  },
  isRtl: (): boolean => isFocusRtl,
};

const hostDefaults = {
  isWeb,
  layoutDirection,
  reload: (options: ReloadOptions) => upperLayers.reload(options),
};

/** The direction of the layout. Native hosts apply a change at their next start only. */
export class DirectionManager extends EventEmitter<DirectionManagerEvents> {
  /** Unknown in a browser until the first switch, which therefore always notifies. */
  private rtl: boolean | undefined;

  public constructor(private readonly host: typeof hostDefaults = hostDefaults) {
    super();
    const rtl = host.layoutDirection.isRtl();
    FocusRtlHandler.setRtl(rtl);
    this.rtl = host.isWeb ? undefined : rtl;
  }

  public get isRtl(): boolean {
    return this.rtl === true;
  }

  public setRtl(
    rtl: boolean,
    options: ReloadOptions = {profileSelected: false, unmountApp: doNothingAsync},
  ): void {
    if (rtl === this.rtl) {
      Log.info(TAG, 'RTL is already set to', rtl);
      return;
    }
    this.host.layoutDirection.setRtl(rtl);
    this.rtl = rtl;
    FocusRtlHandler.setRtl(rtl);
    Log.info(TAG, 'RTL switched to', rtl);
    this.notify(DirectionManagerEvent.DirectionChanged, {rtl});
    if (!this.host.isWeb) this.host.reload(options);
  }
}

export const directionManager = new DirectionManager();
