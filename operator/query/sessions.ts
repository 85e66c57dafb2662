/*
 * Opens, prolongs and closes playback sessions, which live as entries in the account's streams map
 * under the session id. Opening checks location, then the asset, then entitlement, then the number
 * of live streams, and the first failure decides the refusal. Each keep-alive renews the entry's
 * time stamp and works out entitlement afresh from the stored asset id, so a session can lose its
 * right to play while it is open.
 */
import type {Account} from '../accounts/Account.ts';
import {accessTo} from '../accounts/entitlement.ts';
import {assetByUid} from '../catalogue/catalogue.ts';
import {programmesBetween} from '../catalogue/guide.ts';
import type {OperatorRequest} from '../http/OperatorRequest.ts';
import type {Routes} from '../http/routes.ts';
import {silence, streamOf} from '../services/playback.ts';
import {door, viewerOf, type Viewer} from './door.ts';
import {isPayPerView} from './model/lineup.ts';
import {recordedContent} from './model/recorder.ts';
import {isEntitled, ticketFor} from './model/sales.ts';
import {childrenOf, entriesOf, parseDocument} from './parse.ts';
import {refusal} from './refusals.ts';

const notEntitled = 'EAccess.EntitlementIssue';

/** What plays for the id of a channel or a content, and the code with which it is refused, if it is. */
const playable = (id: string, viewer: Viewer) => {
  const {account, now, run} = viewer;
  const recording = recordedContent(id, viewer);
  // A recording plays the asset of its programme; any other id is looked up as it stands.
  const asset = assetByUid(recording?.programme.uid ?? id, run.settings.stations);
  // Series and seasons are found in the catalogue but have no stream of their own, so they count
  // as nothing to play.
  if (!asset || ['series', 'season'].includes(asset.assetType)) {
    return undefined;
  }
  // A recording returns before the pay-per-view and access checks, so neither can refuse it.
  if (recording) {
    return {asset, refusedWith: undefined};
  }
  // Channel numbers start at 1 and stations at 0: channel 7 is station 6.
  const station = (asset.channelNumber ?? 0) - 1;
  if (asset.assetType === 'epg-station' && isPayPerView(station)) {
    // On a pay-per-view channel the right hangs on what is on now, so the answer can change when
    // the next programme begins.
    const isPaid = programmesBetween(station, now, now, now).some(programme =>
      isEntitled(ticketFor(programme), viewer),
    );
    return {asset, refusedWith: isPaid ? undefined : 'EAuthorization.NotEntitledToPayPerViewEvent'};
  }
  // Timeshift has to be switched off explicitly to close an asset; a missing flag leaves it open.
  const isOpen = accessTo(account, asset, now).status === 'available' && asset.isTimeshiftEnabled !== false;
  return {asset, refusedWith: isOpen ? undefined : notEntitled};
};

const fieldsOf = ({body}: OperatorRequest, root: string) => entriesOf(childrenOf(parseDocument(body, root)));

const create = (request: OperatorRequest, account: Account) => {
  const {run} = request;
  const identity = Object.fromEntries(request.query);
  const viewer = viewerOf(run, account, identity);
  const {ChannelId, ContentId = ''} = fieldsOf(request, 'CreateSession');
  const assetUid = ChannelId ?? ContentId;
  if (run.settings.location !== 'allowed') {
    throw refusal('EGeoLocation.AccessFromLocationForbidden', 'Not available where you are');
  }
  const found = playable(assetUid, viewer);
  // The id must be of the kind its field names: a channel sent as ContentId is refused like an
  // unknown id, and so is a film sent as ChannelId.
  if (!found || (found.asset.assetType === 'epg-station') !== (ChannelId !== undefined)) {
    throw refusal('EInvalidContentId', `Nothing to play for ${assetUid}`);
  }
  if (found.refusedWith) {
    throw refusal(found.refusedWith, 'Not entitled');
  }
  const {streams} = account;
  // A stream counts while its last sign is no older than the allowed silence. Silent entries stay
  // in the map but take no place: with a limit of 3, two live streams and one silent one still
  // admit another.
  if (
    [...streams.values()].filter(({lastSign}) => viewer.now - lastSign <= silence).length >=
    run.settings.streamLimit
  ) {
    throw refusal('ESystem.TooManyConcurrentSessions', 'Too many streams at once');
  }
  const id = String(run.nextId());
  streams.set(id, {assetUid, deviceId: identity.CpeId, lastSign: viewer.now});
  const allowed = found.asset.isRadio !== true;
  const stream = {
    ordinal: 1,
    Value: streamOf(found.asset),
    allowPause: allowed,
    allowSkipForward: allowed,
    allowSkipBackward: allowed,
    allowFastForward: allowed,
    allowRewind: allowed,
  };
  return {
    Session: {id, State: 'Created', Playlist: {[ChannelId === undefined ? 'Asset' : 'Channel']: [stream]}},
  };
};

const openSession = (request: OperatorRequest, account: Account, root: string) => {
  // The fields are not needed here; the call parses the body under the expected root before the
  // session is looked up.
  fieldsOf(request, root);
  const id = request.param('id');
  const stream = account.streams.get(id);
  if (!stream) {
    throw refusal('EInvalidSessionId', `No session ${id}`);
  }
  return {id, stream};
};

export const sessionRoutes: Routes = {
  'POST Session/props/Playlist,State': door(create),

  'PUT Session/{id}/KeepAlive/props/State': door((request, account) => {
    const {id, stream} = openSession(request, account, 'KeepAliveNotification');
    const viewer = viewerOf(request.run, account);
    const found = playable(stream.assetUid, viewer);
    // The sign is renewed whatever the entitlement says; a lost right is reported in State instead
    // of being thrown, and the entry stays until it is deleted.
    stream.lastSign = viewer.now;
    return {Session: {id, State: found && !found.refusedWith ? 'Created' : 'EntitlementTimedOut'}};
  }),

  'DELETE Session/{id}': door((request, account) => {
    const {id} = openSession(request, account, 'DeleteSession');
    account.streams.delete(id);
    return {Session: {id, State: 'Deleted'}};
  }),
};
