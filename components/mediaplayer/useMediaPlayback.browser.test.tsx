import {expect, it} from 'vitest';
import {setInBackground, setUpScreen} from '@/components/player/testing/setUpScreen';
import {doNothing} from '@/foundation/core/functions/values';
import {MediaType} from '@/foundation/domain/mediaKinds';
import type {DownloadObject} from '@/mw/downloads/DownloadObject';
import {createTitle} from '@/mw/playback/testing/testMedia';
import {fake} from '@/testing/fake';
import {useMediaPlayback} from './useMediaPlayback';

const download = fake<DownloadObject>({id: 'download', getType: () => MediaType.Download});

it.each([
  [
    'a download itself, paused',
    download,
    [
      {playRate: 1, position: 0},
      {playRate: 0, position: 600},
    ],
  ],
  ['no title: that is restored', createTitle('film'), [{playRate: 1, position: 0}]],
])('after the background takes up %s', async (_name, source, starts) => {
  const {main, render} = setUpScreen();
  let position = 0;
  render(useMediaPlayback, {
    source,
    getStartPosition: () => position,
    contentLocation: undefined,
    beforeStart: doNothing,
    refreshPaused: doNothing,
  });
  position = 600;
  await setInBackground(true);
  await setInBackground(false);
  expect(main.start.mock.calls.map(([, , parameters]) => parameters)).toEqual(starts);
});
