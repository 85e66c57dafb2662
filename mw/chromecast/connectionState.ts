import {ChromecastConnectionState} from '@/foundation/domain';
import {NativeConnectionState, type CastDevice, type NativeConnectionDetails} from '@/platform/chromecast';

export interface ConnectionDetails {
  connectionState: ChromecastConnectionState;
  /** Null while disconnected. */
  device: CastDevice | null;
}

/** The connection as the receiver counts it. */
export enum ReceiverConnectionState {
  Connected = 'Connected',
  MediaConnecting = 'MediaConnecting',
  MediaConnected = 'MediaConnected',
}

export const mapToChromecastConnectionState = (state: NativeConnectionState): ChromecastConnectionState => {
  switch (state) {
    case NativeConnectionState.Connecting:
      return ChromecastConnectionState.Connecting;
    case NativeConnectionState.Connected:
      return ChromecastConnectionState.Connected;
    default:
      return ChromecastConnectionState.Disconnected;
  }
};

export const isChromecastDisconnected = (state: ChromecastConnectionState): boolean =>
  state === ChromecastConnectionState.Disconnected;

export const getNativeConnectionDetails = async (
  getDetails: () => Promise<NativeConnectionDetails>,
): Promise<ConnectionDetails> => {
  const {connectionState: nativeState, id = '', name = ''} = await getDetails();
  const connectionState = mapToChromecastConnectionState(nativeState);
  return {connectionState, device: isChromecastDisconnected(connectionState) ? null : {id, name}};
};
