import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import {expect, it} from 'vitest';
import {fake} from '@/testing/fake';
import {keepLiveWindow} from './keepLiveWindow';

it('gives a live stream back the window that a refresh has lost, but not to the next stream', () => {
  let length = 0;
  const events = new EventTarget();
  const setSegmentAvailabilityDuration = (next: number) => (length = next);
  keepLiveWindow(
    fake<shaka.Player>({
      addEventListener: events.addEventListener.bind(events),
      getSegmentAvailabilityDuration: () => length,
      getManifest: () =>
        fake<shaka.extern.Manifest>({presentationTimeline: {setSegmentAvailabilityDuration}}),
    }),
  );
  const after = (event: string, next: number) => {
    length = next;
    events.dispatchEvent(new Event(event));
    return length;
  };
  expect(after('loaded', 450)).toBe(450);
  expect(after('manifestupdated', 0)).toBe(450);
  after('unloading', 0);
  expect(after('loaded', 0)).toBe(0);
});
