/*
 * Reads session answers of the back office. A newly created session becomes an id with a list of
 * assets, the playlist's own before those of partners, and validateSession turns an ended state
 * into the matching error.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {Log} from '@/foundation/core/log';
import {toList, toNumber, toObject, toText} from '@/foundation/utils/json';
import type {PlaybackSessionData} from '@/mw/bo-proxy/bo/BOAdapter';
import type {PlaybackAsset} from '@/mw/playback/sessions/PlaybackAsset';
import {SessionState} from '@/mw/playback/sessions/SessionState';
import {textOf} from '../language/answerHelpers';
import {limitationsOf, remoteAssetMapper} from './remoteAssetMapper';

const TAG = 'SessionMapper';

/**
 * PlaybackSession5j acts on these types: all three end the session, and the last two also raise
 * its error event.
 */
const endedStates = new Map<unknown, ErrorType>([
  [SessionState.Deleted, ErrorType.PlaybackSessionAlreadyTerminated],
  [SessionState.EntitlementTimedOut, ErrorType.PlaybackEntitlementIssue],
  [SessionState.Unauthorized, ErrorType.PlaybackSessionExpired],
]);

const toAsset = (entry: unknown): PlaybackAsset => ({
  url: textOf(entry),
  playbackLimitations: limitationsOf(toObject(entry)),
});

const ordinalOf = (entry: unknown) => toNumber(toObject(entry)['ordinal']);

export const SessionMapper = {
  toAsset,

  toPlaybackSessionData(session: unknown): PlaybackSessionData {
    Log.debug(TAG, 'PlaybackSessionData', session);
    const {id, State, Playlist} = toObject(session);
    // Creation accepts just this one state; any other gives the same general error, whatever
    // endedStates says.
    if (State !== SessionState.Created) {
      Log.error(TAG, 'toPlaybackSession', session);
      throw new Error(ErrorType.PlaybackSessionError);
    }
    const {Asset, Channel, RemoteAsset} = toObject(Playlist);
    // Channel counts only when Asset is null or missing. Sorting works in place, hence the copy.
    // Ordinals 2 and 1 come out as 1, 2.
    const own = [...toList(Asset ?? Channel)].sort((a, b) => ordinalOf(a) - ordinalOf(b));
    return {id: toText(id), assets: [...own.map(toAsset), ...remoteAssetMapper(RemoteAsset)]};
  },

  validateSession(session: unknown): void {
    Log.trace(TAG, 'parseKeepAliveSession', session);
    const {State} = toObject(session);
    // A state that is not in the map, or no state, passes.
    const type = endedStates.get(State);
    if (type !== undefined) throw new Error(type, toText(State));
  },
};
