/**
 * Describes the one shape that films, series, stations, events and their extras share. The asset
 * type tells which kind an object is, and most members are optional because each kind fills only
 * some. Assets nest: `relations` holds lists of further assets under a relation's name, such as a
 * film's trailer.
 */
export type AssetType =
  | 'movie'
  | 'episode'
  | 'epg-event'
  | 'live-event'
  | 'season'
  | 'series'
  | 'sport'
  | 'epg-station'
  | 'show'
  | 'trailer'
  | 'reel'
  | 'preview'
  | 'cta';

export interface ImageResource {
  purpose: string;
  cdnUrl: string;
  metadata: {width: number; height: number; format: string};
}

export interface StreamResource {
  id: string;
  metadata: {streamType: string; cdnUrl?: string};
}

export interface ParentalRating {
  mediaAuthority: string;
  rating: string;
}

/** A catalogue asset as the search service answers it; each type fills its own members. */
export interface Asset {
  uid: string;
  assetType: AssetType;
  title: string;
  description?: string;
  longDescription?: string;
  /**
   * In seconds: a film's length is thrown in minutes and multiplied by 60.
   */
  duration?: number;
  releaseYear?: number;
  language?: string;
  number?: number;
  /**
   * The filters test the keys of `genres`, not the values, so a key has to be the genre's own
   * name.
   */
  taxonomyTerms?: {genres: Record<string, string>};
  genres?: Record<string, string>;
  parentalRatings?: ParentalRating[];
  actors?: string[];
  directors?: string[];
  contentProvider?: {displayName: string};
  externalIds?: Record<string, string>;
  externalResources?: {
    image?: ImageResource[];
    stream?: StreamResource[];
    deepLink?: {id: string; sourceUrl: string; metadata: {providerName: string; devices: string[]}}[];
  };
  relations?: Record<string, Asset[]>;
  /**
   * Set on the offers of films, where it gives the span in which the offer shows.
   */
  relationAttributes?: {displayStartTime: number; displayEndTime: number}[];
  startTime?: string;
  endTime?: string;
  stationUid?: string;
  isTimeshiftEnabled?: boolean;
  TSTVAvailabilityEnd?: string;
  live?: boolean;
  isFast?: boolean;
  isRadio?: boolean;
  callSign?: string;
  channelNumber?: number;
  countryOfEvent?: string;
  languageOfEvent?: string;
  sportsName?: string;
  competitionName?: string;
  stadiumName?: string;
  teamType?: string;
  featured?: boolean;
  postponed?: boolean;
  season?: {content: string};
  teams?: {name: string; isHome: boolean}[];
  orientation?: string;
}
