import type {Error, ErrorType} from '@/foundation/core/errors';

/** What every back-office adapter tells its listeners. */
export enum BOEvent {
  /** The customer's authorisation was refused. Payload: the error. */
  BOUnauthorized = 'BOUnauthorized',
  /** No network, or a server that does not answer. Payload: the error. */
  BOUnavailable = 'BOUnavailable',
  DeviceUnregistered = 'DeviceUnregistered',
  PlaybackLocationForbidden = 'PlaybackLocationForbidden',
  /** A request waits until a listener calls one of the payload's two answers. */
  BOUserActionRequired = 'BOUserActionRequired',
}

export class BOUserActionRequiredPayload {
  public constructor(
    public readonly errorType: ErrorType,
    /** Sends the waiting request again. */
    public readonly resolve: () => void,
    /** Gives the request up. */
    public readonly reject: (reason?: unknown) => void,
  ) {}
}

export interface BOEventPayloads {
  [BOEvent.BOUnauthorized]: Error;
  [BOEvent.BOUnavailable]: Error;
  [BOEvent.DeviceUnregistered]: void;
  [BOEvent.PlaybackLocationForbidden]: void;
  [BOEvent.BOUserActionRequired]: BOUserActionRequiredPayload;
}
