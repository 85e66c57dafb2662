import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {fake} from '@/testing/fake';
import {PlayingStream} from './PlayingStream';

it('gets ready paused also where its start lies a little before the first fragment', async () => {
  const element = document.createElement('video');
  let currentTime = 20;
  const isInGap = () => currentTime < 20.05;
  Object.defineProperties(element, {
    currentTime: {
      get: () => currentTime,
      set: (time: number) => {
        currentTime = time;
        element.dispatchEvent(new Event('seeked'));
      },
    },
    seeking: {get: isInGap},
    readyState: {get: () => (isInGap() ? HTMLMediaElement.HAVE_METADATA : HTMLMediaElement.HAVE_ENOUGH_DATA)},
    buffered: {value: {length: 1, start: () => 20.05, end: () => 30}},
  });
  const player = {
    seekRange: () => ({start: 0, end: 100}),
    getPresentationStartTimeAsDate: () => null,
    getImageTracks: () => [],
    getAudioTracks: () => [],
    getTextTracks: () => [],
    getVariantTracks: () => [],
  };
  const told: string[] = [];
  const stream = new PlayingStream(
    fake<shaka.Player>(player),
    element,
    {url: 'film', contentType: ContentType.VOD, playRate: 0},
    type => void told.push(type),
  );
  stream.open();
  expect(told).not.toContain('ready');
  await vi.waitUntil(() => told.includes('ready'));
  stream.close();
});
