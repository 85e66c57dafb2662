import type {Asset} from './Asset.ts';
import type {Genre} from './genres.ts';
import {pictures} from './pictures.ts';

export type Theme =
  | 'general'
  | 'news'
  | 'film'
  | 'series'
  | 'sport'
  | 'kids'
  | 'factual'
  | 'music'
  | 'lifestyle'
  | 'radio'
  | 'fast'
  | 'adult';

/** The line-up in channel order. */
const lineup: [theme: Theme, names: string][] = [
  [
    'general',
    'Kavrin One,Kavrin Two,Kavrin Three,Channel Nord,Polaris TV,Canal Azur,Studio 7,Old Town TV,Prisma,Telenova,Harbour TV,Vista',
  ],
  [
    'news',
    'Kavrin News 24,World Desk,Business Line,Euro Bulletin,Metro News,Parliament Live,Weather Now,Nord Report,Frontpage TV,The Newsroom',
  ],
  [
    'film',
    'Cinema Gold,Cinema Noir,Cinema Family,Action Reel,Classic Screen,Indie House,Romance Room,Premiere One,Premiere Two,Festival TV,Silver Screen,Matinee,Thrill,Cult',
  ],
  [
    'series',
    'Series One,Series Two,Crime Hour,Box Set,Comedy Corner,Next Episode,Drama Street,Mystery Lane,Sitcom City,All Night Long,Northern Noir,Soap Opera House',
  ],
  [
    'sport',
    'Arena 1,Arena 2,Arena 3,Arena Extra,Motor Zone,Court & Green,Fight Night TV,Winter Arena,Goal Line TV,Cycling Channel,Outdoor Sports,Sailing TV,Horse & Rider,eArena',
  ],
  [
    'kids',
    'Pom Pom,Little Planet,Toon Street,Kidsville,Junior Lab,Story Time,Mega Toons,Teen Wave,Baby Balloon,Puzzle TV,Comic Club,Bedtime',
  ],
  [
    'factual',
    'Planet Blue,Earth & Sky,History Attic,Science Lab TV,Wild Life,Travel Atlas,Engineering Works,True Crime Files,Ocean TV,Space One,Life Stories,Deep Forest',
  ],
  [
    'music',
    'Beat Box,Rock Garden,Classica Hall,Jazz Cellar,Party Hits,Retro Charts,Country Road,Unplugged TV',
  ],
  [
    'lifestyle',
    'Kitchen Table,Home & Garden,Style Avenue,Wellbeing,Antique Road,Wheels,Pets & Friends,Shop Window',
  ],
  [
    'radio',
    'Radio Kavrin 1,Radio Kavrin 2,Radio Classic,Radio Jazz,Radio Rock,Radio News,Radio Chill,Radio Kids,Radio Dance,Radio Folk',
  ],
  ['fast', 'Nonstop Comedy,Nonstop Cooking,Nonstop Nature,Nonstop Crime,Nonstop Retro,Nonstop Trains'],
  ['adult', 'Velvet TV,Midnight Club'],
];

const regions = ['North', 'South', 'East', 'West', 'Coast', 'Hills', 'Lakes', 'Island'];

interface Entry {
  theme: Theme;
  name: string;
}

const stations: Entry[] = lineup.flatMap(([theme, names]) => names.split(',').map(name => ({theme, name})));

export const defaultStationCount = stations.length;
export const stationUid = (index: number) => `station-${String(index + 1).padStart(4, '0')}`;

/** Past the demonstration line-up, regional editions of its channels fill the places. */
export const stationAt = (index: number): Entry => {
  const entry = stations[index % stations.length];
  if (!entry) {
    throw new Error(`No station ${index}`);
  }
  const edition = Math.floor(index / stations.length);
  return edition === 0 ? entry : {...entry, name: `${entry.name} ${regions[edition - 1]}`};
};

export const genresOfTheme: Record<Theme, Genre[]> = {
  general: ['news', 'lifestyle', 'comedy', 'documentary'],
  news: ['news'],
  film: ['drama', 'comedy', 'thriller', 'crime', 'adventure', 'scifi', 'romance'],
  series: ['drama', 'comedy', 'crime', 'thriller', 'scifi', 'romance', 'history'],
  sport: ['sport'],
  kids: ['family'],
  factual: ['documentary'],
  music: ['music'],
  lifestyle: ['lifestyle'],
  radio: ['music', 'news'],
  fast: ['comedy', 'lifestyle', 'documentary'],
  adult: ['adult'],
};

export const createStation = (index: number): Asset => {
  const {theme, name} = stationAt(index);
  const uid = stationUid(index);
  // Shown in place of a video: on the radio, and before a ticket is bought.
  const hasStill = theme === 'radio' || name === 'Fight Night TV';
  return {
    uid,
    assetType: 'epg-station',
    title: name,
    callSign: name,
    channelNumber: index + 1,
    isRadio: theme === 'radio',
    isFast: theme === 'fast',
    ...(theme === 'adult' ? {parentalRatings: [{mediaAuthority: 'TV Guidelines', rating: 'TV-MA'}]} : {}),
    externalResources: pictures(
      uid,
      'logo',
      ...(theme === 'fast' ? (['fastChannelBanner'] as const) : []),
      ...(hasStill ? (['horizontal'] as const) : []),
    ),
  };
};
