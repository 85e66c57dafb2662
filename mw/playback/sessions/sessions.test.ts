/*
 * Checks where a playback session comes from, when informative ones are wanted, how a session
 * answers for an asset it does not have, and how a region gets into a stream's address. The
 * session manager from setUpPlayback counts what would be open on the back office.
 */
import {expect, it} from 'vitest';
import {ErrorType} from '@/foundation/core/errors';
import {PlayableType} from '@/foundation/domain';
import {installMw} from '@/testing/installMw';
import {addRegion} from '../playbackUtils';
import {setUpPlayback, TestMedia} from '../testing/setUpPlayback';
import {PlaybackSession} from './PlaybackSession';

const request = (media: TestMedia) => ({
  media,
  playable: media,
  playbackParametersProvider: {getPosition: () => 0, getPlaybackParameters: () => ({})},
});

it('opens a session on the back office only for a playable without a stream of its own', async () => {
  const {sessions} = setUpPlayback();
  const direct = request(new TestMedia('a', undefined, {url: 'http://direct'}));
  const local = await sessions.createSession(direct);
  expect(local).toMatchObject({id: 'http://direct', assets: [{url: 'http://direct'}]});
  expect(sessions.created).toBe(0);
  await sessions.createSession(request(new TestMedia('b')));
  await sessions.createFallbackSession(direct);
  // The number after # counts creations: 'b' came first, and the fallback opened a session for 'a'
  // although it has an address of its own.
  expect([...sessions.open]).toEqual(['b#1', 'a#2']);
});

it.each([
  [true, PlayableType.Channel, true],
  [true, PlayableType.Content, false],
  [false, PlayableType.Channel, false],
])('informative sessions (setting %s) for a %s: %s', (setting, type, expected) => {
  const {sessions} = setUpPlayback({configuration: {playback5jInformativeSessionsEnabled: setting}});
  expect(sessions.isInformativeSessionsNeeded(type)).toBe(expected);
});

// Both cases ask for the first index past the end.
it.each([
  [0, 0],
  [1, 1],
])('has no asset %i among %i', (index, length) => {
  const session = new PlaybackSession(
    's',
    Array.from({length}, () => ({url: 'u'})),
  );
  expect(() => session.getAsset(index)).toThrow(
    expect.objectContaining({type: ErrorType.PlaybackSessionNoAsset}),
  );
});

// The region is encoded, so '1&x=2' stays one value and cannot add a parameter x of its own.
it.each([
  ['12', 'http://a/b?x=1', 'http://a/b?x=1&id_region=12'],
  ['1&x=2', 'http://a/b', 'http://a/b?id_region=1%26x%3D2'],
  ['', 'http://a/b', 'http://a/b'],
])('region "%s" makes %s %s', (regionId, url, expected) => {
  installMw({customer: {regionId}});
  expect(addRegion(new PlaybackSession('s', [{url}])).assets).toEqual([{url: expected}]);
});
