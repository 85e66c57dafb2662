import {here} from '../http/answers.ts';
import type {Asset, ImageResource} from './Asset.ts';

export const pictureSizes = {
  vertical: [600, 900],
  horizontal: [1280, 720],
  background: [1920, 1080],
  titled: [1280, 720],
  category: [400, 400],
  logo: [480, 270],
  fastChannelBanner: [1280, 720],
  cta: [800, 450],
  'team-0-logo': [400, 400],
  'team-1-logo': [400, 400],
} as const;

export type Purpose = keyof typeof pictureSizes;

/** Pictures are drawn when asked for: the address says whose picture it is, and for what. */
export const picture = (uid: string, purpose: Purpose): ImageResource => {
  const [width, height] = pictureSizes[purpose];
  return {
    purpose,
    cdnUrl: `${here}/pictures/${uid}/${purpose}.jpg`,
    metadata: {width, height, format: 'jpg'},
  };
};

export const pictures = (uid: string, ...purposes: Purpose[]) => ({
  image: purposes.map(purpose => picture(uid, purpose)),
});

/** For the strip of a hero banner, which names nothing: the pictures of its tiles carry the titles. */
export const titled = (asset: Asset): Asset => ({
  ...asset,
  externalResources: {
    ...asset.externalResources,
    image:
      asset.externalResources?.image?.map(image =>
        image.purpose === 'horizontal' ? {...picture(asset.uid, 'titled'), purpose: 'horizontal'} : image,
      ) ?? [],
  },
});
