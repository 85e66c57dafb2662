import {Log} from '@/foundation/core/log';
import {hostModule} from '@/platform/hostModule';

interface VideoAnalyticsAccount {
  accountCode: string;
  appName: string;
  appVersion: string;
  enabled: boolean;
  username: string | undefined;
}

/** The video-analytics service's own kit. */
export interface YouboraNativeModule {
  initialize(account: VideoAnalyticsAccount): Promise<unknown>;
  startAnalytics(): Promise<unknown>;
  /** Spelled as the host has it. */
  uninitalize(): Promise<unknown>;
  reportEvent(name: string, parameters: Record<string, string>, values: Record<string, number>): void;
  reportNavEvent(path: string): void;
}

const TAG = 'VideoAnalytics';

/** Where the service has no kit, its events can be followed in the log. */
const loggingModule: YouboraNativeModule = {
  initialize: async () => Log.debug(TAG, 'initialize'),
  startAnalytics: async () => Log.debug(TAG, 'startAnalytics'),
  uninitalize: async () => Log.debug(TAG, 'uninitalize'),
  // The parameters may hold the address of a link, with what it grants.
  reportEvent: (name, _parameters, values) => Log.debug(TAG, 'reportEvent', name, values),
  reportNavEvent: path => Log.debug(TAG, 'reportNavEvent', path),
};

export const videoAnalytics: YouboraNativeModule =
  hostModule<YouboraNativeModule>('NativeYouboraModule') ?? loggingModule;
