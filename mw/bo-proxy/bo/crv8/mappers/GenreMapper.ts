import {Genre} from '@/foundation/domain';
import {toObject} from '@/foundation/utils/json';

let collator: Intl.Collator | undefined;

/** One collator for all comparisons: making it costs more than a whole list's sorting. */
const compareNames = (a: Genre, b: Genre): number => {
  collator ??= new Intl.Collator();
  return collator.compare(a.name.toLowerCase(), b.name.toLowerCase());
};

export const GenreMapper = {
  genresFromJson(json: unknown): Genre[] {
    const genres: Genre[] = [];
    const names = toObject(toObject(json)['genres']);
    for (const code of Object.keys(names)) {
      const name = names[code];
      if (typeof name === 'string' && name) genres.push(new Genre(code, name));
    }
    return genres.length > 1 ? genres.sort(compareNames) : genres;
  },
};
