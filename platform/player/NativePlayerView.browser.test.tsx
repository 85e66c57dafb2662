import {act} from 'react';
import {createRoot} from 'react-dom/client';
import {View} from 'react-native';
import {expect, it, vi} from 'vitest';
import {ContentType} from '@/foundation/domain';
import {NativePlayerView} from './NativePlayerView';
import {untilMoving, PlayerTestBench} from './testing/playerTestBench';

Object.assign(globalThis, {IS_REACT_ACT_ENVIRONMENT: true});

it('shows the picture in one view after the other, and the stream never pauses', async () => {
  const bench = new PlayerTestBench('player-view');
  const container = document.createElement('div');
  document.body.append(container);
  const root = createRoot(container);
  const onReady = vi.fn();
  const show = (...viewIds: number[]) =>
    act(async () =>
      root.render(
        viewIds.map(viewId => (
          <View key={viewId} testID={`view-${viewId}`} style={{width: 320, height: 180}}>
            <NativePlayerView viewId={viewId} onReady={onReady} />
          </View>
        )),
      ),
    );
  const viewOf = (element: Element) => element.closest('[data-testid]')?.getAttribute('data-testid');

  await show(1);
  expect(onReady).toHaveBeenCalledTimes(1);
  const {streamId} = await bench.start('/streams/live/station-0001/index.m3u8', {
    contentType: ContentType.LIVE,
  });
  await bench.until('ready');
  const video = container.querySelector('video');
  if (!video) throw new Error('No picture');
  expect([video.clientWidth, video.clientHeight, viewOf(video)]).toEqual([320, 180, 'view-1']);
  const onPause = vi.fn();
  video.addEventListener('pause', onPause);

  await show(1, 5);
  await expect(bench.player.switchPlayerView(1, 5, 'main')).resolves.toEqual({streamId});
  expect(viewOf(video)).toBe('view-5');
  await untilMoving(video);

  await show(1);
  expect(viewOf(video)).toBeUndefined();
  const {currentTime} = video;
  await vi.waitUntil(() => video.currentTime > currentTime + 0.3);
  await show(5);
  expect(viewOf(video)).toBe('view-5');
  expect(onPause).not.toHaveBeenCalled();

  await bench.start('/streams/clips/clip-landscape.mp4', {contentType: ContentType.VOD}, 11);
  await bench.until('positionChanged');
  expect(viewOf(video)).toBeUndefined();
  await act(async () => root.unmount());
  await bench.stop();
});
