import {viewOf} from '../artwork/viewOf.ts';
import {assetByUid} from '../catalogue/catalogue.ts';

/** By the first word of a still: the clip that shows the like. */
const clips: Record<string, string> = {
  skyline: 'city',
  street: 'city',
  earth: 'space',
  giant: 'space',
  red: 'space',
  rings: 'space',
  woods: 'woods',
  peaks: 'snow',
  toys: 'toys',
  stage: 'stage',
};

const sceneryOf = (uid: string) => viewOf(uid, assetByUid(uid)).name.split('-', 1)[0] ?? '';

/** What a title plays fits its picture: the loop of the whole title… */
export const loopOfTitle = (uid: string) => (sceneryOf(uid) === 'toys' ? 'kids' : 'film');

/** …and the clip that advertises it. */
export const clipOfTitle = (uid: string) => `clip-${clips[sceneryOf(uid)] ?? 'landscape'}.mp4`;
