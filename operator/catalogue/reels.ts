/*
 * Makes short portrait clips, each of which advertises a film. The film follows from the reel's
 * index and lends its title, genres and ratings; the clip itself is the same for all.
 */
import {here} from '../http/answers.ts';
import type {Asset} from './Asset.ts';
import {createFilm, filmCount, filmUid} from './films.ts';
import {pictures} from './pictures.ts';

export const reelCount = 40;
/**
 * The first is reel-01.
 */
const reelUid = (index: number) => `reel-${String(index + 1).padStart(2, '0')}`;

const lines = [
  'The scene everybody talks about',
  'Ninety seconds of pure nerve',
  'Do not watch this one alone',
  'Best line of the year?',
];

/** Each reel advertises a film. */
export const createReel = (index: number): Asset => {
  // Steps of 17 keep neighbouring reels from showing neighbouring films: reels 0, 1 and 2 take
  // films 0, 17 and 34, wrapping around at filmCount.
  const filmIndex = (index * 17) % filmCount;
  const {title, taxonomyTerms, parentalRatings} = createFilm(filmIndex);
  const uid = reelUid(index);
  return {
    uid,
    assetType: 'reel',
    title: `${title}: ${lines[index % lines.length]}`,
    description: `From "${title}".`,
    duration: 15,
    orientation: 'portrait',
    ...(taxonomyTerms ? {taxonomyTerms} : {}),
    ...(parentalRatings ? {parentalRatings} : {}),
    externalResources: {
      ...pictures(uid, 'vertical'),
      stream: [{id: '1', metadata: {streamType: 'mp4', cdnUrl: `${here}/streams/clips/clip-portrait.mp4`}}],
    },
    relations: {reelLinks: [{uid: filmUid(filmIndex), assetType: 'movie', title}]},
  };
};
