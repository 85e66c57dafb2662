/*
 * Checks the life of a session from creation to deletion, and the mapping of its playlist. The
 * play helper builds a real Manager5j session on an adapter whose session calls are mocked, and
 * fake timers drive the keep-alives. The last test calls SessionMapper directly with hand-made
 * playlists.
 */
import {afterEach, beforeEach, expect, it, vi} from 'vitest';
import {Error, ErrorType} from '@/foundation/core/errors';
import {ChannelObject} from '@/mw/model/media/ChannelObject';
import {PlaybackSessionEvent} from '@/mw/playback/sessions/PlaybackSessionEvent';
import {SessionTerminationReason} from '@/mw/playback/sessions/SessionTerminationReason';
import {installAdapter} from '../testing/standIns';
import {Manager5j} from './Manager5j';
import {SessionMapper} from './SessionMapper';

// The clock must be fake before a session is constructed, since the constructor starts the
// keep-alive timer.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * The url is the channel's own address and Playback a configuration layer; together they let a
 * test get an informative session.
 */
async function play(url = '', Playback = {}) {
  const {adapter, reportingManager} = installAdapter({configuration: {Playback}});
  const create = vi
    .spyOn(adapter, 'createPlaybackSession')
    .mockResolvedValue({id: 's', assets: [{url: 'http://session'}]});
  const keepAlive = vi.spyOn(adapter, 'keepAlivePlaybackSession').mockResolvedValue();
  const remove = vi.spyOn(adapter, 'deletePlaybackSession').mockResolvedValue();
  const media = new ChannelObject('c', '', '', 1, url);
  const playbackParametersProvider = {getPosition: () => 42, getPlaybackParameters: vi.fn()};
  const session = await new Manager5j().createSession({playable: media, media, playbackParametersProvider});
  return {session, create, keepAlive, remove, reportingManager};
}

it.each([
  [ErrorType.HttpTimeout, {keepAlives: 2, deletions: 0, errors: 0}],
  [ErrorType.PlaybackSessionAlreadyTerminated, {keepAlives: 1, deletions: 1, errors: 0}],
  [ErrorType.PlaybackEntitlementIssue, {keepAlives: 1, deletions: 1, errors: 1}],
  [ErrorType.PlaybackSessionExpired, {keepAlives: 1, deletions: 1, errors: 1}],
])('answers a keep-alive that fails with %s', async (type, expected) => {
  const {session, keepAlive, remove, reportingManager} = await play();
  const onError = vi.fn();
  session.on(PlaybackSessionEvent.SessionError, onError);
  // Only the first keep-alive fails; later ones would succeed again, so a second call shows that
  // the timer survived.
  keepAlive.mockRejectedValueOnce(new Error(type));
  // Three minutes leave room for two keep-alives. After a timeout both happen; after the other
  // errors the session is terminated on the first and the timer stops.
  await vi.advanceTimersByTimeAsync(180_000);
  expect({
    keepAlives: keepAlive.mock.calls.length,
    deletions: remove.mock.calls.length,
    errors: onError.mock.calls.length,
  }).toEqual(expected);
  // The failure is reported in every case, also where the session goes on.
  expect(reportingManager.handleKeepAliveError).toHaveBeenCalledOnce();
});

it('informs the back office of a channel that plays its own address, and ends once', async () => {
  const {session, create, remove} = await play('udp://own', {Enable5jInformativeSessions: true});
  expect(create).toHaveBeenCalledWith({ChannelId: 'c', SessionType: 'Informative'});
  expect(session).toMatchObject({id: 's', assets: [{url: 'udp://own'}]});
  const reason = SessionTerminationReason.UserAction;
  // Both calls start before either deletion settles, so the second one meets the terminated flag.
  await Promise.all([session.terminate(reason), session.terminate(reason)]);
  // Position 42 shows that the position was read before the provider was dropped; 0 would mean the
  // opposite order.
  expect(remove.mock.calls).toEqual([[session, {position: 42, reason}]]);
  expect(vi.getTimerCount()).toBe(0);
});

it("puts the partners' streams behind the sorted playlist", () => {
  installAdapter();
  const content = (PlaybackUrl: string, Value: string, type = 'media') => ({
    PlaybackUrl,
    CustomParameters: [
      {type: 'Type', Value: type},
      {type: 'ContentType', Value},
    ],
  });
  // The DASH subtitles come first but are no media, and DASH beats the earlier HLS. The asset of
  // Other disappears, and Viu stays last although its ordinal is 0, because sorting covers just
  // the playlist's own entries.
  const RemoteAsset = [
    {
      managedBy: 'Toolbox',
      allowPause: false,
      Content: [content('text', 'DASH', 'subtitles'), content('hls', 'HLS'), content('dash', 'DASH')],
    },
    {managedBy: 'Other', Content: content('other', 'HLS')},
    {managedBy: 'Viu', ordinal: 0, Content: content('viu', 'HLS')},
  ];
  const read = (Playlist: object, State = 'Created') =>
    SessionMapper.toPlaybackSessionData({State, Playlist});
  expect(
    read({
      Asset: [
        {ordinal: 2, Value: 'b'},
        {ordinal: 1, Value: 'a'},
      ],
      RemoteAsset,
    }).assets,
  ).toMatchObject([
    {url: 'a'},
    {url: 'b'},
    {url: 'dash', playbackLimitations: {allowPause: true}},
    {url: 'viu', ordinal: 0, managedBy: 'Viu'},
  ]);
  // An HBO asset without content fails the whole mapping. It is also given as a single object
  // instead of a list.
  expect(() => read({RemoteAsset: {managedBy: 'HBO'}})).toThrow(
    expect.objectContaining({type: ErrorType.PlaybackSessionNoContent}),
  );
  // On creation Unauthorized gives the general session error; the expired type belongs to
  // validateSession.
  expect(() => read({}, 'Unauthorized')).toThrow(
    expect.objectContaining({type: ErrorType.PlaybackSessionError}),
  );
});
