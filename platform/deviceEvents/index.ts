import {DeviceEventEmitter} from 'react-native';

/** The channel on which the host's modules send their events ("playbackEvent", "downloadChanged", "search" …). */
interface DeviceEvents {
  addListener<Payload>(event: string, handler: (payload: Payload) => void): {remove(): void};
  /** For hosts written in script, and for tests. */
  emit(event: string, payload?: unknown): void;
}

export const deviceEvents: DeviceEvents = DeviceEventEmitter;
