import {expect, it} from 'vitest';
import {waitFor} from '@/components/kit/popups/testing/waitFor';
import {find, mountHook} from '@/components/mediadetails/testing/DetailsPage';
import {installDetailsMw} from '@/components/mediadetails/testing/installDetailsMw';
import {makeTitle} from '@/components/mediadetails/testing/madeMedia';
import {doNothing} from '@/foundation/core/functions';
import {PictureMode, PictureType} from '@/foundation/domain';
import {BackgroundPoster} from './BackgroundPoster';
import {createMipmaps, RegressionCurve, updateMipmapsSources} from './mipmaps';

const picture = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')}`;

it('goes from the smallest picture to the largest, past one that fails, and keeps it for an equal list', async () => {
  const getPictureUrl = (_media: unknown, type: PictureType, width: number) =>
    type === PictureType.Background
      ? ''
      : width === 480
        ? 'data:image/png;base64,broken'
        : `${picture}#${width}`;
  installDetailsMw({catalog: {getPictureUrl}});
  const sizes = createMipmaps(1920, 1080, 3, RegressionCurve.mediumExponential);
  expect(sizes.map(({width, height}) => `${width}x${height}`)).toEqual(['120x67', '480x270', '1920x1080']);
  const getMipmaps = () =>
    updateMipmapsSources(sizes, makeTitle(), [
      [PictureType.Background, PictureMode.FIT],
      [PictureType.MovieFrameBackground, PictureMode.CROP],
    ]);
  const {redraw} = await mountHook(doNothing, () => <BackgroundPoster mipmaps={getMipmaps()} />);
  const shown = () => [...document.querySelectorAll('img')].map(({src}) => src.split('#')[1]);
  await waitFor(() => {
    expect(shown()).toEqual(['1920']);
    expect(find('background_poster')?.children).toHaveLength(1);
  });
  await redraw();
  expect(shown()).toEqual(['1920']);
});
