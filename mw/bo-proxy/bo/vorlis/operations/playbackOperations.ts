/*
 * Creates, keeps alive and deletes playback sessions. Each request pairs a path with a request
 * builder and goes through connection.sendRequest. Creation and keep-alive answers must pass a
 * validator before SessionMapper reads their Session, while the answer to a deletion is only
 * logged. Keep-alive and deletion put the id of the caller's session in their path, so a session
 * has to be created first.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {doNothingAsync} from '@/foundation/core/functions';
import {Log} from '@/foundation/core/log';
import {pathSegment} from '@/foundation/core/urls/pathSegments';
import {DeviceManager} from '@/foundation/device';
import {objectToRequestParams} from '@/foundation/http';
import {toObject} from '@/foundation/utils/json';
import type {PlaybackOperations} from '@/mw/bo-proxy/bo/BOAdapter';
import {BOEvent} from '@/mw/bo-proxy/bo/BOEvent';
import {mw} from '@/mw/mw';
import type {Connection} from '../Connection';
import {validateCreateSession, validateKeepAliveSession} from '../ErrorHandlers';
import {queryUtils} from '../language/queryUtils';
import {VorlisQueries} from '../queries/VorlisQueries';
import {TAG} from '../sendRequestImpl';
import {SessionMapper} from '../sessions/SessionMapper';

function creationPath(): string {
  const device = DeviceManager.getInstance();
  // Off Chromecast this is false, and spreading false adds no key, so CastId is sent only when the
  // device has one.
  const CastId = mw.options.isChromeCast && device.getCastId();
  const parameters = {
    Output: 'JSON',
    CpeId: device.getId(),
    ProfileId: mw.customer.getProfile().id,
    ...(CastId && {CastId}),
  };
  return `Session/props/Playlist,State?${objectToRequestParams(parameters)}`;
}

/**
 * A request that names an asset instead of a position is reported as position 0.
 */
const positionOf = (request: {position: number} | {assetId: string}) =>
  'position' in request ? request.position : 0;

/** The session service is addressed by paths, not by query documents. */
export const playbackOperations = (connection: Connection): PlaybackOperations => ({
  async createPlaybackSession(parameters) {
    try {
      const answer = await connection.sendRequest(creationPath(), () =>
        queryUtils.create5jSession(parameters),
      );
      // Awaiting the validator inside the try lets the catch below see its refusals as well as
      // those of the request itself.
      return SessionMapper.toPlaybackSessionData(toObject(await validateCreateSession(answer))['Session']);
    } catch (error) {
      // The event is sent in addition to the error, which the caller still receives.
      if (error instanceof Error && error.type === ErrorType.PlaybackLocationForbidden)
        connection.events.notify(BOEvent.PlaybackLocationForbidden);
      throw error;
    }
  },

  async keepAlivePlaybackSession(session, request) {
    const answer = await connection.sendRequest(
      `Session/${pathSegment(session.id)}/KeepAlive/props/State`,
      () => VorlisQueries.keepAlivePlaybackSession(session, {position: positionOf(request)}),
    );
    // There is nothing to return: a session that is no longer good shows only as a rejection.
    SessionMapper.validateSession(toObject(await validateKeepAliveSession(answer))['Session']);
  },

  async deletePlaybackSession(session, request) {
    const sessionEndCode = VorlisQueries.getEndCodeForSessionTerminationReason(request.reason);
    const answer = await connection.sendRequest(`Session/${pathSegment(session.id)}`, () =>
      VorlisQueries.deletePlaybackSession(session, {position: positionOf(request), sessionEndCode}),
    );
    Log.debug(TAG, 'deletePlaybackSession', answer);
  },

  async renewPlaybackSession() {
    throw new Error(ErrorType.NotSupported, 'renewPlaybackSession is not supported by VorlisAdapter');
  },

  geoLocationPlaybackCheck: doNothingAsync,
});
