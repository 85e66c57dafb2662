/*
 * Builds the requests that report a playback position while a session runs and when it ends. For
 * the end, the caller first turns the termination reason into a code, and deletePlaybackSession
 * adds the matching description.
 */
import {HttpMethods} from '@/foundation/http';
import type {PlaybackSession} from '@/mw/playback/sessions/PlaybackSession';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import type {RequestRecord} from '../language/QueryDescription';
import {queryUtils} from '../language/queryUtils';

/**
 * The numbers go to the server as they stand, so they must not be renumbered.
 */
export enum SessionEndCode {
  UnknownReason = 0,
  TerminatedByCustomer = 2,
}

export const getDescriptionForSessionEndCode = (code: SessionEndCode): string =>
  code === SessionEndCode.TerminatedByCustomer
    ? 'The session was terminated by the customer'
    : 'Playback finished for unknown reason';

/**
 * Every reason other than a user action is reported as unknown.
 */
export const getEndCodeForSessionTerminationReason = (reason: SessionTerminationReason): SessionEndCode =>
  reason === SessionTerminationReason.UserAction
    ? SessionEndCode.TerminatedByCustomer
    : SessionEndCode.UnknownReason;

export const keepAlivePlaybackSession = (
  session: PlaybackSession,
  {position}: {position: number},
): RequestRecord => ({
  method: HttpMethods.PUT,
  body: queryUtils.keepAlive5jSession({TrackId: session.getCurrentAssetNumber(), TimeOffset: position}),
});

/**
 * The asset number is read when the request is built, so build it while the session still holds
 * the asset being reported.
 */
export const deletePlaybackSession = (
  session: PlaybackSession,
  {position, sessionEndCode}: {position: number; sessionEndCode: SessionEndCode},
): RequestRecord => ({
  method: HttpMethods.DELETE,
  body: queryUtils.delete5jSession({
    TrackId: session.getCurrentAssetNumber(),
    TimeOffset: position,
    SessionEndCode: sessionEndCode,
    SessionEndDescription: getDescriptionForSessionEndCode(sessionEndCode),
  }),
});
