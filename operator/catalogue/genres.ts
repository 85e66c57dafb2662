/** Genre code to name, as the assets carry them. */
export const genres = {
  drama: 'Drama',
  comedy: 'Comedy',
  thriller: 'Thriller',
  crime: 'Crime',
  documentary: 'Documentary',
  adventure: 'Adventure',
  scifi: 'Science fiction',
  romance: 'Romance',
  family: 'Family',
  horror: 'Horror',
  history: 'History',
  music: 'Music',
  news: 'News',
  sport: 'Sport',
  lifestyle: 'Lifestyle',
  adult: 'Adult',
} as const;

export type Genre = keyof typeof genres;

/**
 * genreTerms('music') gives {genres: {music: 'Music'}}. The codes become keys in the order given,
 * and the guide takes the first key of a film as its genre.
 */
export const genreTerms = (...codes: Genre[]) => ({
  genres: Object.fromEntries(codes.map(code => [code, genres[code]])),
});
