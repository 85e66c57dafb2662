import type {TeamObject} from '@/mw/model/media/TeamObject';
import type {Genre} from './genre';
import type {Picture} from './pictures';

export class Credits {
  constructor(
    public firstName: string,
    public lastName: string,
    public pictures: Picture[] = [],
  ) {}
}

export class Metadata {
  shortSynopsis = '';
  mediumSynopsis = '';
  longSynopsis = '';
  genres: Genre[] = [];
  imdbGenres: string[] = [];
  actors: Credits[] = [];
  directors: Credits[] = [];
  teams: TeamObject[] = [];
  /** -1 while unknown. */
  productionYear = -1;
  productionLocation = '';
  /** Seconds. */
  duration = 0;
  sportsInfo = '';
  /** Taken from the title's custom properties and passed on with ad requests. */
  coppa = 0;
}

/** Stands in where a media kind has no metadata, so that readers never meet a missing object. */
export class InvalidMetadata extends Metadata {}

export class ParentalControl {
  age?: number;

  constructor(public code: string) {}
}

export class PlaybackProperties {
  constructor(
    public resolution: string,
    public audioType: string,
  ) {}
}

export class Location {
  constructor(
    public url = '',
    public fallback = false,
  ) {}
}
